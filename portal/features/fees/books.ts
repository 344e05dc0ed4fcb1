/*
 * Turns a payment record sent by the application into changes of a world's fee data and a receipt.
 * itemsOf matches what the record names with known heads and optional fees, and both problemOf and
 * bookRecord start from its result. Call problemOf first: bookRecord refuses nothing and books
 * what it is given. Booking fills installments, then heads, then the excess, lifts the block if
 * nothing is overdue, and appends the receipt. The same money is thus noted on heads and on
 * installments, and the two have to stay in step.
 */
import type { Payload } from '#portal/handlers';
import { byId, sameId } from '#portal/lists';
import { part, type World } from '#portal/world';
import {
  balanceOf,
  excessAmounts,
  type Facility,
  type FeeHead,
  feeStructures,
  feeTypes,
  fineDue,
  headWiseInstallmentsOf,
  type Installment,
  inPaise,
  installments,
  installmentsOf,
  isOverdue,
  optionalFees,
  receiptSeries,
} from './feeData';

/**
 * The amount is in paise.
 */
interface Line {
  name: string;
  amount: number;
}

/**
 * A receipt keeps names and amounts of its own rather than links to heads, so later payments don't
 * alter it.
 */
export interface Receipt {
  id: string;
  learnerId: string;
  yearId: string;
  seriesId: string;
  /** Never the same twice within a series. */
  number: number;
  at: Date;
  /** "online", "neft", "cheque", ... */
  mode: string;
  /** Of the gateway or the bank. */
  reference: string;
  /** Who collected it; "" when it came online. */
  collector: string;
  lines: Line[];
  /** How much of it came from the excess of earlier payments. */
  fromExcess: number;
}

const total = (lines: Line[]) => lines.reduce((sum, { amount }) => sum + amount, 0);
export const receiptTotal = ({ lines }: Receipt) => total(lines);

/**
 * Ids count on from here by position in the list, so taking a receipt out would make a later id
 * repeat.
 */
const firstReceipt = 9001;

/**
 * The earlier payments add up to what feeData marks as paid: six times 500 for the mess are the
 * 3,000 on that head. Change one side only together with the other.
 */
export const receipts = part<Receipt[]>((world) => {
  const earlier: [
    learnerId: string,
    yearId: string,
    days: number,
    name: string,
    amount: number,
    mode: string,
  ][] = [
    ['4117', '11', -400, 'Tuition Fee', 88_000, 'cheque'],
    ['4117', '12', -88, 'Tuition Fee', 22_000, 'online'],
    ['4117', '12', -87, 'Room Rent', 12_000, 'cheque'],
    ['4117', '12', -86, 'Refundable Deposit', 1_000, 'cash'],
    ['4117', '12', -85, 'Bus Pass', 5_500, 'online'],
    ['4117', '12', -80, 'Sports and Activities', 2_500, 'online'],
    ...[-75, -61, -46, -32, -18, -4].map((days): [string, string, number, string, number, string] => [
      '4117',
      '12',
      days,
      'Mess Charges',
      500,
      'online',
    ]),
    ['4117', '12', -3, 'Tuition Fee', 4_000, 'neft'],
    ['4118', '12', -70, 'Tuition Fee', 61_500.5, 'online'],
    ['7045', '32', -40, 'Tuition Fee', 48_000, 'dd'],
  ];
  // The position gives both id and number: the 15 rows get 9001 to 9015 and 101 to 115, counted
  // across all series.
  return earlier.map(([learnerId, yearId, days, name, amount, mode], at) => ({
    id: String(firstReceipt + at),
    learnerId,
    yearId,
    seriesId: learnerId === '7045' ? '5' : ['Room Rent', 'Mess Charges'].includes(name) ? '4' : '3',
    number: 101 + at,
    at: world.inDays(days, '11:20'),
    mode,
    reference: `PAY${30_417 + at * 13}`,
    collector: mode === 'online' ? '' : 'Prakash Gaikwad',
    lines: [{ name, amount: inPaise(amount) }],
    fromExcess: 0,
  }));
});

/**
 * One more than the highest number in the series; the 100 makes an empty series start at 101.
 * Series 3 ends at 114 in the earlier receipts, so its next is 115. Nothing is reserved: the
 * answer stays the same until a receipt is added.
 */
export const nextReceiptNumber = (world: World, seriesId: unknown) =>
  Math.max(
    100,
    ...receipts(world)
      .filter((receipt) => sameId(receipt.seriesId, seriesId))
      .map(({ number }) => number),
  ) + 1;

/**
 * Something that is paid for, matched with the world's own data; its amount is in paise.
 */
interface Item extends Line {
  /** None for an optional fee. */
  head?: FeeHead;
  facility?: Facility;
  /** Where fees are collected head by head. */
  installment?: Installment;
}

interface NamedHead extends Payload {
  structureId: string;
  installment?: Installment;
}

