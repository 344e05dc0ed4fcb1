import { type Handlers, ok, own } from '#portal/handlers';
import { byId } from '#portal/lists';
import { part } from '#portal/world';

interface Assignment {
  id: string;
  title: string;
  groupId: string;
  due: Date;
  /** Ids of the learners who have handed it in. */
  doneBy: Set<string>;
}

export const allAssignments = part<Assignment[]>((world) => {
  const assignment = (id: string, title: string, days: number, ...doneBy: string[]) => ({
    id,
    title,
    groupId: '503',
    due: world.inDays(days, '18:00'),
    doneBy: new Set(doneBy),
  });
  return [
    assignment('1201', 'Normal forms', 3, '4118'),
    assignment('1202', 'Scheduling of processes', 6),
    assignment('1203', 'Subnets by hand', -2, '4117', '4118', '4121'),
    assignment('1204', 'Parsing with tables', -8, '4117', '4118'),
    assignment('1205', 'A report on green computing', -15, '4117', '4121', '4125'),
  ];
});

export const assignments: Handlers = {
  'api-app/learner/assignments.php': {
    getAssignmentCountOfStudent: own('stuId', ({ payload, world }) => {
      const year = byId(world.learners, payload.stuId)?.years.find(({ yearId }) => yearId === payload.acayr);
      const mine = allAssignments(world).filter(({ groupId }) => year?.groupIds.includes(groupId));
      return ok({
        data: {
          totalAssignmentsCount: mine.length,
          pendingAssignmentsCount: mine.filter(({ doneBy }) => !doneBy.has(payload.stuId)).length,
        },
      });
    }),
  },
};
