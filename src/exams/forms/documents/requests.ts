import { makeApiCall, type Reply, toLoad } from '@/api';
import { listIn, textIn } from '@/basics';
import type { Account, Id } from '@/storage';
import type { ExamFormItem } from '../examForms';
import { instituteOf, words } from '../requests';

const call = makeApiCall.learner;
const configuration = 'api-app/assessment/customConfiguration.php';

const firstOf = (records: unknown): Reply => listIn<Reply>(records)[0] ?? {};

/** What the office knows of the learner, by the types of the form's fields. */
export const getRegisteredValues = (account: Account, form: ExamFormItem) =>
  toLoad(
    call,
    'api-app/admission/customRegistrationFields.php',
    'admissionGetStudentList',
    {
      institute_id: instituteOf(account, form),
      ParentNameRequired: true,
      studentIdArray: [account.learnerId],
    },
    ({ data }): Record<Id, string> => firstOf(data?.displayData),
    { words },
  );

const receiptOf = (account: Account, form: ExamFormItem) => ({
  institute_id: instituteOf(account, form),
  formId: form.formId,
  studentId: account.learnerId,
  type: 'fee_receipt',
  title: 'Fee Receipt',
});

export const getReceiptDetails = (account: Account, form: ExamFormItem) =>
  toLoad(
    call,
    configuration,
    'assessment_getFeeReceiptDetails',
    { ...receiptOf(account, form), groupId: form.group_id ?? '' },
    ({ data }) => firstOf(data?.studentDetails),
    { words },
  );

export const getReceiptTemplate = (account: Account, form: ExamFormItem) =>
  toLoad(
    call,
    configuration,
    'assessment_getTemplateList',
    receiptOf(account, form),
    ({ data }) => textIn(firstOf(data).templateConfiguration),
    { words },
  );
