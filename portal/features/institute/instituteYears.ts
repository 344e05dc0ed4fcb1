import { type Handlers, ok, open } from '#portal/handlers';
import { listed, sameId } from '#portal/lists';

const records = (years: { id: string; label: string }[]) =>
  listed(
    years.map(({ id, label }) => ({ id, year_text: label })),
    'id',
  );

export const instituteYears: Handlers = {
  'api-app/admission/streamManagement.php': {
    GetAcademicYearListObject: ({ payload, account, world }) => {
      const institute = payload.iid || payload.institute_id || account.instituteId;
      const mine = world.years.filter(({ instituteId }) => sameId(instituteId, institute));
      // Staff work at several institutes and name a year the same at each.
      const idOf = (id: string) => (account.kind === 'faculty' ? (world.yearIds(id)[0] ?? id) : id);
      return ok({ status: 'success', ...records(mine.map(({ id, label }) => ({ id: idOf(id), label }))) });
    },
  },
  'api-app/admission/publicLink.php': {
    // Those of the institute whose portal this is, for anybody. The answer says nothing about success.
    GetAcademicYearListObject: open(({ world }) =>
      records(world.years.filter(({ instituteId }) => instituteId === world.institutes[0]?.id)),
    ),
  },
};
