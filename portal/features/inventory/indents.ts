/*
 * Carries an indent, a request for one asset from one store, from being raised through approval
 * and issue to its return. Raising gives it levels of approvers, decide records their answers, and
 * statusOf derives from both whether it is pending, approved or rejected. The keeper of the store
 * may then issue, which takes stock through move and adds to the indent's issues, and takeBack
 * later books returns against those same issues. The handlers check everything first and change
 * the book last, so a refused request leaves it as it was. Indents, items and movements are the
 * shared ones of storeBook.
 */
import {
  type Asked,
  failed,
  type Handler,
  type Handlers,
  ok,
  only,
  own,
  type Reply,
  refused,
} from '#portal/handlers';
import type { Faculty } from '#portal/institute/people';
import { byId, listed, sameId } from '#portal/lists';
import type { World } from '#portal/world';
import {
  approvedQuantity,
  available,
  type Indent,
  type Item,
  indentRecord,
  issued,
  move,
  statusOf,
  storeBook,
  type Wish,
} from './storeData';

const details = 'api-app/inventory/inventoryDetails.php';

/**
 * Sorts a copy by time in milliseconds, so the stored list keeps its order.
 */
const newestFirst = (indents: Indent[]) =>
  indents.toSorted((one, other) => Number(other.raisedOn) - Number(one.raisedOn));

/** A page of a list; the total has another name in each. */
const page = (world: World, found: Indent[], { offset, limit }: Asked['payload'], total: string) =>
  ok({
    ...listed(
      newestFirst(found)
        .slice(Number(offset), Number(offset) + Number(limit))
        .map((indent) => indentRecord(world, indent)),
      'uniqueId',
    ),
    [total]: found.length,
  });

/**
 * Takes one id or a list of them. Unknown ids drop out, so the result can be shorter than what was
 * asked for, or empty.
 */
const named = (world: World, ids: unknown): Indent[] =>
  [ids].flat().flatMap((id) => byId(storeBook(world).indents, id) ?? []);

/**
 * Only 'inactive' asks for the withdrawn ones; a missing or different status gives the active
 * ones.
 */
const isActive = ({ active }: Indent, status: unknown) => active === (status !== 'inactive');

/**
 * Picks the fields of Wish one by one, so that nothing else in the payload, such as an id or
 * decisions, gets into an indent when this is spread or assigned.
 */
const wishIn = (payload: Asked['payload']): Wish => ({
  requestor_expected_date: String(payload.requestor_expected_date),
  request_note: String(payload.request_note),
  number_of_days: String(payload.number_of_days),
  number_of_hours: String(payload.number_of_hours),
  requester_department_id: String(payload.requester_department_id),
  issued_to_type: String(payload.issued_to_type),
});

/** Learners ask their mentor; staff the head of the department, who asks the store's keeper. */
const levelsFor = (world: World, id: string) =>
  byId(world.learners, id) ? [['311']] : id === '312' ? [['311'], ['340']] : [['312']];

function raise({ payload, account, world }: Asked): Reply {
  const { indents, stores } = storeBook(world);
  const storeId = String(payload.inventory_department_id || '801');
  const wanted = Object.entries<{ quantity: string }>(payload.asset_id);
  if (!byId(stores, storeId) || wanted.length === 0) return refused('Nothing was asked for.');
  // Each asset becomes an indent of its own, so that it can be decided, issued and returned
  // separately. The list grows with every push, which gives each a new id: with six indents there,
  // two assets get '7106' and '7107'. Without levels an indent counts as approved at once, and
  // issue then knows no upper limit.
  for (const [assetId, { quantity }] of wanted)
    indents.push({
      ...wishIn(payload),
      id: String(7100 + indents.length),
      raisedById: String(payload.raised_by_user_id),
      storeId,
      assetId,
      requested: Number(quantity),
      raisedOn: world.now(),
      active: true,
      // What a keeper asks for on behalf of others needs nobody's word.
      levels: storeId === '801' && account.id === '340' ? [] : levelsFor(world, account.id),
      decisions: {},
      issues: [],
    });
  return ok({ status: 'success', message: 'Indent raised successfully.' });
}

