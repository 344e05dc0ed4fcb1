import {
  CommonServerLearnerAPI,
  makeApiCall,
  noConnection,
  type Reply,
  snackbarWords,
  toList,
  toLoad,
  type Watched,
  type Words,
} from '@/api';
import { encodeToBase64, idsIn, isOneOf, listIn, snackbar, textIn, toPaise } from '@/basics';
import { getYearsOfInstitute } from '@/institute';
import { type Account, type Id, store } from '@/storage';
import { readSections } from './courses';
import { readForm } from './definition';
import { type AssignedForm, type InstituteList, isStarted } from './records';
import type { Saving } from './saving';

const call = makeApiCall.learner;

export const words: Words = {
  offline: noConnection.snackbar,
  failed: (message) => (message ? snackbar(message, 'long') : snackbarWords.failed),
};

/** The forms belong to the year in the learner's record, whatever year is chosen for the other screens. */
const yearOfForms = () => store.now().studentData?.academicYear;

export const formsAction = 'GetAssignedFormsListForLearner';

export const getForms = ({ instituteId, learnerId }: Account) =>
  toList<AssignedForm>(
    call,
    'api-app/admission/learner.php',
    formsAction,
    (page) => ({
      institute_id: instituteId,
      aca_yr: yearOfForms(),
      student_id: learnerId,
      offset: page * 10,
      limit: 10,
    }),
    {
      rows: ({ data, sortedArray }) =>
        idsIn(sortedArray).flatMap((id) =>
          data?.[id] ? { ...data[id], id: Number.parseInt(String(id), 10) } : [],
        ),
      shown: ({ status }) => !isOneOf(status, 'Inactive'),
      keyOf: ({ Uid, id }) => String(Uid ?? id),
      pageSize: 10,
      words,
    },
  );

export const getForm = ({ instituteId, learnerId }: Account, assigned: AssignedForm) =>
  toLoad(
    (path, action, payload) => CommonServerLearnerAPI.makeApiCallEventSave(path, action, payload),
    'api-app/admission/learner.php',
    'admissionGetStudentApplicationResponse',
    {
      institute_id: instituteId,
      student_id: learnerId,
      form_id: assigned.id,
      learner_form_assign_id: assigned.formAssignedId,
    },
    (reply) => readForm(reply, isStarted(assigned)),
    {
      words,
      // What is being filled in isn't exchanged under the learner's hands.
      onReturn: false,
      // A form without pages would go back without its answers.
      accept: (reply) => {
        const { editable, pages } = readForm(reply);
        return reply.success === 'true' && (!editable || pages.length > 0);
      },
    },
  );

const templates = 'api-app/academicPlanning/courseManagement/template/templateConfiguration.php';

export const getTemplates = ({ instituteId }: Account) =>
  toLoad(
    call,
    templates,
    'getCourseSelectionTemplateList',
    { iid: instituteId, academicYear: yearOfForms() },
    ({ data }) =>
      Object.entries<{ templateName?: string }>(data ?? {}).map(([id, template]) => ({
        value: id,
        label: textIn(template?.templateName).trim(),
      })),
    { words },
  );

export const getSections = ({ instituteId }: Account, templateId: string) =>
  toLoad(
    call,
    templates,
    'GetNewCourseTemplateComponentList',
    { iid: instituteId, instituteId, academicYear: yearOfForms(), templateId },
    readSections,
    { words, when: templateId !== '' },
  );

interface Owed {
  totalBalanceAmount?: Id;
}
interface YearOfFees {
  studentFeesData?: Record<string, Owed>;
}

/** Whether the learner owes fees. */
export const getDues = ({ instituteId, learnerId }: Account, dueYears?: Id) =>
  toLoad(
    call,
    'api-app/fees/fees.php',
    'getCurrentAndPreviousYearwiseStudentsListReportData',
    {
      iid: instituteId,
      stream_id: 'all',
      acayr: yearOfForms(),
      filterStudentIdArr: [learnerId],
      uptoPreviousYearId: dueYears,
      parentGroup_id: [],
      paymentCategory: [],
      selectedFeeHeadArray: [],
      selectedScholarshipHeadArray: [],
      filterFromDate: '',
      filterToDate: '',
      pageIndex: 1,
      limit: 10,
    },
    ({ data }) =>
      listIn<YearOfFees>(data?.feesData).some(
        (year) => toPaise(listIn<Owed>(year?.studentFeesData)[0]?.totalBalanceAmount) > 0,
      ),
  );

const settings = 'api-app/admission/admissionSettings.php';

const getList = ({ instituteId }: Account, action: string, textOf: (row: Reply) => unknown) =>
  toLoad(
    call,
    settings,
    action,
    { iid: instituteId },
    ({ data }) =>
      listIn<Reply>(data)
        .map((row) => textIn(textOf(row)))
        .filter(Boolean),
    { words },
  );

/** The names that the institute offers, which are also what is stored. */
export const getInstituteList = (account: Account, list: Exclude<InstituteList, 'year'>) => {
  switch (list) {
    case 'admissionType':
      return getList(account, 'GetStudentAdmissionType', ({ admission_type, admissionStatus }) =>
        isOneOf(admissionStatus, 'active') ? admission_type : '',
      );
    case 'category':
      return getList(account, 'getAdmissionCategory', ({ title }) => title);
    case 'paymentCategory':
      return getList(account, 'getPaymentCategory', ({ category }) => category);
    case 'religion':
      return getList(account, 'getReligion', ({ title }) => title);
  }
};

export const getFormYears = ({ instituteId }: Account) => getYearsOfInstitute('learner', instituteId);

export const saveForm = (
  { instituteId, learnerId }: Account,
  form: AssignedForm,
  { status, answers, files, templateId, courses, coursePage }: Saving,
  watched: Watched,
) =>
  CommonServerLearnerAPI.makeApiCall(
    'api-app/admission/applications.php',
    'admissionAddUpdateApplicationFormResponse',
    {
      institute_id: instituteId,
      student_id: learnerId,
      FormId: String(form.id),
      courseSelectionComponentUid: courses && coursePage ? coursePage : {},
      courseSelectionObject: courses ?? {},
      courseTemplateId: templateId,
      responseStatus: status,
      data: encodeToBase64(JSON.stringify(answers)),
      fileName: encodeToBase64(JSON.stringify(files.map(({ sentAs }) => sentAs))),
      userRole: 'student',
    },
    {
      isFile: true,
      data: files.map(({ uri, type, name }) => ({ uri, type, name })),
      ...watched,
    },
  );
