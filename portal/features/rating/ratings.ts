/*
 * Stores the ratings that accounts give and tells whether an account has given one. Both handlers
 * go by the id of the asking account, and one entry is enough for the answer "true", which is sent
 * as text.
 */
import { type Handlers, ok, own } from '#portal/handlers';
import { part } from '#portal/world';

interface Rating {
  accountId: string;
  status: string;
  feedback: string;
}

/**
 * Begins empty; new ratings are pushed into the very array that the status check reads.
 */
export const givenRatings = part<Rating[]>(() => []);

export const ratings: Handlers = {
  'api-app/mobileAppRatingsManagement/mobileAppRatingsManagement.php': {
    getUserRatingStatus: own('userId', ({ account, world }) =>
      ok({
        hasUserSubmittedRating: String(givenRatings(world).some(({ accountId }) => accountId === account.id)),
      }),
    ),
    addUserRatings: own('userId', ({ payload, account, world }) => {
      givenRatings(world).push({ accountId: account.id, status: payload.status, feedback: payload.feedback });
      return ok();
    }),
  },
};
