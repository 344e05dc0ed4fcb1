/*
 * Requests the papers of an event (ticket, receipt and certificate) and fills in those that arrive
 * as a design. The ticket comes finished from the portal. A receipt gets its design and its data
 * in one reply and is filled at once, while a certificate needs two loads, which the caller joins
 * with `certificateHtml`. The rules tell `fillDocument` which names in a design belong to which
 * fields of the data.
 */
import { makeApiCall, type Reply, toLoad } from '@/api';
import { type DocumentRules, documentFields, fillDocument, learnerNames, listIn, textIn } from '@/basics';
import type { Account } from '@/storage';
import type { Participation } from '../records';
import { institutesAsked, participantScript, roles } from '../service';

/**
 * Undefined when the list is empty, which is why the callers read on with `?.` or `??`.
 */
const firstOf = (records: unknown) => listIn<Reply>(records)[0];

/**
 * The parameters shared by the ticket and the values of the certificate. Both ask the same action,
 * and the flag in `wanted` decides which of the two comes back.
 */
const participant = (
  account: Account,
  { uniqueid, participantId, instituteId }: Participation,
  wanted: { getTicketHTML: true } | { institueDetails: true },
) => ({
  iid: instituteId,
  iidArray: institutesAsked(account, instituteId, 'own'),
  event_id: uniqueid,
  participant_id: participantId,
  eventIdArray: [],
  ...wanted,
});

/** The finished ticket; "" where there is none. */
export const getTicket = (account: Account, part: Participation) =>
  toLoad(
    makeApiCall[account.kind],
    participantScript,
    'eventGetIndividualParticipantDetails',
    participant(account, part, { getTicketHTML: true }),
    ({ data }) => textIn(firstOf(data)?.TicketHTML),
  );

/**
 * Spread after `documentFields` in both receipt rules, so these two win where a name occurs twice.
 */
const names = { Organisation_name: 'instituteName', Organisation_logo: 'instituteLogo' };

/**
 * Keyed by the payer's role, the same word that is sent as `userRole`. The admission number is
 * read from `PRN` for learners and from `admissionNumber` for staff.
 */
const receiptRules: Record<'student' | 'faculty', DocumentRules> = {
  student: {
    fields: { ...documentFields, ...learnerNames, ...names, admission_number: 'PRN' },
    logo: 'instituteLogo',
    writesDates: true,
  },
  faculty: {
    fields: {
      ...documentFields,
      ...names,
      user_first_name: 'firstName',
      user_last_name: 'lastName',
      admission_number: 'admissionNumber',
    },
    logo: 'instituteLogo',
    writesDates: true,
  },
};

/** The receipt on the institute's design; "" where it has none. */
export function getReceipt(account: Account, { uniqueid, instituteId }: Participation) {
  // The role decides three things that have to agree: the design that is asked for, the user it is
  // asked for, and the rules that fill it. For 'faculty' the key ends in `_Faculty` and `iidArray`
  // is left out; otherwise it ends in `_Student`. A reply without `data` is treated as an empty
  // record.
  const role = roles[account.kind].payer;
  const isStaff = role === 'faculty';
  return toLoad(
    makeApiCall[account.kind],
    'api-app/event/eventsCustomReceipt/eventsCustomReceiptDesign.php',
    'eventsGetIndividualCollectionDetails',
    {
      iid: instituteId,
      ...(!isStaff && { iidArray: institutesAsked(account, instituteId, 'own') }),
      eventId: uniqueid,
      configurationKey: `event_payment_receipt_html_${isStaff ? 'Faculty' : 'Student'}`,
      userId: account.userId,
      userRole: role,
    },
    ({ data = {} }) => fillDocument(textIn(data.designTemplate).trim(), data, receiptRules[role]),
  );
}

/**
 * `admission_number` stands after the spreads, so it replaces one of the same name from them.
 * Unlike the receipt rules, these don't set `writesDates`.
 */
const certificateRules: DocumentRules = {
  fields: {
    ...documentFields,
    ...learnerNames,
    admission_number: 'admissionNumber',
    Organization_Name: 'instituteName',
    Organization_Logo: 'instituteLogo',
    Event_Name: 'Title',
    Event_Date: 'StartDate',
    Academic_Year: 'userAcademicYear',
    Participant_First_Name: 'userFirstName',
    Participant_Last_Name: 'userLastName',
    Participant_Contact_Number: 'userContactno',
    Participant_Email_Address: 'userEmail',
    // Learners have none: there it is left out.
    Participant_Designation: 'userDesignation',
    Default_Group_Name: 'userDefaultGroupName',
    Default_Parent_Group_Name: 'DefaultParentGroupName',
    Father_Name: 'FatherName',
    Default_Department: 'DefaultDepartment',
    Default_Academic_Year: 'DefaultAcademicYear',
  },
  logo: 'instituteLogo',
};

/** How the event's certificates look; "" where it has none. */
export const getCertificateDesign = (account: Account, { uniqueid, instituteId }: Participation) =>
  toLoad(
    makeApiCall[account.kind],
    participantScript,
    'eventGetCertificateDesign',
    {
      iid: instituteId,
      ...(account.kind === 'faculty' && { iidArray: institutesAsked(account, instituteId) }),
      event_id: uniqueid,
      page_index: 1,
      limit: 10,
      searchtitle: '',
      searchrole: roles[account.kind].user,
    },
    ({ data }) => textIn(firstOf(data)?.certificate_design),
  );

/** What the certificate says of the participant; null when the portal knows nothing. */
export const getCertificateValues = (account: Account, part: Participation) =>
  toLoad(
    makeApiCall[account.kind],
    participantScript,
    'eventGetIndividualParticipantDetails',
    participant(account, part, { institueDetails: true }),
    ({ data }): Reply | null => firstOf(data) ?? null,
  );

/**
 * Expects a design that isn't empty and values that aren't null; `EventCertificate` checks both
 * before it calls this.
 */
export const certificateHtml = (design: string, values: Reply) =>
  fillDocument(design, values, certificateRules);
