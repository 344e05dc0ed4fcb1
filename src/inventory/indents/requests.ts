/*
 * Builds the portal calls that list, decide, raise, change, withdraw and receive indents, and
 * shapes the replies for the screens. What reads goes through toList or toLoad, whose results the
 * hooks take; what writes returns the call itself. The account's kind picks the caller wherever
 * learners and staff share a function, while approvals and stock go through the faculty one.
 * Raising and updating both start from a Wish and send its shared part through common.
 */
import { makeApiCall, orderedEntries, orderedRecords, type Reply, toList, toLoad } from '@/api';
import { listIn } from '@/basics';
import type { Option } from '@/components';
import type { Account, Id } from '@/storage';
import type { AssetRow } from '../assets/AssetRows';
import type { Indent, IssuedItem } from '../records';
import { type Institutes, inventoryScript, requesterOf } from '../roles';
import { listWords } from '../words';

export const detailsScript = 'api-app/inventory/inventoryDetails.php';

/** What shows indents, or the stock that they change. */
export const indentChanges = [
  'inventory_getMyIndentList',
  'inventory_getIndentApprovalList',
  'inventory_getRaisedIndentList',
  'inventory_getIssuedAssetList',
  'inventory_getIssuedSubAssetHistory',
  'inventory_asset_catalogue_balance',
  'inventoryGetAssignedStoreAvailableAssetListForSelectedDepartment',
];

/**
 * Sent to the portal as it stands, so these words are part of the request and not just names for
 * the filter.
 */
export type Activity = 'active' | 'inactive';

/**
 * What the indent lists share. The field with the total is a parameter because the replies spell
 * it differently: "total" for one's own, "Total" for those to approve.
 */
export const indentRows = (total: string, shown: (indent: Indent) => boolean) => ({
  rows: (reply: Reply) => orderedRecords<Indent>(reply),
  keyOf: ({ uniqueId }: Indent) => String(uniqueId),
  shown,
  total: (reply: Reply) => Number(reply[total]),
  pageSize: 10,
  refusedIfEmpty: true,
  words: listWords,
});

/**
 * Page 0 starts at offset 0 and page 2 at 20. The factor, the limit and the pageSize above belong
 * together: changing one alone would repeat or skip rows. Rows without a uniqueId are not shown,
 * as selecting and opening rely on it.
 */
export const getOwnIndents = ({ kind, userId }: Account, iidArray: Institutes, status: Activity) =>
  toList<Indent>(
    makeApiCall[kind],
    inventoryScript,
    'inventory_getMyIndentList',
    (page) => ({ iidArray, faculty_id: userId, offset: page * 10, limit: 10, status }),
    indentRows('total', ({ uniqueId }) => !!uniqueId),
  );

/** Those that the user has to decide about, or has decided. Here the keys alone are sure to name them. */
export const getIndentsToApprove = ({ userId }: Account, iidArray: Institutes, status: Activity) =>
  toList<Indent>(
    makeApiCall.faculty,
    inventoryScript,
    'inventory_getIndentApprovalList',
    (page) => ({ iidArray, faculty_id: userId, offset: page * 10, limit: 10, status }),
    {
      ...indentRows('Total', ({ assetName }) => !!assetName),
      // The key is spread in last, so it replaces a uniqueId that the entry itself may carry.
      rows: (reply) => orderedEntries<Indent>(reply).map(([uniqueId, indent]) => ({ ...indent, uniqueId })),
    },
  );

/**
 * Asks how much of the indent's asset its department has left. The answer may be an object with
 * availableQuantity or the bare value; null counts as an object for typeof, hence the ?. that
 * turns it into undefined.
 */
export const getStock = ({ assetId, departmentId }: Indent, iidArray: Institutes) =>
  toLoad(
    makeApiCall.faculty,
    'api/inventory/inventory.php',
    'inventory_asset_catalogue_balance',
    { asset_catatlogue_id: assetId ?? '', iidArray, department_id: departmentId ?? '' },
    ({ data }): Id | undefined =>
      typeof data === 'object' ? data?.availableQuantity : (data as Id | undefined),
  );

/** How the portal wants decisions named. */
export const decisions = { approve: 'Approve', decline: 'Decline' } as const;

export interface Decision {
  /**
   * The key, not the portal's word: decideIndent looks it up, so approve goes out as "Approve".
   */
  decision: keyof typeof decisions;
  /**
   * Text as typed, sent with an approval only; a decline sends "" whatever stands here.
   */
  quantity: string;
  comment: string;
}

/** `approvedBy` is what the others have said by now: it goes back with this decision. */
export const decideIndent = (
  { userId }: Account,
  iidArray: Institutes,
  { uniqueId, approvedBy }: Indent,
  { decision, quantity, comment }: Decision,
) =>
  makeApiCall.faculty(inventoryScript, 'inventory_approveIndent', {
    iidArray,
    employeeDetails: { [uniqueId]: approvedBy ?? '' },
    approver_id: userId,
    approved_quantity: decision === 'approve' ? quantity : '',
    approver_comment: comment,
    action: decisions[decision],
  });

