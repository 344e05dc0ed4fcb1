/*
 * Serves the exam forms to learners: which forms concern them, what a form contains, sending it
 * in, its fees and its receipt. A form holds at most one application for each learner, under the
 * account's id, and the state of that application decides what the other requests show. Sending a
 * form creates the application; approval and payment move it on elsewhere, through
 * approveExamForms and examFormPayments. Staff use one request here, to find students or read a
 * registration.
 */
import { feeStructures, inRupees } from '#portal/features/fees/feeData';
import { registrationOf } from '#portal/features/mentoring/learnerRecord';
import { type Handlers, notAllowed, ok, only, own, type Payload, refused } from '#portal/handlers';
import { type Subject, subjectsOf } from '#portal/institute/courses';
import { fullName, type Learner } from '#portal/institute/people';
import { byId, listed, pageOf, sameId } from '#portal/lists';
import { noPhoto } from '#portal/pictures';
import { day, readableDay } from '#portal/text';
import type { World } from '#portal/world';
import { assessmentTypes, type ExamForm, examFormOf, examForms, feeOf } from './examFormData';

/**
 * The numbers are ids from assessmentTypes: a practical subject offers Practical, the others
 * Internal and Term End.
 */
const typesFor = ({ type }: Subject) => (type === 'Practical' ? '3' : '1,2');

/**
 * Describes a form as one learner sees it. The stream is not stored with the form but reached
 * through its group, so an unknown group leaves the stream fields undefined. Before the learner
 * has applied, feeStatus is empty and appliedOn undefined. The fee restriction is tested against
 * undefined, so a share of 0 percent would still count as one.
 */
function formRecord(world: World, form: ExamForm, learner: Learner) {
  const group = byId(world.groups, form.groupId);
  const application = form.applications[learner.id];
  return {
    id: form.id,
    iid: learner.instituteId,
    exam_form_title: form.title,
    status: 'Open',
    form_status: '1',
    feeStatus: application?.state ?? '',
    acceptFormType: form.approval,
    academicYearText: byId(world.years, form.yearId)?.label,
    academic_yr: form.yearId,
    editable_valid_from: day(form.opens),
    editable_valid_to: day(form.closes),
    validity: `${readableDay(form.opens)} to ${readableDay(form.closes)}`,
    appliedOn: application && readableDay(application.at),
    streamText: byId(world.streams, group?.streamId)?.name,
    grouptext: group?.name,
    sid: group?.streamId,
    group_id: form.groupId,
    sem_number: form.semester,
    allowFeeRestriction: form.feesFirst === undefined ? 'no' : 'yes',
    restrictionType: form.feesFirst === undefined ? '' : 'percentage',
    restrictionValue: form.feesFirst ?? '',
    lockSubjectSelection: form.locked ? 'yes' : 'no',
    subjectAutoSelect: form.allSubjects ? '1' : '0',
    subjectMinLimit: form.least,
    subjectMaxLimit: form.most,
    paymentGatewayId: form.gatewayAccountId,
  };
}

/**
 * Both the display of a form and the check of what was sent use this, so a learner can send
 * exactly the subjects that were offered.
 */
const subjectsIn = (world: World, form: ExamForm, learner: Learner) =>
  subjectsOf(world, learner, form.yearId).filter(({ groupId }) => groupId === form.groupId);

/** The fields of the form: what the office knows of the learner, then the subjects. */
const components = {
  31: { componentTypeId: '40', componentType: 'Profile Picture', componentText: 'Photograph' },
  32: { componentTypeId: '1', componentType: 'Text', componentText: 'Name of the candidate' },
  33: { componentTypeId: '7', componentType: 'Text', componentText: 'Seat number' },
  34: {
    componentTypeId: '555',
    componentType: 'Exam Configuration',
    componentText: 'Subjects',
    optionsArray: ['Course Code', 'Course Name', 'Course Type', 'Course Choice'],
    selectedAssessmentTypes: ['1', '2', '3'],
  },
};

/**
 * Rounded down so that nobody reaches a limit early: 199 of 200 is 99.5 percent and counts as 99,
 * short of a required 100. Where nothing is owed the share is 100, which also avoids dividing by
 * zero.
 */
const share = (part: number, whole: number) => (whole ? Math.floor((part * 100) / whole) : 100);

