/*
 * Answers the learner dashboard's two request counts with fixed numbers, 1 and 0, whoever asks.
 */
import { type Handlers, ok, own } from '#portal/handlers';

export const placement: Handlers = {
  'api-app/tnp/trainingAndPlacement.php': {
    tnp_getLearnerDashboardCounts: own('student_id', () =>
      ok({ requestForChangeOpeningCount: 1, requestForChangeTrainingCount: 0 }),
    ),
  },
};