/**
 * All ids go in one call, and the portal may take some and leave others; withdrawalText reads both
 * groups from the reply.
 */
export const withdrawIndents = ({ kind, instituteId, userId }: Account, ids: Id[]) =>
  makeApiCall[kind](inventoryScript, 'inventory_deleteRaisedIndent', {
    institute_id: instituteId,
    unique_ids: ids,
    facultyId: userId,
  });

/**
 * Null entries and those without a subAssetId are dropped, since receiving names an item by that
 * id. In flatMap an empty array adds nothing, while an item is kept as it is.
 */
export const getIssuedItems = (
  { kind, instituteId, userId }: Account,
  iidArray: Institutes,
  indentIds: Id[],
) =>
  toLoad(
    makeApiCall[kind],
    detailsScript,
    'inventory_getIssuedAssetList',
    { institute_id: instituteId, iidArray, indentIds, facultyId: userId },
    ({ data }) =>
      listIn<IssuedItem | null>(data).flatMap((item) => (item?.subAssetId === undefined ? [] : item)),
    { words: listWords },
  );

/**
 * The items go out twice in the same order, as bare ids and as objects. Each object names its own
 * indent, because indentIds may hold several.
 */
export const receiveItems = ({ kind, instituteId, userId }: Account, indentIds: Id[], items: IssuedItem[]) =>
  makeApiCall[kind](detailsScript, 'inventory_updateReceivedAssetList', {
    institute_id: instituteId,
    facultyId: userId,
    asset_ids: items.map(({ subAssetId }) => subAssetId),
    indentIds,
    assetObjArray: items.map(({ assetId, indentUniqueId, type, subAssetId, issuedQuantity }) => ({
      assetId,
      indentId: indentUniqueId,
      type,
      subAssetId,
      issuedQuantity,
    })),
  });

/** What a request for assets says, beside them. */
export interface Wish {
  /** The department whose store is asked; none asks the central one. */
  store: Id;
  /**
   * Raising sends them all; updating takes the first one only.
   */
  rows: AssetRow[];
  /** "YYYY-MM-DD" */
  date: string;
  /** "" where the portal hasn't told. */
  issueTo: 'Department' | 'User' | '';
  /**
   * Ignored when issueTo is User, even if it is still filled.
   */
  department: Option<Id> | null;
  /**
   * Read by raiserOf alone, and only when a keeper asks for a user.
   */
  person: Option<Id> | null;
  days: string;
  hours: string;
  note: string;
}

/**
 * Switching from Department to User leaves the department in the form, so it is blanked here and
 * doesn't go out with a request for a person. The type is sent in lower case: User becomes "user".
 */
const common = (account: Account, wish: Wish) => {
  const { role, yearId } = requesterOf(account);
  return {
    aca_yr: yearId,
    raised_by_user_role: role,
    requestor_expected_date: wish.date,
    request_note: wish.note,
    number_of_days: wish.days,
    number_of_hours: wish.hours,
    requester_department_id: wish.issueTo === 'User' ? '' : (wish.department?.value ?? ''),
    issued_to_type: wish.issueTo.toLowerCase(),
  };
};

/** A keeper may ask in the name of a colleague. */
export const raiserOf = ({ userId }: Account, { issueTo, person }: Wish, forOthers: boolean): Id =>
  forOthers && issueTo === 'User' && person ? person.value : userId;

/**
 * The rows become one object keyed by assetId, such as { 901: { quantity: 12, location: 0 } }, so
 * an asset may stand in one row only; a later one would replace it. A store that isn't above 0
 * goes out as "". When a keeper asks for a user, added_by keeps who really asked, beside the
 * person it is raised for.
 */
export function raiseIndents(account: Account, iidArray: Institutes, wish: Wish, forOthers: boolean) {
  const { kind, instituteId, userId } = account;
  return makeApiCall[kind](inventoryScript, 'inventory_raiseIndent', {
    ...common(account, wish),
    institute_id: instituteId,
    iidArray,
    asset_id: Object.fromEntries(
      wish.rows.map(({ assetId, quantity }) => [assetId, { quantity, location: 0 }]),
    ),
    raised_by_user_id: raiserOf(account, wish, forOthers),
    inventory_department_id: Number(wish.store) > 0 ? wish.store : '',
    ...(forOthers && wish.issueTo === 'User' && { added_by: userId }),
  });
}

export function updateIndent(account: Account, iidArray: Institutes, id: Id, wish: Wish) {
  const { kind, instituteId, userId } = account;
  // An indent is about one asset, so the first row is all that counts. Below, institutes { 0:
  // "21", 1: "34" } are sent as "21,34"; with none the joined text is empty and the account's own
  // institute steps in.
  const [row] = wish.rows;
  return makeApiCall[kind](inventoryScript, 'inventory_updateRaisedIndent', {
    ...common(account, wish),
    unique_id: id,
    institute_id: Object.values(iidArray).join(',') || instituteId,
    asset_id: row?.assetId,
    raised_by_user_id: userId,
    inventory_department_id: wish.store,
    requested_quantity: row?.quantity,
  });
}
