import { makeApiCall, send, type ToLoad } from '@/api';
import { type Id, store } from '@/storage';
import type { Passwords } from './passwords';

// What only learners or only staff ask for stands in learner.ts and faculty.ts, with the rest of their differences.

export const updatePassword = ({ oldPassword, newPassword, comfirmPassword }: Passwords) => {
  const { studentData } = store.now();
  return makeApiCall.learner('api-app/learner/generic_api.php', 'updatePassword', {
    instituteId: studentData?.instituteId,
    student_id: studentData?.studentId,
    existing_password: oldPassword,
    new_password: newPassword,
    confirm_password: comfirmPassword,
  });
};

/** An open script without action and without `success`: the statement is the answer. */
export const getInstituteStatement = (iid?: Id): ToLoad<{ vision?: string; mission?: string }> => ({
  name: 'getInstituteStatement',
  input: iid,
  when: iid !== undefined,
  ask: () =>
    send({ account: 'none', path: 'app/getInstituteStatement.php', body: 'fields', payload: { iid } }),
  accept: ({ Statement }) => Boolean(Statement),
  read: (reply) => reply.Statement,
});