function update({ payload, account, world }: Asked): Reply {
  const [indent] = named(world, payload.unique_id);
  // An id that names no indent is refused here as well, because undefined is not the account's id.
  if (indent?.raisedById !== account.id) return refused('This indent is not yours.');
  if (statusOf(indent) !== 'Pending') return refused('This indent has been decided already.');
  // Replaces the wish, the store, the asset and the amount. The id, the raiser and the day it was
  // raised stay, so it keeps its place in the lists.
  Object.assign(indent, wishIn(payload), {
    storeId: String(payload.inventory_department_id),
    assetId: String(payload.asset_id),
    requested: Number(payload.requested_quantity),
  });
  return ok({ status: 'success', message: 'Indent updated successfully.' });
}

function withdraw({ payload, account, world }: Asked): Reply {
  // Indents raised by somebody else are left out before the split, so they appear in neither of
  // the two lists of the answer.
  const mine = named(world, payload.unique_ids).filter(({ raisedById }) => raisedById === account.id);
  const open = mine.filter((indent) => statusOf(indent) === 'Pending');
  // Withdrawing leaves the status at 'Pending'. It is the active flag that moves the indent to the
  // inactive list and makes decide turn it down.
  for (const indent of open) indent.active = false;
  return ok({
    CanceledIndentIds: open.map(({ id }) => id),
    notCanceledIndentIds: mine.filter((indent) => !open.includes(indent)).map(({ id }) => id),
  });
}

/** The approvals as the approver saw them come back with the decision and are what counts from then on. */
function decide({ payload, account, world }: Asked<Faculty>): Reply {
  // The payload maps an indent's id to a JSON text of its decisions. Just the first pair is used,
  // and the empty array covers a payload without any.
  const [id, seen] = Object.entries<string>(payload.employeeDetails)[0] ?? [];
  const [indent] = named(world, id);
  // One refusal is enough to make the status 'Rejected', so the approvers who haven't answered yet
  // are stopped here.
  if (!indent?.active || statusOf(indent) !== 'Pending')
    return failed('This indent has been decided already.');
  // Being named at any level is enough, and the levels need not answer in order. On indent 7003
  // user 340 may decide before 311 does.
  if (!indent.levels.some((ids) => ids.includes(account.id)))
    return failed('You do not decide on this indent.');
  if (indent.decisions[account.id]) return failed('You have decided already.');
  const approvedStatus = payload.action === 'Approve' ? 'Approved' : 'Declined';
  indent.decisions = {
    ...JSON.parse(seen || '{}'),
    [account.id]: {
      approver_id: account.id,
      approvedStatus,
      approvedQuantity: String(payload.approved_quantity),
      comment: String(payload.approver_comment),
    },
  };
  return ok({ status: 'success', message: `Indent ${approvedStatus.toLowerCase()} successfully.` });
}

/**
 * The ids of the stores a user hands things out from. For 311 that is '803', for 340 it is '801',
 * '802' and '851'.
 */
const keeps = (world: World, userId: string) =>
  storeBook(world)
    .stores.filter(({ keeperIds }) => keeperIds.includes(userId))
    .map(({ id }) => id);

/** An indent on one of the keeper's stores. */
const ofKeeper = (answer: (asked: Asked<Faculty>, indent: Indent) => Reply): Handler =>
  only('faculty', (asked) => {
    // The requests name the indent in one of two fields, and if several ids are sent the first one
    // that exists counts.
    const [indent] = named(asked.world, asked.payload.indent_uids ?? asked.payload.indent_id);
    return indent && keeps(asked.world, asked.account.id).includes(indent.storeId)
      ? answer(asked, indent)
      : refused('This indent is not on one of your stores.');
  });

/**
 * Hands out stock for an indent. All checks come before the loop, because move changes the stock
 * at once and nothing here would undo it.
 */