/** Staff find the students of an institute by a part of their names. */
function studentsNamed(
  { learners }: World,
  { institute_id, filterStudentSearch = '', limitPerPage }: Payload,
) {
  // An empty search matches every name, since each text includes the empty one.
  const wanted = String(filterStudentSearch).toLowerCase();
  const found = learners.filter(
    (learner) =>
      sameId(learner.instituteId, institute_id) && fullName(learner).toLowerCase().includes(wanted),
  );
  // Only the first rows are given, with no later page. The limit has to be sent: without it Number
  // gives NaN, and the slice is empty.
  const rows = found
    .slice(0, Number(limitPerPage))
    .map(({ id, firstName, lastName, textId }) => [
      id,
      { d101: firstName, d102: lastName, student_user_id: textId },
    ]);
  return ok({ data: { displayData: Object.fromEntries(rows) } });
}

export const examFormRequests: Handlers = {
  'api-app/assessment/examForm.php': {
    AssessmentGetExamForm: only('student', ({ payload, account, world }) => {
      // A form concerns a learner whose groups in any year, past ones too, include the form's
      // group. The filters for year, group and stream count only when they are sent.
      const found = examForms(world).filter(
        (form) =>
          account.years.some(({ groupIds }) => groupIds.includes(form.groupId)) &&
          (!payload.academic_yr || sameId(form.yearId, payload.academic_yr)) &&
          (!payload.group_id || sameId(form.groupId, payload.group_id)) &&
          (!payload.sid || sameId(byId(world.groups, form.groupId)?.streamId, payload.sid)),
      );
      // The records are keyed by id, and sort_array travels among them in the same object to give
      // their order.
      const { data, sortedIdArray } = listed(
        pageOf(found, payload.pageIndex, payload.limitPerPage).map((form) =>
          formRecord(world, form, account),
        ),
        'id',
      );
      return ok({ data: { ...data, sort_array: sortedIdArray } });
    }),
  },
  'api-app/fees/installment.php': {
    feesGetStudentPaymentStatus: own('studentId', ({ payload, world }) => {
      // Without a year in the payload each yearId is compared with itself, so the fees of all
      // years are added up.
      const heads = feeStructures(world)
        .filter(
          ({ learnerId, yearId }) =>
            sameId(learnerId, payload.studentId) && sameId(yearId, payload.acaYr || yearId),
        )
        .flatMap((structure) => structure.heads);
      const paid = heads.reduce((sum, head) => sum + head.paid, 0);
      const owed = heads.reduce((sum, head) => sum + head.amount, 0);
      // The percentage is taken over all the heads together, so a head paid in full makes up for
      // another still open. A learner without any fee heads gets 100 and passes.
      const enough = share(paid, owed) >= Number(payload.statusValue);
      return ok({
        paymentStatus: enough
          ? 'Completed'
          : `Please pay ${payload.statusValue} % of your fees before you fill in this form.`,
      });
    }),
  },
  'api-app/assessment/assessment.php': {
    assessment_getTypes: only('student', () => ok({ data: listed(assessmentTypes, 'uniqueId').data })),
  },
  'api-app/assessment/forms.php': {
    GetAssessmentExamFormResponseDetails: only('student', ({ payload, account, world }) => {
      const form = examFormOf(world, payload.form_id);
      if (!form) return refused('This form does not exist.');
      // Empty until the learner has sent the form, and then the choice that was stored.
      const chosen = form.applications[account.id]?.subjects ?? {};
      // The configuration of each component and the sequence are JSON texts inside the answer, so
      // they are parsed separately. The sequence follows the numeric keys, 31 to 34. Chosen
      // subjects are numbered from 1, with their types joined, so that ['1', '2'] becomes "1,2".
      return ok({
        formDetails: {
          componentsList: Object.fromEntries(
            Object.entries(components).map(([id, { componentTypeId, componentType, ...configuration }]) => [
              id,
              { componentTypeId, componentType, componentConfiguration: JSON.stringify(configuration) },
            ]),
          ),
          sequence: JSON.stringify(Object.keys(components)),
        },
        formSubjectDetails: subjectsIn(world, form, account).map((subject) => ({
          subjectid: subject.id,
          course_code: subject.code,
          subject_name: subject.name,
          subject_type: subject.type.toLowerCase(),
          subject_choice: subject.choice,
          semester_number: form.semester,
          examType: 'regular',
          applicableAssessmentType: typesFor(subject),
        })),
        studentDetails: {
          [account.id]: { 'Profile Pic': world.photoUrl(account.picture || noPhoto) },
        },
        selectedSubjectObject: Object.fromEntries(
          Object.entries(chosen).map(([subjectId, types], at) => [
            at + 1,
            { subjectId, assessmentTypeId: types.join(',') },
          ]),
        ),
      });
    }),
    assessment_GetAssignExamFeeHeadsToStudent: only('student', ({ payload, account, world }) => {
      const form = examFormOf(world, payload.formId);
      // Fees show only after the learner has applied; before that, and for an unknown form, the
      // list is empty and not an error. An amount of 125050 paise goes out as "1250.50".
      const heads = form?.applications[account.id] ? form.heads : [];
      return ok({
        data: Object.fromEntries(
          heads.map(({ name, amount }, at) => [
            at + 1,
            { headName: name, amount: inRupees(amount).toFixed(2) },
          ]),
        ),
      });
    }),
    assessmentAddStudentExamFormResponse: only('student', ({ payload, account, world }) => {
      const form = examFormOf(world, payload.FormId);
      if (!form) return refused('This form does not exist.');
      // A second sending would replace the first application and with it the state of its payment.
      if (form.applications[account.id]) return refused('You have already sent this form.');
      if (world.now() > form.closes) return refused('The last day of this form has passed.');
      // The ids this learner may choose from, worked out again here instead of being taken from
      // the payload.
      const known = subjectsIn(world, form, account).map(({ id }) => id);
      const subjects: Record<string, string[]> = payload.subjectData;
      const count = Object.keys(subjects).length;
      // Each subject sent must be one of those offered and must also have an entry in
      // subjectExamData.
      if (Object.keys(subjects).some((id) => !known.includes(id) || !payload.subjectExamData[id]))
        return refused('A subject of this form is not known.');
      // With no limits set, at least one subject is needed and count is compared with itself, so
      // there is no upper bound. A form with 2 for both accepts exactly two subjects.
      if (count < (form.least ?? 1) || count > (form.most ?? count))
        return refused('The number of subjects is not allowed.');
      // Without approval the fee can be paid at once. Otherwise the application waits as
      // "Submitted" until approveExamForms moves it on, and generatePaymentOrderId refuses it
      // until then.
      const state = form.approval === 'withApproval' ? 'Submitted' : 'Payment Configured';
      form.applications[account.id] = { state, subjects, at: world.now() };
      return ok({ status: 'success', message: 'Your exam form has been submitted.' });
    }),
  },
  'api-app/admission/customRegistrationFields.php': {
    // Answers by kind of account: staff get a registration if they name students and a search by
    // name if they do not, parents are turned away, and what follows is for learners.
    admissionGetStudentList: (asked) => {
      const { payload, account, world } = asked;
      if (account.kind === 'faculty')
        return payload.studentIdArray ? registrationOf(asked) : studentsNamed(world, payload);
      if (account.kind === 'parent') return notAllowed();
      // Wrapping and flattening accepts a single id as well as a list. One match is enough,
      // because the answer holds the account's own record whatever other ids were sent.
      const own = [payload.studentIdArray].flat().some((id) => sameId(id, account.id));
      if (!own) return refused('You are not allowed to do this.');
      // The keys 1 and 7 are the componentTypeId of the name and the seat number in components.
      // The seat number is the last four digits of textId: "AB-20314" gives "0314".
      const values = { 1: fullName(account), 7: account.textId.replace(/\D/g, '').slice(-4) };
      return ok({ data: { displayData: { [account.id]: values } } });
    },
  },
  'api-app/assessment/customConfiguration.php': {
    assessment_getFeeReceiptDetails: own('studentId', ({ payload, account, world }) => {
      const form = examFormOf(world, payload.formId);
      const application = form?.applications[account.id];
      // An unknown form, one never sent and one not yet paid all get the same answer.
      if (!form || application?.state !== 'Payment Completed')
        return refused('The fee of this form has not been paid.');
      // The receipt number is built from the form and the learner, so asking again gives the same
      // one: form 905 and learner 4117 make "EX-905-4117".
      const learner = {
        firstName: account.firstName,
        lastName: account.lastName,
        formTitle: form.title,
        paidAmount: inRupees(feeOf(form)).toFixed(2),
        receiptNumber: `EX-${form.id}-${account.id}`,
        receiptDate: readableDay(application.at),
      };
      return ok({ data: { studentDetails: { [account.id]: learner } } });
    }),
    assessment_getTemplateList: own('studentId', () =>
      ok({
        data: {
          1: {
            templateConfiguration: `<div style="font-family:Arial;padding:24px"><h2>Fee Receipt {receiptNumber}</h2>
<p>Received from <b>{Student_first_name} {Student_last_name}</b> on {receiptDate}</p>
<p>{formTitle}</p><h3>Rs. {paidAmount}</h3></div>`,
          },
        },
      }),
    ),
  },
};
