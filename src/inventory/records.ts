import { commonFunction, plainText, textIn, wordIn } from '@/basics';
import type { Tone } from '@/components';
import type { Id } from '@/storage';

interface Approver {
  approver_id?: Id;
}

/** Somebody at each level of the chain decides. */
export interface ApproverLevel extends Approver {
  approverName?: string;
  approvedStatus?: string;
  /** Who may decide at this level. */
  all?: Approver[] | Record<string, Approver>;
}

/** One asset that somebody asks a store for. */
export interface Indent {
  uniqueId: Id;
  indentNumber?: string;
  assetName?: string;
  assetId?: Id;
  /** "non-consumable", or used up. */
  type?: string;
  UoM?: string;
  requestedQuantity?: Id;
  approvedQuantity?: Id;
  issuedQuantity?: Id;
  returnedQuantity?: Id;
  status?: string;
  raisedOn?: string;
  raisedByUserName?: string;
  raised_by_user_id?: Id;
  /** The store that is asked. In requests the same name as that of the next one stands for it. */
  departmentId?: Id;
  /** The department that gets the things. */
  inventory_department_id?: Id;
  departmentName?: string;
  issuerDepartment?: string;
  approverStatus?: string;
  approvedByJson?: Record<string, ApproverLevel>;
  /** The approvals as JSON: each decision sends them back with what is added to them. */
  approvedBy?: string;
  ApproverDetails?: { approvedQuantity?: Id }[] | Record<string, { approvedQuantity?: Id }>;
  issuerStatus?: string;
  returnStatus?: string;
  requestor_expected_date?: string;
  request_note?: string;
  number_of_days?: Id;
  number_of_hours?: Id;
  requester_department_id?: Id;
  issued_to_type?: string;
}

/** A numbered thing, or an amount of what is used up, that was issued to the requester. */
export interface IssuedItem {
  subAssetId: Id;
  assetId?: Id;
  indentUniqueId?: Id;
  type?: string;
  issuedQuantity?: Id;
  seriesText?: string;
  seriesNumber?: Id;
  assetName?: string;
  receiveStatus?: boolean | string;
}

interface State {
  word: string;
  tone: Tone;
}

const tones: Record<string, Tone> = { Approved: 'green', Rejected: 'red', Decline: 'red' };

/** What the approvers have said of it. */
export const decisionState = ({ status = '' }: Indent): State => ({
  word: commonFunction.toCamelCase(status),
  tone: tones[commonFunction.toCamelCase(status)] ?? 'amber',
});

/** How far the store is with it. */
export function storeState({ issuerStatus, returnStatus }: Indent): State {
  const issued = wordIn(issuerStatus);
  if (returnStatus !== undefined || issued === 'returned')
    return { word: textIn(returnStatus) || 'Returned', tone: 'blue' };
  return issued.includes('issued')
    ? { word: textIn(issuerStatus), tone: 'green' }
    : { word: 'Pending', tone: 'amber' };
}

export const isPending = ({ status }: Indent) => wordIn(status) === 'pending';
export const isLent = ({ type }: { type?: string }) => wordIn(type) === 'non-consumable';
/** Only that is issued and taken back as an amount. */
export const isUsedUp = ({ type }: { type?: string }) => wordIn(type) === 'consumable';

/** The portal also writes 0 where nothing is chosen. */
export const chosenId = (id: Id = ''): Id => (String(id) === '0' ? '' : id);

export const number = (value: unknown) => Number(value) || 0;

export const indentTitle = ({ indentNumber = '', assetName = '' }: Indent) =>
  [indentNumber, plainText(assetName)].filter(Boolean).join(' - ');

/** Whom the things are for: a person, a department, or both. */
export const receiverOf = ({ raisedByUserName, departmentName }: Indent) => {
  const names = [raisedByUserName, departmentName].map(plainText).filter(Boolean);
  return names.length > 0 ? `For ${names.join(', ')}` : '';
};

/** "2 Litre" */
export const quantityText = (quantity: Id = '', unit?: string) =>
  `${quantity} ${commonFunction.toCamelCase(unit)}`.trim();

/** Only what was approved can have been issued. */
export const mayReceive = (indent: Indent) => !isPending(indent) && number(indent.approvedQuantity) > 0;
