/*
 * Holds the certificates on offer, the requests for them and the attempts to pay, and derives from
 * these what a request costs and whether it is paid. The three lists refer to one another by id: a
 * payment names its request, the request names its certificate, and the certificate carries the
 * fee. Payment status is never stored but worked out from the attempts at each call, so a new
 * successful attempt shows at once. The office's decision depends on it, which is why an unpaid
 * request can't move on.
 */
import { inPaise } from '#portal/features/fees/feeData';
import type { UploadedFile } from '#portal/handlers';
import { takenFor } from '#portal/institute/gateways';
import { byId } from '#portal/lists';
import { part, type World } from '#portal/world';

/** A kind of certificate that learners can ask for. */
export interface Certificate {
  id: string;
  instituteId: string;
  title: string;
  /** Stands before the numbers of its requests. */
  series: string;
  /** In whole paise; 0 for a free one. */
  fee: number;
  /** What the office wants to know: the fields of the form by their labels. */
  requirement?: Record<string, unknown>;
  /** Learners fetch it at the office. */
  kept?: true;
}

/**
 * The first two are still open and can be decided; decideCertificates leaves the last two as they
 * are.
 */
export type RequestStatus = 'Pending' | 'Approval in progress' | 'Approved' | 'Declined';

export interface CertificateRequest {
  id: string;
  certificateId: string;
  learnerId: string;
  /**
   * Counted apart from the id and printed after the series, so request 808 bears the number 208.
   */
  number: number;
  at: Date;
  status: RequestStatus;
  /** As the learner filled in the form. */
  answers: Record<string, unknown>;
  /**
   * The content of an upload is not part of the request, just the form field it answers, its name
   * and its type.
   */
  files: Pick<UploadedFile, 'field' | 'name' | 'type'>[];
  /**
   * One entry for each print that the learner reports; empty for a new request.
   */
  prints: Date[];
}

/** One attempt to pay the fee of a request through a gateway. */
export interface CertificatePayment {
  id: string;
  orderId: string;
  requestId: string;
  learnerId: string;
  company: string;
  /** In whole paise. */
  amount: number;
  status: 'pending' | 'success' | 'failed';
  /** The gateway's reference of the payment. */
  reference: string;
  at: Date;
}

/**
 * Options are numbered from "1" in the order given, so 'Bank loan' gets "1" and 'Visa' gets "4".
 * Putting a name in between shifts the ids after it.
 */
const pickList = (...names: string[]) => ({
  requirementType: 'pickList',
  optionData: names.map((name, at) => ({ id: String(at + 1), name })),
});

export const certificates = part((): Certificate[] => {
  // Fees are written in rupees here and stored in paise, so 250.5 becomes 25050. The extras are
  // spread last and therefore win over the defaults, which is how certificate 91 gets institute 34
  // instead of 21.
  const certificate = (
    id: string,
    title: string,
    series: string,
    rupees: number,
    more: Partial<Certificate> = {},
  ): Certificate => ({ id, instituteId: '21', title, series, fee: inPaise(rupees), ...more });
  return [
    certificate('61', 'Bonafide Certificate', 'BON', 0, {
      requirement: {
        Purpose: pickList('Bank loan', 'Passport', 'Railway concession', 'Visa'),
        'Addressed to': 'text',
        'Needed by': 'date',
      },
    }),
    certificate('62', 'Character Certificate', 'CHR', 0),
    certificate('63', 'Transcript', 'TRN', 250.5, {
      requirement: {
        'Number of copies': 'Number',
        'Reason for the request': 'textarea',
        'Marksheet of the last semester': 'file',
        'Proof of identity': 'file',
      },
    }),
    certificate('64', 'Fee Structure Certificate for an Education Loan', 'FSC', 150, {
      requirement: {
        'Name of the bank': 'text',
        'Expected fees': {
          requirementType: 'feesStructure',
          requirementFilledBy: 'student',
          optionData: [
            ['Fee', 'Amount', 'Year'],
            ['Tuition fee', '120000', ''],
            ['Hostel fee', '', ''],
          ],
        },
        'Fees by the office': {
          requirementType: 'feesStructure',
          requirementFilledBy: 'faculty',
          optionData: [
            ['Fee', 'Approved amount'],
            ['Tuition fee', ''],
          ],
        },
      },
    }),
    certificate('65', 'Migration Certificate', 'MIG', 500, { kept: true }),
    certificate('66', 'Railway Concession', 'RLY', 0, {
      kept: true,
      requirement: { 'From station': 'text', 'To station': 'text' },
    }),
    certificate('67', 'Leaving Certificate', 'LVG', 100),
    certificate('68', 'Certificate of Rank', 'RNK', 0),
    certificate('69', 'Internship Letter', 'INT', 0, { requirement: { Company: 'text' } }),
    certificate('70', 'Medium of Instruction Certificate', 'MOI', 19.99),
    certificate('71', 'No Objection Certificate', 'NOC', 0),
    certificate('72', 'Backlog Certificate', 'BKL', 75),
    certificate('91', 'Bonafide Certificate', 'BON', 0, { instituteId: '34' }),
  ];
});