/** The heads that a record names, in any of the forms in which the application does. */
function namedHeads(world: World, record: Payload): NamedHead[] {
  // Only the values of the list count, not its keys. `structureId` and `installment` come after
  // the spread, so they win over fields of the same name in what was sent.
  const heads = (
    structureId: string,
    list: Record<string, Payload>,
    installment?: Installment,
  ): NamedHead[] => Object.values(list ?? {}).map((head) => ({ ...head, structureId, installment }));
  const semesters = Object.entries<Payload>(record.installmentObj?.undefined ?? {});
  // Two forms are keyed by structure id. The third is keyed by semester and then by installment
  // number, and has the structure in `templateId`. An installment that isn't found stays
  // undefined, and its heads are then booked like those sent without one.
  return [
    ...Object.entries<Payload>(record.feeHeadObj ?? {}).flatMap(([id, { feeheadList }]) =>
      heads(id, feeheadList),
    ),
    ...Object.entries<Payload>(record.feeStructureObj?.undefined ?? {}).flatMap(([id, { headWiseObject }]) =>
      heads(id, headWiseObject),
    ),
    ...semesters.flatMap(([semester, numbers]) =>
      Object.entries<Payload>(numbers).flatMap(([number, { templateId, feeHeads }]) =>
        heads(
          templateId,
          feeHeads,
          installments(world).find(
            (one) =>
              sameId(one.learnerId, record.student_id) &&
              one.semester === semester &&
              sameId(one.number, number),
          ),
        ),
      ),
    ),
  ];
}

/** What a record pays; a head is named by its own id or by its type. */
function itemsOf(world: World, record: Payload): Item[] {
  return namedHeads(world, record).flatMap((sent) => {
    const amount = inPaise(sent.currentPaidAmount);
    const typeId = sent.typeID ?? sent.typeId;
    const isOwn = ({ learnerId }: { learnerId: string }) => sameId(learnerId, record.student_id);
    // The structure has to belong to the record's learner; one of somebody else yields no head.
    const structure = feeStructures(world).find((one) => sameId(one.id, sent.structureId) && isOwn(one));
    // The head's own id decides when it is sent, and the type only without it.
    const head = structure?.heads.find((one) =>
      sent.feeHeadId === undefined ? sameId(one.typeId, typeId) : sameId(one.id, sent.feeHeadId),
    );
    // Optional fees belong to no learner. Several share one structure id, so the type is needed as
    // well.
    const fee = optionalFees(world).find(
      (one) => sameId(one.id, sent.structureId) && sameId(one.typeId, typeId),
    );
    const name = head?.name ?? fee?.name;
    // Drops what matches nothing known and what pays nothing, so later steps see positive amounts
    // only.
    return name && amount > 0
      ? [{ name, amount, head, facility: structure?.facility, installment: sent.installment }]
      : [];
  });
}

/**
 * The first name that is present wins, even with 0; without any of them the result is 0.
 */
const excessUsed = (record: Payload) =>
  inPaise(record.consumedExcessAmount ?? record.amountFromPreviousExcess ?? record.AmountFromPreviousExcess);

/** Why a record can't be taken, before anybody pays for it. */
export function problemOf(world: World, record: Payload): string | undefined {
  const items = itemsOf(world, record);
  // Optional fees have no facility here and pass beside any other.
  if (record.facility && items.some(({ facility }) => facility && facility !== record.facility))
    return 'Some of these fees belong to another facility.';
  // Paying exactly the balance is fine. Optional fees have no head and so no balance to exceed.
  if (items.some(({ head, amount }) => head && amount > balanceOf(head)))
    return 'Some of these fees have been paid already. Please load your fees again.';
  // Only the number 0 is refused. A record without `installment_no` passes, and its fine goes to
  // the first installment that has one due.
  if (inPaise(record.applicableFineAmount) > 0 && record.installment_no === 0)
    return 'A fine belongs to an installment.';
  // A learner without an entry has no excess; using up all of it is allowed.
  if (excessUsed(record) > (excessAmounts(world).get(String(record.student_id)) ?? 0))
    return 'The previous excess amount has been used already. Please load your fees again.';
  return undefined;
}

/** Fills the installment that the record names, then the earliest ones. */
function fillInstallments(world: World, record: Payload, items: Item[], fine: number) {
  // The first item's facility picks the installments. If it has none, as with an optional fee,
  // those of every facility are taken.
  const own = installmentsOf(world, {
    learnerId: record.student_id,
    yearId: record.selectedAcaYr ?? record.acayr,
    facility: items[0]?.facility,
  });
  const isNamed = ({ number }: Installment) => sameId(number, record.installment_no);
  // The others keep the order of the list, which runs from the earliest to the latest within a
  // facility.
  const inTurn = [...own.filter(isNamed), ...own.filter((one) => !isNamed(one))];
  // Deposits and optional fees aren't part of any installment, and heads with an installment of
  // their own are left to fillHeadWiseInstallments.
  let rest = total(items.filter(({ head, installment }) => head?.type === 'fee' && !installment));
  for (const installment of inTurn) {
    // Of 20,000 rupees for learner 4117's installment 3, it takes its 18,000; number 1 is paid and
    // takes 0, and number 2 gets the remaining 2,000.
    const part = Math.min(rest, balanceOf(installment));
    installment.paid += part;
    rest -= part;
  }
  // The whole fine goes to one installment, the first in turn that still has a fine due.
  const late = inTurn.find((installment) => fineDue(installment) > 0);
  if (late) late.finePaid += fine;
}

