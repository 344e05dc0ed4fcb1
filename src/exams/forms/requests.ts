import { makeApiCall, noConnection, type Reply, toList, toLoad } from '@/api';
import {
  addUp,
  idsIn,
  listIfSent,
  listIn,
  type Paise,
  readIfGiven,
  sameId,
  storedJson,
  textIn,
  toast,
} from '@/basics';
import type { Account, Id } from '@/storage';
import { type ExamFormItem, readForm } from './examForms';
import type { SubjectChoice } from './subjectChoice';

const call = makeApiCall.learner;
const formsPath = 'api-app/assessment/forms.php';

export const words = {
  offline: noConnection.toast,
  failed: (message?: string) => (message ? toast(message, 'long') : undefined),
};

export interface FormFilters {
  yearId: Id | null;
  streamId: Id;
  groupId: Id;
}

const pageSize = 10;

export const getExamForms = (
  { instituteId, learnerId }: Account,
  { yearId, streamId, groupId }: FormFilters,
  search: string,
) =>
  toList<ExamFormItem>(
    call,
    'api-app/assessment/examForm.php',
    'AssessmentGetExamForm',
    (page) => ({
      iid: instituteId,
      studentId: learnerId,
      academic_yr: yearId,
      group_id: groupId,
      sid: streamId,
      status: 'open',
      form_status: '1',
      pageIndex: page + 1,
      limitPerPage: pageSize,
    }),
    {
      // Where there are no forms the whole of it may be an empty text.
      accept: ({ success, data }) =>
        success === 'true' && (listIfSent(data)?.length === 0 || listIfSent(data?.sort_array) !== undefined),
      rows: ({ data }) =>
        idsIn(data?.sort_array).flatMap((formId) =>
          data[formId] ? [readForm({ ...data[formId], formId })] : [],
        ),
      keyOf: ({ formId }) => String(formId),
      shown: search
        ? ({ exam_form_title }) => textIn(exam_form_title).toLowerCase().includes(search.toLowerCase())
        : undefined,
      pageSize,
      words,
    },
  );

/** Whether the learner has paid enough of the fees to fill in a form. */
export const askFeeStatus = (
  { instituteId, learnerId }: Account,
  { academic_yr = '', restrictionType, restrictionValue = '' }: ExamFormItem,
) =>
  call('api-app/fees/installment.php', 'feesGetStudentPaymentStatus', {
    iid: instituteId,
    acaYr: academic_yr,
    studentId: learnerId,
    statusBasedOn: restrictionType,
    statusValue: restrictionValue,
  });

/** The institute to which a form belongs. */
export const instituteOf = ({ instituteId }: Account, { iid }: ExamFormItem) => iid || instituteId;

export interface ExamSubject {
  subjectid: Id;
  course_code: string;
  subject_name: string;
  subject_type: string;
  subject_choice: string;
  semester_number: Id;
  examType: string;
  /** Ids with commas between them. */
  applicableAssessmentType?: string;
}

/** A field of the form as its document shows it. */
export interface FormField {
  /** Names the learner's value for it. */
  typeId: Id;
  type: string;
  label: string;
}

export interface ExamFormDetails {
  fields: FormField[];
  subjects: ExamSubject[];
  /** What the form says of each subject, such as "Course Code". */
  columns: string[];
  /** The ids of the assessment types on the form; none stand for all of them. */
  assessmentTypes: string[];
  photo: string;
  /** The assessment types by subject, as the learner has sent them. */
  saved: Record<Id, string[]>;
}

const subjectsField = '555';

function readDetails({ formDetails, formSubjectDetails, studentDetails, selectedSubjectObject }: Reply) {
  const components: Record<Id, Reply> = formDetails?.componentsList ?? {};
  const configurationOf = (component?: Reply): Reply => storedJson(component?.componentConfiguration) ?? {};
  const ids = idsIn(storedJson(formDetails?.sequence));
  const { optionsArray, selectedAssessmentTypes } = configurationOf(
    listIn<Reply>(components).find(({ componentTypeId }) => sameId(componentTypeId, subjectsField)),
  );
  const [learner] = listIn<Reply>(studentDetails);
  const saved = listIn<Reply>(selectedSubjectObject);
  return {
    fields: ids.map((id) => ({
      typeId: components[id]?.componentTypeId ?? '',
      type: components[id]?.componentType ?? '',
      label: configurationOf(components[id]).componentText ?? '',
    })),
    subjects: listIn<ExamSubject>(formSubjectDetails),
    columns: listIn<string>(optionsArray).filter((column) => column !== null),
    assessmentTypes: idsIn(selectedAssessmentTypes),
    photo: learner?.['Profile Pic'] ?? '',
    saved: Object.fromEntries(
      saved.map(({ subjectId, assessmentTypeId }) => [subjectId, idsIn(assessmentTypeId)]),
    ),
  };
}

export const getExamFormDetails = (account: Account, form: ExamFormItem) =>
  toLoad(
    call,
    formsPath,
    'GetAssessmentExamFormResponseDetails',
    {
      institute_id: instituteOf(account, form),
      student_id: account.learnerId,
      form_id: form.formId,
      groupId: form.group_id ?? '',
      selectedSemNumber: form.sem_number ?? '',
      acaYr: form.academic_yr ?? '',
      sid: form.sid ?? '',
      status: form.status ?? '',
      form_status: form.form_status ?? '',
    },
    readDetails,
    { words },
  );

export interface AssessmentType {
  id: string;
  name: string;
}

export const getAssessmentTypes = (account: Account, form: ExamFormItem) =>
  toLoad(
    call,
    'api-app/assessment/assessment.php',
    'assessment_getTypes',
    { institute_id: instituteOf(account, form) },
    ({ data }): AssessmentType[] =>
      listIn<Reply>(data).map(({ uniqueId, assessmentType }) => ({
        id: String(uniqueId),
        name: assessmentType ?? '',
      })),
    { words },
  );

/** The types that stand on the form, each with a place of its own. */
export const offeredTypes = (types: AssessmentType[], { assessmentTypes }: ExamFormDetails) =>
  types.filter(({ id }) => assessmentTypes.includes(id));

export interface ExamFeeHead {
  id: string;
  name: string;
  /** Nothing where it can't be read. */
  amount?: Paise;
}

export const getExamFees = (account: Account, form: ExamFormItem) =>
  toLoad(
    call,
    formsPath,
    'assessment_GetAssignExamFeeHeadsToStudent',
    { iid: instituteOf(account, form), formId: form.formId, studentId: account.learnerId },
    ({ data }): ExamFeeHead[] =>
      Object.entries<Reply>(data ?? {}).map(([id, { headName, amount }]) => ({
        id,
        name: headName ?? '',
        amount: readIfGiven(amount),
      })),
    { words },
  );

/** What a form costs in all; nothing where a part of it can't be read. */
export const totalOf = (heads: readonly ExamFeeHead[]): Paise | undefined =>
  heads.some(({ amount }) => amount === undefined) ? undefined : addUp(heads.map(({ amount = 0 }) => amount));

export const sendExamForm = (
  account: Account,
  form: ExamFormItem,
  { subjectData, subjectExamData }: SubjectChoice,
) =>
  call(formsPath, 'assessmentAddStudentExamFormResponse', {
    institute_id: instituteOf(account, form),
    FormId: form.formId,
    student_id: account.learnerId,
    data: {},
    subjectData,
    subjectExamData,
  });