/**
 * Takes an id as it was sent; callers have to expect undefined for an unknown one.
 */
export const certificateOf = (world: World, id: unknown) => byId(certificates(world), id);

/** Those of the learner Asha, in every state. */
const asked: [certificateId: string, status: RequestStatus, days: number][] = [
  ['70', 'Pending', -1],
  ['61', 'Pending', -2],
  ['63', 'Approval in progress', -4],
  ['68', 'Approval in progress', -6],
  ['61', 'Approved', -12],
  ['72', 'Pending', -15],
  ['66', 'Approved', -20],
  ['64', 'Approved', -31],
  ['69', 'Declined', -40],
  ['67', 'Declined', -44],
  ['62', 'Approved', -75],
  ['61', 'Approved', -160],
];

/** The newest first. */
export const certificateRequests = part((world): CertificateRequest[] =>
  asked.map(([certificateId, status, days], at) => ({
    id: String(812 - at),
    certificateId,
    learnerId: '4117',
    number: 212 - at,
    at: world.inDays(days, '15:20'),
    status,
    answers: {},
    files: [],
    prints: [],
  })),
);

export const certificateRequestOf = (world: World, id: unknown) => byId(certificateRequests(world), id);

/** Attempts from before: 810, 805 and 803 are paid, the second one at the second attempt; 807 isn't. */
export const certificatePayments = part((world): CertificatePayment[] =>
  (
    [
      ['803', 'success', -44],
      ['805', 'failed', -31],
      ['805', 'success', -31],
      ['807', 'failed', -15],
      ['810', 'success', -4],
    ] as const
  ).map(([requestId, status, days], at) => ({
    id: String(9101 + at),
    orderId: `ORVC${9101 + at}`,
    requestId,
    learnerId: '4117',
    company: at % 2 ? 'Easebuzz' : 'RazorPay',
    amount: feeOf(world, requestId),
    status,
    reference: status === 'success' ? `pay_c${9101 + at}` : '',
    at: world.inDays(days, `15:${25 + at}`),
  })),
);

/** In whole paise. */
export const feeOf = (world: World, requestId: unknown) =>
  certificateOf(world, certificateRequestOf(world, requestId)?.certificateId)?.fee ?? 0;

/**
 * Oldest first, since new attempts are appended. For 805 this gives the failed attempt and then
 * the successful one.
 */
export const attemptsFor = (world: World, requestId: string) =>
  certificatePayments(world).filter((payment) => payment.requestId === requestId);

export const bookedCertificateFees = (world: World) => takenFor(world, certificatePayments(world));

/**
 * Derives the state from the fee and the attempts. Request 805 is 'success' because one of its two
 * attempts succeeded, 807 is 'pending' because its only one failed, and 811 is 'free' because
 * certificate 61 costs nothing.
 */
export function paymentStatusOf(world: World, requestId: string): 'free' | 'pending' | 'success' {
  // This also catches a request or certificate that isn't found, as feeOf falls back to 0 for
  // those.
  if (feeOf(world, requestId) === 0) return 'free';
  // One success is enough, wherever it stands among the attempts, so a failure recorded later
  // doesn't undo it.
  return attemptsFor(world, requestId).some(({ status }) => status === 'success') ? 'success' : 'pending';
}

/** The office approves, or declines, every request that waits; one that isn't paid waits on. */
export function decideCertificates(world: World, approved = true) {
  // Free requests pass as well as paid ones. On the seeded data 811, 810 and 809 are decided,
  // while 812 and 807 cost something, have no successful attempt and stay 'Pending'.
  for (const request of certificateRequests(world))
    if (
      ['Pending', 'Approval in progress'].includes(request.status) &&
      paymentStatusOf(world, request.id) !== 'pending'
    )
      request.status = approved ? 'Approved' : 'Declined';
}
