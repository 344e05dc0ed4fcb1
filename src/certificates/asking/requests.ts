/*
 * Holds the portal calls for asking: the catalogue, the code and its check, the new request, and a
 * look at the requests already there. The account's kind picks the API for each of them. The
 * codeId that verifyCode needs comes from sending a code. addRequest carries neither code nor
 * codeId, so its caller has to wait until the code is accepted.
 */
import { ask, makeApiCall, type Reply, send, toList, type Watched } from '@/api';
import { decodeToUTF8, encodeToBase64, sameId } from '@/basics';
import type { Account, Id } from '@/storage';
import type { CertificateCatalogueRow, CertificateRequestRow } from '../records';
import { getRequests, listWords, noFilter, pageSize, script } from '../requests';
import { type Answers, detailsOf, filesOf, type RequirementField } from './requirement';

/** What the institute lets learners ask for in the year that they work in. */
export const getCatalogue = (account: Account, title: string) =>
  toList<CertificateCatalogueRow>(
    makeApiCall[account.kind],
    script,
    'certificateListForRequest',
    (page) => ({
      institute_id: account.instituteId,
      page_index: page + 1,
      limit: pageSize,
      certificate_for: 'student',
      user_id: account.userId,
      aca_yr: account.yearId ?? '',
      title,
    }),
    {
      // The reply is an object keyed by id: { "12": row } gives a row with uniqueId "12", unless
      // it brings its own. Empty entries are dropped, and missing data gives no rows. Keys that
      // are whole numbers come out in ascending order, whatever their order in the reply.
      rows: ({ data }) =>
        Object.entries<CertificateCatalogueRow>(data ?? {}).flatMap(([id, row]) =>
          row ? [{ ...row, uniqueId: row.uniqueId ?? id }] : [],
        ),
      // As text, 12 and "12" are the same row.
      keyOf: ({ uniqueId }) => String(uniqueId),
      pageSize,
      words: listWords('Wait loading certificate list'),
    },
  );

/** Has a code sent to the learner's e-mail address. */
export const sendCode = (account: Account) =>
  makeApiCall[account.kind](script, 'generateOtpCertificateRequest', {
    institute_id: account.instituteId,
    userId: account.userId,
    user_role: 'student',
  });

/** `codeId` as the portal gave it with the code. */
export const verifyCode = (account: Account, codeId: string, code: string) =>
  makeApiCall[account.kind](script, 'VerifyCertificateOTP', {
    uniqueId: decodeToUTF8(codeId),
    userEnteredOtp: encodeToBase64(code),
  });

export interface NewRequest {
  certificate: CertificateCatalogueRow;
  /**
   * Must be the fields that the answers were given for, since answers are looked up by label.
   */
  fields: RequirementField[];
  answers: Answers;
  /** The learner's department and semester. */
  streamId?: Id;
  groupId?: Id;
}

export function addRequest(
  account: Account,
  { certificate, fields, answers, streamId, groupId }: NewRequest,
  watched: Watched,
) {
  // A picked file travels twice: for a field "Photo" the details hold only the name, such as
  // "a.jpg", and the file itself goes as an extra part named "Photo". What watched brings is
  // spread last and wins over the same keys above.
  return send({
    account: account.kind,
    path: script,
    action: 'AddCertificateRequest',
    payload: {
      iid: account.instituteId,
      added_by: account.userId,
      certificateRequestDetails: detailsOf(fields, answers),
      user_role: 'student',
      sid: streamId ?? '',
      certificateId: certificate.uniqueId,
      requestType: 'issue',
      groupId,
    },
    extraParts: filesOf(fields, answers).map(({ field, file }) => ({ name: field, value: file })),
    ...watched,
  });
}

/** The newest requests for a certificate, by which one tells whether another has arrived. */
export async function requestsFor(account: Account, { uniqueId }: CertificateCatalogueRow) {
  // Asks for the first page only, without a filter, so older requests beyond it aren't found. It
  // only reads, which is why it may be repeated.
  const { rows, ask: askPage } = getRequests(account, noFilter);
  const reply: Reply = await ask(() => askPage(0, []), { mayRepeat: true });
  // In these rows certificateid points to the catalogue entry, while uniqueid is the request's own
  // id, and the latter is what is returned.
  return rows(reply)
    .filter(({ certificateid }: CertificateRequestRow) => sameId(certificateid, uniqueId))
    .map(({ uniqueid }) => String(uniqueid));
}
