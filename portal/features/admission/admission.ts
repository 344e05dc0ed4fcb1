import { balanceOf, inRupees, structuresOf } from '#portal/features/fees/feeData';
import { type Asked, failed, type Handlers, ok, own, refused } from '#portal/handlers';
import { byId, sameId } from '#portal/lists';
import { admissionForms, courseTemplates, type Form, pagesOf } from './admissionData';

const records = (rows: object[]) => ok({ data: Object.fromEntries(rows.map((row, at) => [at + 1, row])) });
const read = (base64: string) => JSON.parse(Buffer.from(base64, 'base64').toString('utf8'));

function forms({ payload, world }: Asked) {
  const mine = admissionForms(world).filter(
    ({ learnerId, yearId }) => sameId(learnerId, payload.student_id) && sameId(yearId, payload.aca_yr),
  );
  const page = mine.slice(payload.offset, payload.offset + payload.limit);
  return ok({
    data: Object.fromEntries(
      page.map(({ id, assignedId, title, status, inactive }) => [
        id,
        {
          Uid: assignedId,
          formAssignedId: assignedId,
          firstComponentName: title,
          responseStatus: status || 'Not Yet Started',
          status: inactive ? 'Inactive' : 'Active',
        },
      ]),
    ),
    sortedArray: page.map(({ id }) => id),
  });
}

const isOpen = ({ closed, status }: Form) => !closed && status !== 'Submit';

function form({ payload, world }: Asked) {
  const found = byId(admissionForms(world), payload.form_id);
  const learner = byId(world.learners, payload.student_id);
  if (!found || !learner) return refused('This form does not exist.');
  const pages = pagesOf(found);
  return ok({
    isEditable: isOpen(found) ? 'yes' : '',
    formDetails: { componentsList: pages, sequence: Object.keys(pages) },
    data: found.status
      ? { 1: { resopnsejson: found.answers ?? {}, courseTemplateId: found.templateId } }
      : [],
    studentDetails: {
      [learner.id]: {
        d1: learner.firstName,
        d2: learner.lastName,
        d3: learner.mobileNumber,
        d4: learner.email,
        customAttachmentPath: world.url('files'),
      },
    },
  });
}

function save({ payload, files, world }: Asked) {
  const found = byId(admissionForms(world), payload.FormId);
  if (!found) return refused('This form does not exist.');
  if (!isOpen(found)) return failed('The form is closed: nothing was saved.');
  const names: string[] = read(payload.fileName);
  if (names.length !== files.length) return refused('Each file needs its name.');
  found.answers = read(payload.data);
  files.forEach((file, at) => {
    found.files[names[at] ?? ''] = file.name;
    world.files.set(`files/${names[at]}`, file);
  });
  // Saved before the courses are known to the application, they stay.
  if (Object.keys(payload.courseSelectionObject).length > 0) found.courses = payload.courseSelectionObject;
  found.templateId = payload.courseTemplateId || found.templateId;
  found.status = payload.responseStatus;
  return ok({
    status: 'success',
    message: found.status === 'Submit' ? 'Form submitted.' : 'Your answers are saved.',
  });
}

/** What the learner owes in a year. */
function dues({ payload, world }: Asked) {
  const [learnerId] = payload.filterStudentIdArr;
  const heads = structuresOf(world, { learnerId: String(learnerId), yearId: String(payload.acayr) }).flatMap(
    (structure) => structure.heads,
  );
  const balance = heads.reduce((sum, head) => sum + balanceOf(head), 0);
  const fees = { [learnerId]: { totalBalanceAmount: String(inRupees(balance)) } };
  return ok({ data: { feesData: { [payload.acayr]: { studentFeesData: heads.length > 0 ? fees : [] } } } });
}

export const admission: Handlers = {
  'api-app/admission/learner.php': {
    GetAssignedFormsListForLearner: own('student_id', forms),
    admissionGetStudentApplicationResponse: own('student_id', form),
  },
  'api-app/admission/applications.php': {
    admissionAddUpdateApplicationFormResponse: own('student_id', save),
  },
  'api-app/admission/admissionSettings.php': {
    GetStudentAdmissionType: () =>
      records([
        { admission_type: 'Regular', admissionStatus: 'active' },
        { admission_type: 'Lateral entry', admissionStatus: 'active' },
        { admission_type: 'Exchange', admissionStatus: 'inactive' },
      ]),
    getAdmissionCategory: () =>
      records([{ title: 'Open' }, { title: 'OBC' }, { title: 'SC' }, { title: 'ST' }]),
    getPaymentCategory: () =>
      records([
        { categoryId: '1', category: 'Full fees' },
        { categoryId: '2', category: 'Half fees' },
      ]),
    getReligion: () =>
      records([{ title: 'Hindu' }, { title: 'Muslim' }, { title: 'Christian' }, { title: 'None' }]),
  },
  'api-app/academicPlanning/courseManagement/template/templateConfiguration.php': {
    getCourseSelectionTemplateList: () => ok({ data: courseTemplates }),
    GetNewCourseTemplateComponentList: ({ payload }) => {
      const template = courseTemplates[payload.templateId];
      return template ? ok({ data: template.sections }) : refused('This template does not exist.');
    },
  },
  'api-app/fees/fees.php': {
    getCurrentAndPreviousYearwiseStudentsListReportData: dues,
  },
};
