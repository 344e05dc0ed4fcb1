import {
  type Call,
  LMSApiCall,
  LMSApiCallLearner,
  noConnection,
  type Reply,
  type ToLoad,
  toLoad,
  type Words,
} from '@/api';
import { toast } from '@/basics';
import { getAllStaff } from '@/institute';
import type { Account } from '@/storage';

/** The words of most loads in this area. */
export const courseWords = {
  offline: noConnection.retryToast,
  failed: toast('Something went wrong while getting the data, please try again later'),
};

/** Everybody who works at the user's institute. */
export const getInstituteStaff = (account: Account) => ({ ...getAllStaff(account), words: courseWords });

/** The words of what is saved: the portal's own, when it says why it refuses. */
export const saveWords: Words = {
  ...courseWords,
  failed: (message) => (message ? toast(message) : courseWords.failed),
};

/** The words of what is loaded or saved on the way. */
export const updateWords = {
  offline: noConnection.retryToast,
  failed: toast('Something went wrong while updating the data, please try again later'),
};

/** Sends one action of the courses' script for whoever is signed in; `upload` for a file inside the payload. */
export const askLms = (
  { kind }: Pick<Account, 'kind'>,
  ...request: Parameters<typeof LMSApiCall.makeLMSApiCall>
) => (kind === 'learner' ? LMSApiCallLearner : LMSApiCall).makeLMSApiCall(...request);

/** Reads a course with the standing in it of whoever takes it. */
export const studiedCourse = 'lms_getCourseDetailsForLearnerToPreview';

/** How the portal calls whoever takes a course. */
export const userRole = ({ kind }: Pick<Account, 'kind'>) => (kind === 'learner' ? 'learner' : 'instructor');

/** The same as `toList` wants it, which needs no path then. */
export const lmsCall =
  (account: Account): Call =>
  (_script, action, payload = {}) =>
    askLms(account, action, payload);

/** `toLoad` for the courses' script. */
export const lmsLoad = <T>(
  account: Account,
  action: string,
  payload: object,
  read: (reply: Reply) => T,
  more: Partial<ToLoad<T>> = {},
) =>
  toLoad(lmsCall(account), '', action, payload, read, {
    words: courseWords,
    ...more,
  });
