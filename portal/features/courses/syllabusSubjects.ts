/*
 * Answers with the curriculum's subjects that belong to one of the asked groups in the asked year,
 * keyed by their ids.
 */
import { type Handlers, ok } from '#portal/handlers';
import { curriculum } from '#portal/institute/courses';
import { sameId } from '#portal/lists';

/** The subjects of a semester to which a course can be linked. */
export const syllabusSubjects: Handlers = {
  'api-app/academicPlanning/subject.php': {
    getSubjectDetailsList: ({ payload, world }) => {
      // Made texts because includes compares strictly and would miss an id sent as a number.
      const groupIds: string[] = payload.groupIdArray.map(String);
      const found = curriculum(world).subjects.filter(
        ({ groupId, yearId }) => groupIds.includes(groupId) && sameId(yearId, payload.academic_Year),
      );
      return ok({ data: Object.fromEntries(found.map(({ id, name }) => [id, { courseText: name }])) });
    },
  },
};
