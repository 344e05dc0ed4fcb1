/*
 * Shows faculty the semesters of a stream with their head counts, and the students of one semester
 * page by page. Both handlers draw on `studentsOf` for a year and a group, so the head count and
 * the list's total agree for the same pair. Semesters without students in that year are left out.
 */
import { type Handlers, ok, only } from '#portal/handlers';
import { studentsOf } from '#portal/institute/roll';
import { pageOf, sameId } from '#portal/lists';

/** The semesters of a department, and who studies in them. */
export const semesters: Handlers = {
  'app/faculty/InstituteSemesterBatchList.php': {
    '': only('faculty', ({ payload, world }) => ({
      InstituteGropus: world.groups
        .filter(({ streamId }) => sameId(streamId, payload.stream_id))
        .map(({ id, name }) => ({
          SemesterId: id,
          SemesterName: name,
          TotalSemesterStudent: studentsOf(world, payload.aca_year, id).length,
        }))
        .filter(({ TotalSemesterStudent }) => TotalSemesterStudent > 0),
    })),
  },
  'api-app/admission/groupDetails.php': {
    studentDetailsGetStudentsAssignedToGroup: only('faculty', ({ payload, world }) => {
      // The whole list is kept beside the page because `totalCount` must cover every student of
      // the group, not just those shown.
      const all = studentsOf(world, payload.aca_yr, payload.group_id);
      const shown = pageOf(all, payload.page_index, payload.limit).map((student) => ({
        studentId: student.id,
        studentFirstName: student.firstName,
        fatherName: student.fatherName,
        studentLastName: student.lastName,
        rollNumber: student.rollNumber,
      }));
      return ok({
        totalCount: all.length,
        data: Object.fromEntries(shown.map((student) => [student.studentId, student])),
      });
    }),
  },
};
