import { addUp, listIn, type Paise, readIfGiven, readRupees, textIn, toPaise } from '@/basics';
import type { Id } from '@/storage';
import { colorAt } from '../colors';

/** An account of the institute at a payment gateway. */
export interface PaymentGatewayAccount {
  paymentGatewayCompany: string;
  accountName?: string;
}

/** A fee head as it is being paid. */
export interface PayableFeeHead {
  feeHeadId: Id;
  feeHeadName: string;
  type: string;
  typeID: Id;
  /** The institute's bank account that receives it. */
  bankId?: Id | null;
  /** By the id of the account. */
  gatewayDetails: Record<string, PaymentGatewayAccount>;
  amount: Paise;
  /** What can be paid of it: never more than its structure still asks. */
  balance: Paise;
  /** Whether its balance could be read; what couldn't isn't paid, though nothing can be paid of it. */
  known: boolean;
  currentPaidAmount: Paise;
}

/** A fee structure as it is being paid. */
export interface PayableTemplate {
  templateId: string;
  templateName: string;
  streamId: Id;
  groupId: Id;
  receiptSeriesId?: Id;
  /** "yes", "" (it must be paid in full), or neither. */
  isFeeAmountEditable?: string;
  templateTotalAmount: Paise;
  templateBalance: Paise;
  known: boolean;
  feeheadList: PayableFeeHead[];
}

/** The heads that one bank account receives: they are paid together. */
export interface BankPaymentGroup {
  /** "" for heads that no bank account receives. */
  bankId: string;
  templates: PayableTemplate[];
  totalAmount: Paise;
}

// biome-ignore lint/suspicious/noExplicitAny: records of the portal
type Sent = Record<string, any>;

/** What is left of an amount; nothing when it can't be read. */
function leftOf(total: unknown, paid: unknown): Paise | undefined {
  const whole = readRupees(total);
  const part = readIfGiven(paid);
  return whole === undefined || part === undefined ? undefined : Math.max(0, whole - part);
}

function payableHead(head: Sent): PayableFeeHead {
  const left = leftOf(head.headAmount, head.amountPaid);
  const balance = left ?? 0;
  return {
    feeHeadId: head.AssignedFeeUniqueID,
    feeHeadName: textIn(head.feeHeadName),
    type: textIn(head.type),
    typeID: head.typeId,
    bankId: head.bankId,
    gatewayDetails: head.gatewayDetails || {},
    amount: toPaise(head.headAmount),
    balance,
    known: left !== undefined,
    currentPaidAmount: balance,
  };
}

const balances = (heads: readonly PayableFeeHead[]) => addUp(heads.map(({ balance }) => balance));

/** After a concession one head may be overpaid: the others then owe that much less. */
function atMost(most: Paise, heads: PayableFeeHead[]): PayableFeeHead[] {
  let rest = most;
  return heads.map((head) => {
    const balance = Math.min(head.balance, rest);
    rest -= balance;
    return { ...head, balance, currentPaidAmount: balance };
  });
}

function payableTemplate(templateId: string, structure: Sent): PayableTemplate {
  const heads = listIn<Sent>(structure.feeHeadList).map(payableHead);
  const left = leftOf(structure.templateTotalAmount, structure.templateTotalPaidAmount);
  const templateBalance = left ?? balances(heads);
  return {
    templateId,
    templateName: textIn(structure.templateName),
    streamId: structure.streamId,
    groupId: structure.groupId,
    receiptSeriesId: structure.receiptSeriesId,
    isFeeAmountEditable: structure.isFeeAmountEditable,
    templateTotalAmount: toPaise(structure.templateTotalAmount),
    templateBalance,
    known: left !== undefined,
    feeheadList: atMost(templateBalance, heads),
  };
}

/** The year's fee structures, by id as the portal sends them, with every head to be paid in full. */
export const createFeeHeadObject = (assignedFees: Record<string, Sent> = {}): PayableTemplate[] =>
  Object.entries(assignedFees).map(([templateId, structure]) => payableTemplate(templateId, structure));

export const payableHeads = (templates: readonly PayableTemplate[]) =>
  templates.flatMap(({ feeheadList }) => feeheadList);

/** What the heads together pay now. */
export const payableNow = (templates: readonly PayableTemplate[]) =>
  addUp(payableHeads(templates).map(({ currentPaidAmount }) => currentPaidAmount));

/** The same structures without the heads that don't pass, and without those left empty. */
export const withHeads = (templates: readonly PayableTemplate[], passes: (head: PayableFeeHead) => boolean) =>
  templates
    .map((template) => ({ ...template, feeheadList: template.feeheadList.filter(passes) }))
    .filter(({ feeheadList }) => feeheadList.length > 0);

/** Fills one head after another up to its balance; structures that may be changed can come last. */
export function distributeAmountPerFeeHead(
  templates: readonly PayableTemplate[],
  total: Paise,
  editableLast = false,
): PayableTemplate[] {
  const isLast = ({ isFeeAmountEditable }: PayableTemplate) => editableLast && isFeeAmountEditable === 'yes';
  const inOrder = [...templates.filter((one) => !isLast(one)), ...templates.filter(isLast)];
  const amounts = new Map<Id, Paise>();
  let rest = total;
  for (const { feeHeadId, balance } of payableHeads(inOrder)) {
    const amount = Math.min(balance, rest);
    amounts.set(feeHeadId, amount);
    rest -= amount;
  }
  return changeHeads(templates, ({ feeHeadId }) => amounts.get(feeHeadId) ?? 0);
}

export const changeHeads = (
  templates: readonly PayableTemplate[],
  amount: (head: PayableFeeHead) => Paise,
): PayableTemplate[] =>
  templates.map((template) => ({
    ...template,
    feeheadList: template.feeheadList.map((head) => ({ ...head, currentPaidAmount: amount(head) })),
  }));

export const bankOf = ({ bankId }: PayableFeeHead) => (Number(bankId) > 0 ? String(bankId) : '');

/** The groups in the order of their bank accounts; heads without one come last. */
export function gatewayWiseHeadObject(templates: readonly PayableTemplate[]): BankPaymentGroup[] {
  const banks = new Set(payableHeads(templates).map(bankOf));
  return [...banks]
    .sort(
      (one, other) => (Number(one) || Number.POSITIVE_INFINITY) - (Number(other) || Number.POSITIVE_INFINITY),
    )
    .map((bankId) => {
      const own = withHeads(templates, (head) => bankOf(head) === bankId);
      return { bankId, templates: own, totalAmount: payableNow(own) };
    });
}

/** The groups that pay something now. */
export const payableGroups = (templates: readonly PayableTemplate[]) =>
  gatewayWiseHeadObject(templates).filter(({ totalAmount }) => totalAmount > 0);

/** A colour for each bank account, by its id. */
export const bankColors = (templates: readonly PayableTemplate[]): Record<string, string> =>
  Object.fromEntries(gatewayWiseHeadObject(templates).map(({ bankId }, at) => [bankId, colorAt(at)]));

/** The gateway accounts through which every one of the heads can be paid. */
export function commonAccounts<Account>(heads: readonly { gatewayDetails?: Record<string, Account> }[]) {
  const [first, ...others] = heads.map(({ gatewayDetails = {} }) => gatewayDetails);
  const everywhere = Object.entries(first ?? {}).filter(([id]) => others.every((accounts) => id in accounts));
  return Object.fromEntries(everywhere);
}
