/*
 * Shows learners the certificates their institute offers, takes their requests and lists these
 * with status, payment and, once approved, the printable document. A new request passes the checks
 * on certificate, semester and answers, then spends a confirmed code, and only then enters the
 * shared list at its front. The lists and the counts for the graph read that same list through
 * requestsOf, so they agree on which requests fall between two days. Paying is not a condition for
 * asking; it shows in each record and matters when the office decides.
 */
import { inRupees } from '#portal/features/fees/feeData';
import { failed, type Handlers, ok, own, refused } from '#portal/handlers';
import { fullName } from '#portal/institute/people';
import { byId, listed, pageOf, sameId } from '#portal/lists';
import { day, dayAndTime, escaped, readableDay } from '#portal/text';
import type { World } from '#portal/world';
import { takeConfirmedCode } from './certificateCodes';
import {
  attemptsFor,
  type Certificate,
  type CertificateRequest,
  certificateOf,
  certificateRequestOf,
  certificateRequests,
  certificates as offered,
  paymentStatusOf,
} from './certificateData';

/** The certificate as the office prints it. */
function certificateHtml(world: World, { title, series }: Certificate, request: CertificateRequest) {
  // The learner or the institute may not be found; the document then has empty text in those
  // places instead of failing.
  const learner = byId(world.learners, request.learnerId);
  const institute = world.institute(learner?.instituteId);
  // Names, city and title are escaped because they are placed in markup. The number line joins
  // series and number, so request 808 reads "BON/208".
  return `<html><body style="font:16px/1.7 serif;padding:48px;text-align:center">
<h2>${escaped(institute?.name ?? '')}</h2>
<p>${escaped(institute?.city ?? '')}</p>
<h1 style="margin:40px 0">${escaped(title)}</h1>
<p>This is to certify that <b>${escaped(learner ? fullName(learner) : '')}</b>
(${escaped(learner?.textId ?? '')}) is a student of this institute.</p>
<p style="margin-top:60px;text-align:left">No. ${series}/${request.number}<br>Date: ${readableDay(request.at)}</p>
</body></html>`;
}

/**
 * Flattens a request and its certificate into the record that the list shows, with amounts and
 * counts as text. Request 810 gives the template id "6301", the amount "250.50", one attempt and
 * the payment status 'success'.
 */
function requestRecord(world: World, request: CertificateRequest) {
  const certificate = certificateOf(world, request.certificateId);
  // Without its certificate nothing else can be filled in, but the id is kept so that the request
  // still has its place in the list.
  if (!certificate) return { uniqueid: request.id };
  const attempts = attemptsFor(world, request.id).length;
  return {
    uniqueid: request.id,
    certificateid: certificate.id,
    templateid: `${certificate.id}01`,
    series_Text: `${world.institute(certificate.instituteId)?.shortName}/${certificate.series}/${request.number}`,
    CertificateTitle: certificate.title,
    appliedOn: dayAndTime(request.at),
    status: request.status,
    payment_status: paymentStatusOf(world, request.id),
    amount: inRupees(certificate.fee).toFixed(2),
    displayAfterApproval: String(certificate.kept ?? false),
    transactionCount: String(attempts),
    transactionLogsTitle: 'payment attempts',
    certificate: request.status === 'Approved' ? certificateHtml(world, certificate, request) : '',
  };
}

/**
 * Ignores case and outer spaces, so " bona " finds "Bonafide Certificate". A missing search
 * becomes empty text, which every title contains, and so filters nothing out.
 */
const holds = (text: string, search: unknown) =>
  text.toLowerCase().includes(
    String(search ?? '')
      .trim()
      .toLowerCase(),
  );

/** The learner's requests between two days, each of which may be empty. */
const requestsOf = (world: World, learnerId: string, from: string, to: string) =>
  certificateRequests(world).filter(
    (request) =>
      request.learnerId === learnerId && (!from || day(request.at) >= from) && (!to || day(request.at) <= to),
  );