const issue = ofKeeper(({ payload, world }, indent) => {
  const { items, assets } = storeBook(world);
  const isUsedUp = byId(assets, indent.assetId)?.type === 'consumable';
  const wanted = Number(payload.issued_quantity);
  // Ids that name no item are dropped. For lent things the list is then shorter than the wanted
  // number, and the count below refuses it.
  const chosen: Item[] = payload.sub_asset_ids.flatMap((id: string) => byId(items, id) ?? []);
  const most = approvedQuantity(indent);
  // Written as a negation so that a quantity that isn't a number, which compares as false, is
  // refused together with zero and less.
  if (!(wanted > 0) || chosen.length === 0) return refused('Nothing was chosen.');
  // The date of return is asked for lent things only, since what is used up need not come back.
  if (!payload.issuer_note || !(isUsedUp || payload.expected_return_date))
    return refused('A note or the date of return is missing.');
  // Both the person and the department must match the indent.
  const isForAsker =
    sameId(payload.issued_to_user_id, indent.raisedById) &&
    sameId(payload.to_department_id, indent.requester_department_id);
  if (!isForAsker) return refused('This would go to somebody else.');
  // An undefined limit has two meanings: not approved, or no approval needed. Only an indent with
  // levels is refused for it.
  if (indent.levels.length > 0 && most === undefined) return refused('This indent is not approved.');
  // Counts everything handed out so far, and returns don't lower that sum. With 5 approved and 3
  // issued, 2 more pass and 3 are refused, even if some came back in between.
  if (most !== undefined && issued(indent) + wanted > most) return refused('This is more than was approved.');
  // A consumable is an amount in one item, so its quantity must cover the wish. Of lent things
  // there must be as many items as wanted, each with quantity 1, as 0 means that it is out.
  const isThere = isUsedUp
    ? (chosen[0]?.quantity ?? 0) >= wanted
    : chosen.length === wanted && chosen.every(({ quantity }) => quantity === 1);
  if (!isThere) return refused('This is no longer in the store.');
  for (const item of chosen) {
    const quantity = isUsedUp ? wanted : 1;
    move(world, item, -quantity, { action: 'Issued to', toId: indent.raisedById });
    // A lent thing gives its own id to the issue. The same consumable item can be issued many
    // times, so the indent's id and a running number are joined instead: '70020', then '70021' for
    // indent 7002.
    indent.issues.push({
      id: isUsedUp ? `${indent.id}${indent.issues.length}` : item.id,
      itemId: item.id,
      quantity,
      returned: 0,
      received: false,
    });
  }
  return ok({ message: 'Issued successfully.' });
});

const takeBack = ofKeeper(({ payload, world }, indent) => {
  const { items } = storeBook(world);
  // The ids sent are those of issues, not of items; for consumables the two differ.
  const chosen = indent.issues.filter((one) =>
    payload.sub_asset_ids.some((id: string) => sameId(id, one.id)),
  );
  // What is still out over all chosen issues, which is the most that can come back.
  const out = chosen.reduce((sum, { quantity, returned }) => sum + quantity - returned, 0);
  let left = Number(payload.return_quantity);
  if (!payload.return_note || !payload.return_date) return refused('A note or the date is missing.');
  if (!(left > 0) || left > out) return refused('This is more than is still out.');
  // Spreads the returned amount over the issues in the order they were made. With issues of 2 and
  // 3 and a return of 4, the first takes 2 and the second 2, leaving 1 out.
  for (const one of chosen) {
    const back = Math.min(left, one.quantity - one.returned);
    const item = byId(items, one.itemId);
    // Passes over issues that are fully returned and those reached when nothing is left to spread.
    if (!item || back <= 0) continue;
    one.returned += back;
    left -= back;
    move(world, item, back, { action: 'Returned by', toId: indent.raisedById });
  }
  return ok({ message: 'Returned successfully.' });
});

/**
 * Follows an item to its entry in the catalogue; either can be undefined, so callers use optional
 * access.
 */
const itemOf = (world: World, id: string) => {
  const { items, assets } = storeBook(world);
  const item = byId(items, id);
  return { item, asset: byId(assets, item?.assetId) };
};

/**
 * Must agree with series in storeData. A series missing here would show up without its text in the
 * records of things.
 */
export const seriesText = { 71: 'BKR', 72: 'IT', 73: 'CONS' } as Record<string, string>;

const issuedRecords = (world: World, indent: Indent) =>
  indent.issues.map((one) => {
    const { item, asset } = itemOf(world, one.itemId);
    return {
      subAssetId: one.id,
      assetId: indent.assetId,
      indentUniqueId: indent.id,
      type: asset?.type,
      issuedQuantity: one.quantity,
      returnedQuantity: one.returned,
      seriesText: seriesText[asset?.seriesId ?? ''],
      seriesNumber: item?.number,
      assetName: asset?.name,
      receiveStatus: String(one.received),
      returnSubassetStatus: String(one.returned === one.quantity),
    };
  });

