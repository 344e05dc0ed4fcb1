import { type Handlers, open } from '#portal/handlers';
import { listed } from '#portal/lists';

/** The years of the institute whose portal this is, for anybody. The answer says nothing about success. */
export const publicYears: Handlers = {
  'api-app/admission/publicLink.php': {
    GetAcademicYearListObject: open(({ world }) => {
      const years = world.years.filter(({ instituteId }) => instituteId === world.institutes[0]?.id);
      return listed(
        years.map(({ id, label }) => ({ id, year_text: label })),
        'id',
      );
    }),
  },
};