/** Certificates that learners ask the office for, and their requests. */
export const certificates: Handlers = {
  'api-app/instructor/certificate.php': {
    certificateListForRequest: own('user_id', ({ payload, world }) => {
      const found = offered(world).filter(
        ({ instituteId, title }) => sameId(instituteId, payload.institute_id) && holds(title, payload.title),
      );
      // The requirement travels as JSON text, and as an empty string when the certificate asks for
      // nothing.
      const page = pageOf(found, payload.page_index, payload.limit).map(
        ({ id, title, fee, requirement }) => ({
          uniqueId: id,
          Title: title,
          isPaid: fee > 0 ? 'paid' : 'free',
          amount: inRupees(fee).toFixed(2),
          issueType: 'multiple',
          requirement: requirement ? JSON.stringify(requirement) : '',
        }),
      );
      return ok({ data: listed(page, 'uniqueId').data });
    }),
    GetStudentCertificateRequestList: own('userId', ({ payload, account, world }) => {
      const { application_start_date: from, application_end_date: to, status, title } = payload;
      // Both days count as included, and an empty one leaves that side open. They are compared as
      // text, which works because a day such as "2027-01-31" begins with the year. An empty status
      // lets every status through.
      const found = requestsOf(world, account.id, from, to).filter(
        (request) =>
          (!status || request.status === status) &&
          holds(certificateOf(world, request.certificateId)?.title ?? '', title),
      );
      // Only this page is turned into records, while the count in the answer is that of all
      // requests found.
      const page = pageOf(found, payload.pageIndex, payload.limitPerPage);
      return ok({
        ...listed(
          page.map((request) => requestRecord(world, request)),
          'uniqueid',
        ),
        certificate_count: found.length,
      });
    }),
    getTotalRequestCountForGraph: own('userId', ({ payload, account, world }) => {
      const { application_start_date: from, application_end_date: to } = payload;
      // Starting each status at 0 keeps it in the answer even when no request has it. Without
      // limits on the days, the seeded learner gets 3, 2, 5 and 2.
      const counts: Record<string, number> = {
        Pending: 0,
        'Approval in progress': 0,
        Approved: 0,
        Declined: 0,
      };
      for (const { status } of requestsOf(world, account.id, from, to))
        counts[status] = (counts[status] ?? 0) + 1;
      return ok({ data: counts });
    }),
    AddCertificatePrintHistory: own('printedBy', ({ payload, account, world }) => {
      const request = certificateRequestOf(world, payload.certificate_requestId);
      // Refuses an unknown request and another learner's with the same words.
      if (request?.learnerId !== account.id) return refused('There is no such request.');
      request.prints.push(world.now());
      return ok();
    }),
    AddCertificateRequest: own('added_by', ({ payload, files, account, world }) => {
      const certificate = certificateOf(world, payload.certificateId);
      // An id from another institute is answered like one that doesn't exist, so certificate 91
      // can't be requested from institute 21.
      if (!certificate || certificate.instituteId !== account.instituteId)
        return refused('This certificate does not exist.');
      if (!sameId(byId(world.groups, payload.groupId)?.streamId, payload.sid))
        return refused('There is no such semester in this department.');
      const answers: Record<string, { type: string; value: unknown }> = payload.certificateRequestDetails;
      // Finds the first required field without an answer, in the order of the certificate's form.
      // The labels are the keys on both sides, so they have to match exactly. A 'file' field needs
      // two things: an answer under its label and an upload whose field is that label.
      const missing = Object.entries(certificate.requirement ?? {}).find(([label, kind]) => {
        const answer = answers[label];
        return (
          answer === undefined ||
          answer.value === '' ||
          (kind === 'file' && !files.some(({ field }) => field === label))
        );
      });
      if (missing) return failed(`"${missing[0]}" is missing.`);
      // This has to stay the last check because it spends the code. A request turned down earlier,
      // say for a missing field, leaves the code confirmed, and the learner can send the form
      // again without a new one.
      if (!takeConfirmedCode(world, account.id)) return failed('This request has not been confirmed.');
      const list = certificateRequests(world);
      // Gives one more than the highest value in use: after 812 comes id 813, and after 212 comes
      // number 213. The 0 makes an empty list start at 1, where Math.max without arguments would
      // give minus infinity.
      const next = (of: (request: CertificateRequest) => number) => Math.max(0, ...list.map(of)) + 1;
      // The answers are reduced to their values; the type sent with each one is dropped.
      const request: CertificateRequest = {
        id: String(next(({ id }) => Number(id))),
        certificateId: certificate.id,
        learnerId: account.id,
        number: next(({ number }) => number),
        at: world.now(),
        status: 'Pending',
        answers: Object.fromEntries(Object.entries(answers).map(([label, { value }]) => [label, value])),
        files: files.map(({ field, name, type }) => ({ field, name, type })),
        prints: [],
      };
      // Added in front because the list is kept newest first, and the learner's pages are cut from
      // it in that order.
      list.unshift(request);
      return ok({
        status: 'success',
        certificateRequestUID: request.id,
        message: 'Your certificate request has been submitted.',
      });
    }),
  },
};