/**
 * Records with the same id replace one another, and the last one stays.
 */
const byKey = (records: { subAssetId: string }[]) =>
  Object.fromEntries(records.map((record) => [record.subAssetId, record]));

const holds = (text: string, search: unknown) => text.toLowerCase().includes(String(search).toLowerCase());

export const indents: Handlers = {
  'api-app/inventory/inventory.php': {
    inventory_getMyIndentList: own('faculty_id', ({ payload, account, world }) =>
      page(
        world,
        storeBook(world).indents.filter(
          (indent) => indent.raisedById === account.id && isActive(indent, payload.status),
        ),
        payload,
        'total',
      ),
    ),
    inventory_getIndentApprovalList: own('faculty_id', ({ payload, account, world }) =>
      page(
        world,
        storeBook(world).indents.filter(
          (indent) =>
            indent.levels.some((ids) => ids.includes(account.id)) && isActive(indent, payload.status),
        ),
        payload,
        'Total',
      ),
    ),
    inventory_getRaisedIndentList: only('faculty', ({ payload, world }) => {
      const found = storeBook(world).indents.filter((indent) => {
        // Filters on the finished record, so that the conditions see the same statuses as the list
        // shows. The default name keeps holds from failing on an asset that isn't in the
        // catalogue.
        const { assetName = '', issuerStatus, returnStatus } = indentRecord(world, indent);
        return (
          indent.active &&
          payload.issuerStoreIdArray.some((id: unknown) => sameId(id, indent.storeId)) &&
          holds(assetName, payload.filterAssetName) &&
          (!payload.filterDepartment || indent.requester_department_id === payload.filterDepartment) &&
          (!payload.issueStatus || (issuerStatus ?? 'Pending') === payload.issueStatus) &&
          (!payload.returnStatus || returnStatus === payload.returnStatus)
        );
      });
      // An indent with nothing issued has null as issuerStatus, which the filter above treats as
      // 'Pending'.
      return page(world, found, payload, 'totalRequestsCount');
    }),
    inventory_raiseIndent: raise,
    inventory_updateRaisedIndent: update,
    inventory_deleteRaisedIndent: withdraw,
    inventory_approveIndent: only('faculty', decide),
    inventory_issueAsset: issue,
    inventory_returnAsset: takeBack,
  },
  [details]: {
    inventory_getIssuedAssetList: own('facultyId', ({ payload, account, world }) =>
      ok({
        data: byKey(
          named(world, payload.indentIds)
            .filter(({ raisedById }) => raisedById === account.id)
            .flatMap((indent) => issuedRecords(world, indent)),
        ),
      }),
    ),
    inventory_updateReceivedAssetList: own('facultyId', ({ payload, account, world }) => {
      const mine = named(world, payload.indentIds).filter(({ raisedById }) => raisedById === account.id);
      // A row has to match both the issue and its indent, because a lent thing keeps its id when
      // it is issued again for another indent.
      const chosen = mine.flatMap(({ id, issues }) =>
        issues.filter((one) =>
          payload.assetObjArray.some(
            (row: { subAssetId: string; indentId: string }) =>
              sameId(row.subAssetId, one.id) && sameId(row.indentId, id),
          ),
        ),
      );
      for (const one of chosen) one.received = true;
      // Once one issue is confirmed, the ids of all the asker's named indents go back; if none is,
      // the list is empty.
      return ok({ CanceledIndentIds: chosen.length > 0 ? mine.map(({ id }) => id) : [] });
    }),
    inventory_getIssuedSubAssetHistory: ofKeeper(({ world }, indent) => {
      const records = issuedRecords(world, indent);
      return ok({ data: byKey(records), Total: records.length });
    }),
  },
  'api/inventory/inventory.php': {
    inventory_asset_catalogue_balance: only('faculty', ({ payload, world }) =>
      ok({
        data: { availableQuantity: available(world, payload.department_id, payload.asset_catatlogue_id) },
      }),
    ),
  },
};