/**
 * Each installment that is collected head by head brings a fine of its own. A head that is paid without one fills its
 * shares from the earliest installment on.
 */
function fillHeadWiseInstallments(world: World, record: Payload, items: Item[]) {
  let fines = 0;
  const own = headWiseInstallmentsOf(world, {
    learnerId: record.student_id,
    yearId: record.selectedAcaYr ?? record.acayr,
  });
  for (const { head, amount, installment } of items) {
    let rest = amount;
    // A head sent with its installment fills that one alone. For others, full shares take 0 and
    // the rest moves on to the next.
    for (const one of installment ? [installment] : own) {
      const share = one.shares?.find(({ headId }) => headId === head?.id);
      if (!share) continue;
      // Share and installment grow by the same part, so an installment's `paid` stays the sum of
      // its shares.
      const part = Math.min(rest, balanceOf(share));
      share.paid += part;
      one.paid += part;
      rest -= part;
    }
  }
  // The set counts the fine once even if several heads of an installment are paid. An installment
  // whose heads all pay 0 has no item and brings no fine.
  for (const installment of new Set(items.map((item) => item.installment))) {
    const sent = record.installmentObj?.undefined?.[installment?.semester ?? '']?.[installment?.number ?? ''];
    const fine = inPaise(sent?.fineAmount);
    if (installment) installment.finePaid += fine;
    fines += fine;
  }
  return fines;
}

interface How {
  /** "online", "neft", "cheque", ... */
  mode: string;
  /** Of the gateway or the bank. */
  reference?: string;
  collector?: string;
}

/**
 * Books what a record of the application pays: its heads, its fine and the excess that it uses, whatever its
 * `amount` says. To be called once for a record, when it is paid.
 */
export function bookRecord(
  world: World,
  record: Payload,
  { mode, reference = '', collector = '' }: How,
): Receipt {
  // A string, because the excess and the blocked learners are looked up by string ids.
  const learnerId = String(record.student_id);
  const items = itemsOf(world, record);
  const ownFine = inPaise(record.applicableFineAmount);
  fillInstallments(world, record, items, ownFine);
  const fine = ownFine + fillHeadWiseInstallments(world, record, items);

  // What is paid twice isn't lost.
  let surplus = 0;
  for (const { head, amount } of items) {
    if (!head) continue;
    // Has to come before `paid` changes: afterwards the balance would be smaller and money that
    // settled the head would count as surplus too.
    surplus += Math.max(0, amount - balanceOf(head));
    head.paid = Math.min(head.amount, head.paid + amount);
  }
  const excess = excessAmounts(world);
  // The used excess comes off first, down to 0 at the least, and the surplus is added after that,
  // so the lower limit can't swallow it.
  excess.set(learnerId, Math.max(0, (excess.get(learnerId) ?? 0) - excessUsed(record)) + surplus);
  // Needs installments and fines to be filled already. An unpaid fine alone keeps the block, as
  // isOverdue counts it.
  if (!installments(world).some((one) => one.learnerId === learnerId && isOverdue(world, one)))
    world.settings.blockedForFees.delete(learnerId);

  const seriesId = seriesOf(world, record);
  // Id and number are both worked out from the receipts so far, so the new one may be added only
  // afterwards. A fine gets a line of its own, named by fee type 4.
  const receipt: Receipt = {
    id: String(firstReceipt + receipts(world).length),
    learnerId,
    yearId: String(record.selectedAcaYr ?? record.acayr),
    seriesId,
    number: nextReceiptNumber(world, seriesId),
    at: world.now(),
    mode,
    reference,
    collector,
    lines: [
      ...items.map(({ name, amount }) => ({ name, amount })),
      ...(fine > 0 ? [{ name: feeTypes.get('4') ?? '', amount: fine }] : []),
    ],
    fromExcess: excessUsed(record),
  };
  receipts(world).push(receipt);
  return receipt;
}

/**
 * The structure named first in `feeHeadObj` decides; numeric keys come in rising order, so 812
 * goes before 813 and gives the hostel's series 4. Records in the other forms, or with optional
 * fees alone, fall back to the first series of the learner's institute.
 */
function seriesOf(world: World, record: Payload) {
  const [structureId] = Object.keys(record.feeHeadObj ?? {});
  const institute = byId(world.learners, record.student_id)?.instituteId;
  const series = receiptSeries.find(({ instituteId }) => instituteId === institute);
  return byId(feeStructures(world), structureId)?.seriesId ?? series?.id ?? '';
}
