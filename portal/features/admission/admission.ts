/*
 * Answers the portal's calls about admission forms: a learner lists the forms, opens one and saves
 * answers to it, next to fixed option lists, course templates and a fee balance. The handler table
 * at the end maps endpoint and action to these functions. Saving writes status, answers, files and
 * courses onto the form object it finds, and the list and the detail reply read such objects. Fee
 * heads feed both the balance reply and the check that can stop a submission.
 */
import { balanceOf, inRupees, structuresOf } from '#portal/features/fees/feeData';
import { type Asked, failed, type Handlers, ok, own, refused } from '#portal/handlers';
import { byId, sameId } from '#portal/lists';
import type { World } from '#portal/world';
import { admissionForms, coursePage, courseTemplates, type Form, pagesOf } from './admissionData';

/**
 * Rows are keyed by position from 1 and not sent as an array: Open and OBC become { 1: Open, 2:
 * OBC }.
 */
const records = (rows: object[]) => ok({ data: Object.fromEntries(rows.map((row, at) => [at + 1, row])) });
const read = (base64: string) => JSON.parse(Buffer.from(base64, 'base64').toString('utf8'));

function forms({ payload, world }: Asked) {
  const mine = admissionForms(world).filter(
    ({ learnerId, yearId }) => sameId(learnerId, payload.student_id) && sameId(yearId, payload.aca_yr),
  );
  // Both values must be numbers: offset 10 and limit 5 give rows 10 to 14, while strings would
  // join to '105'.
  const page = mine.slice(payload.offset, payload.offset + payload.limit);
  // Integer-like object keys iterate in ascending order whatever the insertion order, so
  // sortedArray carries the order of the page.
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

/**
 * A form with an empty or draft status stays open; closing or submitting it ends editing.
 */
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

/**
 * Every check comes before the first write, so a refused save leaves the form and the stored files
 * as they were.
 */
function save({ payload, files, world }: Asked) {
  const found = byId(admissionForms(world), payload.FormId);
  if (!found) return refused('This form does not exist.');
  if (!isOpen(found)) return failed('The form is closed: nothing was saved.');
  const names: string[] = read(payload.fileName);
  const answers: Record<string, unknown> = read(payload.data);
  // A file name must equal a whole top-level answer; one nested inside a list is not found.
  const isAsked = names.every((name) => Object.values(answers).includes(name));
  // Names and files pair up by index, so the counts must match, and a repeated name would
  // overwrite the earlier file.
  if (names.length !== files.length || new Set(names).size < names.length || !isAsked)
    return refused('Each file needs a name of its own, which an answer gives.');
  const { courseSelectionObject: courses, courseSelectionComponentUid, courseTemplateId } = payload;
  const isChosen = Object.keys(courses).length > 0;
  // A course may be offered in two sections.
  const chosen = [...new Set(Object.values<string[]>(courses).flat())].sort();
  // The course answer is itself a JSON list inside a string; a missing or empty one counts as no
  // courses.
  const answered: string[] = JSON.parse(String(answers[coursePage.Uid] || '[]'));
  if (
    isChosen &&
    (!sameId(courseSelectionComponentUid, coursePage.uniqueid) || !courseTemplates[courseTemplateId])
  )
    return refused('These courses belong to no question.');
  // Sorting makes order irrelevant: sections [9, 7] and [9] give '7,9', which matches the answer
  // ["9","7"].
  if (isChosen && String(chosen) !== String(answered.sort()))
    return refused('The answer holds other courses than the sections.');
  // Dues block only the final submission; a draft can still be saved.
  const isBarred = found.barsDues && owedBy(world, found.learnerId, found.yearId) > 0;
  if (isBarred && payload.responseStatus === 'Submit') return refused('Your fees are pending.');
  // Merging keeps earlier answers that this request leaves out and replaces those it repeats.
  found.answers = Object.assign(found.answers ?? {}, answers);
  files.forEach((file, at) => {
    found.files[names[at] ?? ''] = file.name;
    world.files.set(`files/${names[at]}`, file);
  });
  // Saved before the courses are known to the application, they stay.
  if (isChosen) found.courses = courses;
  found.templateId = courseTemplateId || found.templateId;
  // Once this holds 'Submit', isOpen turns false and the next save fails.
  found.status = payload.responseStatus;
  return ok({
    status: 'success',
    message: found.status === 'Submit' ? 'Form submitted.' : 'Your answers are saved.',
  });
}

/**
 * Kept apart from the sum because dues must tell a learner without fee heads from one whose
 * balance is zero.
 */
const headsOf = (world: World, learnerId: string, yearId: string) =>
  structuresOf(world, { learnerId, yearId }).flatMap(({ heads }) => heads);

/** What a learner owes in a year, in paise. */
const owedBy = (world: World, learnerId: string, yearId: string) =>
  headsOf(world, learnerId, yearId).reduce((sum, head) => sum + balanceOf(head), 0);

/**
 * Only the first learner id is answered. The balance goes out as a string in rupees, and a learner
 * without fee heads gets an empty list.
 */
function dues({ payload, world }: Asked) {
  const [learnerId] = payload.filterStudentIdArr;
  const of = [world, String(learnerId), String(payload.acayr)] as const;
  const fees = { [learnerId]: { totalBalanceAmount: String(inRupees(owedBy(...of))) } };
  const hasFees = headsOf(...of).length > 0;
  const year = { studentFeesData: hasFees ? fees : [] };
  // The years before come too; they are paid.
  return ok({ data: { feesData: { 1: { studentFeesData: [] }, [payload.acayr]: year } } });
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
    // These are the templates that save accepts when courses are chosen.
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
