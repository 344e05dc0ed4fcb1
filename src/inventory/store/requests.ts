/*
 * Holds the requests behind the store's counter: listing indents, reading what can go out or come
 * back, and sending either. The two readers turn differently shaped answers into the same `Items`,
 * so one screen can serve both ways. The ids of those items return in a `HandOver`, which
 * `issueItems` and `returnItems` send together with fields of the indent.
 */
import { makeApiCall, toList, toLoad } from '@/api';
import { isYes, listIn, plainText, wordIn } from '@/basics';
import type { Account, Id } from '@/storage';
import { detailsScript, indentRows } from '../indents/requests';
import { settingsScript } from '../lookups';
import { type Indent, type IssuedItem, isUsedUp, number } from '../records';
import { type Institutes, inventoryScript } from '../roles';
import { listWords } from '../words';

export interface StoreFilter {
  assetName: string;
  /**
   * An id may be a number, so it is made text when sent; the empty text stands for no choice.
   */
  department: Id;
  issueStatus: string;
  returnStatus: string;
}

/**
 * Serves as the default of `getStoreIndents` and as the start of the screen's filter, and can be
 * spread to set a single field, as in a search by name alone.
 */
export const noFilter: StoreFilter = { assetName: '', department: '', issueStatus: '', returnStatus: '' };

/** What is asked of the user's stores. */
export const getStoreIndents = (
  { instituteId }: Pick<Account, 'instituteId'>,
  iidArray: Institutes,
  stores: Id[],
  { assetName, department, issueStatus, returnStatus }: StoreFilter = noFilter,
) =>
  toList<Indent>(
    makeApiCall.faculty,
    inventoryScript,
    'inventory_getRaisedIndentList',
    (page) => ({
      institute_id: instituteId,
      iidArray,
      offset: page * 10,
      limit: 10,
      filterAssetName: assetName,
      filterDepartment: String(department),
      filterRaisedOn: '',
      linkedWithPR: '',
      issueStatus,
      returnStatus,
      issuerStoreIdArray: stores,
      status: 'active',
    }),
    indentRows('totalRequestsCount', ({ uniqueId }) => !!uniqueId),
  );

/** A numbered thing that may be handed out or taken back; of what is used up, all that there is of it. */
export interface Item {
  /**
   * The number of the single thing, not of its catalogue asset; it goes out again in
   * `sub_asset_ids`.
   */
  id: Id;
  title: string;
  lines: string[];
  /** It is out already, or back. */
  disabled: boolean;
  /** How much there is of it, where the portal tells. */
  available?: number;
}

/**
 * `isUsedUp` decides how `items` is to be read. If true, the asset goes by amount and the store's
 * list has at most one row; otherwise each row is one thing to choose.
 */
export interface Items {
  isUsedUp: boolean;
  items: Item[];
}

interface StoredItem {
  subAssetId?: Id;
  seriesText?: string;
  seriesNumber?: Id;
  parentAssetName?: string;
  availableQuantity?: Id;
  issue_status?: string;
}

/**
 * A text "LAB" and number 12 give "LAB 12". Either may be missing, and a number 0 is kept, since
 * only undefined and empty text are dropped. With neither, the name is "Asset".
 */
const seriesOf = ({ seriesText, seriesNumber }: StoredItem) =>
  [seriesText, seriesNumber].filter((one) => one !== undefined && one !== '').join(' ') || 'Asset';

/** What the store has of the indent's asset. */
export const getItemsToIssue = ({ userId }: Account, iidArray: Institutes, indent: Indent) =>
  toLoad(
    makeApiCall.faculty,
    settingsScript,
    'inventoryGetAssignedStoreAvailableAssetListForSelectedDepartment',
    {
      iidArray,
      asset_id: indent.assetId ?? '',
      page_index: 0,
      limit: 10,
      sub_asset_data_required: 'true',
      user_id: userId,
      storeIdArray: [indent.departmentId ?? ''],
    },
    ({ data, assetsCount }): Items => {
      // The things come as an object and not as an array. `Object.values` puts keys that are whole
      // numbers in rising order, whatever their order in the answer.
      type Stocked = { type?: string; subAssetData?: Record<string, StoredItem | null> };
      // One asset was asked for, so only the first entry is used. With a count of 0 the data isn't
      // looked at, and the result is an empty list of single things.
      const [asset] = number(assetsCount) > 0 ? listIn<Stocked>(data) : [];
      const isAmount = asset !== undefined && isUsedUp(asset);
      const items = Object.values(asset?.subAssetData ?? {}).flatMap((item, at): Item[] => {
        // Without an id a thing could not be sent back to the portal, so it gets no row. It still
        // takes up its place in the count: if the second of three is dropped, the titles begin
        // with "1." and "3.".
        if (item?.subAssetId === undefined) return [];
        // Untold and 0 are kept apart: an amount of 0 locks the row, while an untold one leaves it
        // open and sets no limit.
        const available = item.availableQuantity === undefined ? undefined : number(item.availableQuantity);
        const isOut = wordIn(item.issue_status) === 'issued';
        return [
          {
            id: item.subAssetId,
            title: `${at + 1}. ${seriesOf(item)}`,
            lines: [
              plainText(item.parentAssetName),
              isOut ? 'Issued' : available === undefined ? '' : `Available: ${available}`,
            ],
            disabled: isAmount ? available === 0 : isOut,
            available,
          },
        ];
      });
      // Of an amount only the first row is kept, as there is nothing to choose between.
      return { isUsedUp: isAmount, items: isAmount ? items.slice(0, 1) : items };
    },
    { words: listWords },
  );

interface OutItem extends IssuedItem {
  returnSubassetStatus?: string;
}

/** What was handed out for the indent. */
export const getItemsToReturn = ({ instituteId }: Account, iidArray: Institutes, indent: Indent) =>
  toLoad(
    makeApiCall.faculty,
    detailsScript,
    'inventory_getIssuedSubAssetHistory',
    { institute_id: instituteId, iidArray, indent_id: indent.uniqueId, offset: 0 },
    ({ data, Total }): Items => {
      // `listIn` may give null entries here, hence the optional access below; entries without an
      // id are dropped before counting, so these titles run on without gaps.
      const out = number(Total) > 0 ? listIn<OutItem | null>(data) : [];
      const items = out.flatMap((item) => (item?.subAssetId === undefined ? [] : item));
      // The last entry decides for the whole list whether it goes by amount. With no entries it
      // counts as single things.
      const last = items.at(-1);
      return {
        isUsedUp: last !== undefined && isUsedUp(last),
        items: items.map((item, at) => {
          // What is back stays in the list but locked. `available` isn't set here, so the limit
          // for taking back comes from the indent's quantities alone.
          const isBack = isYes(item.returnSubassetStatus);
          return {
            id: item.subAssetId,
            title: `${at + 1}. ${seriesOf(item)}`,
            lines: [plainText(item.assetName ?? indent.assetName), isBack ? 'Returned' : 'Issued'],
            disabled: isBack,
          };
        }),
      };
    },
    { words: listWords },
  );

/**
 * What the form holds and what both senders take. `ids` is filled for amounts too, with the row
 * they are taken from; `quantity` is then the typed amount, else the number of ids. `date` may be
 * empty when something that is used up is issued.
 */
export interface HandOver {
  ids: Id[];
  quantity: string;
  note: string;
  /** "YYYY-MM-DD" */
  date: string;
}

/** The store in the record is `departmentId`; what is issued goes to the record's `inventory_department_id`. */
export const issueItems = (
  { instituteId, userId }: Account,
  iidArray: Institutes,
  indent: Indent,
  { ids, quantity, note, date }: HandOver,
) =>
  makeApiCall.faculty(inventoryScript, 'inventory_issueAsset', {
    institute_id: instituteId,
    iidArray,
    facultyId: userId,
    indent_uids: [indent.uniqueId],
    issuer_note: note,
    issued_quantity: quantity,
    issuer_status: 'Issued',
    expected_return_date: date,
    sub_asset_ids: ids,
    asset_id: indent.assetId ?? '',
    issued_to_user_id: indent.raised_by_user_id ?? '',
    departmentName: indent.departmentName ?? '',
    issuer_department: indent.issuerDepartment ?? '',
    to_department_id: indent.inventory_department_id ?? '',
  });

/**
 * `return_quantity` is what comes back this time and not the sum so far: the screen expects the
 * indent's `returnedQuantity` to grow by just this much.
 */
export const returnItems = (
  { instituteId, userId }: Account,
  iidArray: Institutes,
  indent: Indent,
  { ids, quantity, note, date }: HandOver,
) =>
  makeApiCall.faculty(inventoryScript, 'inventory_returnAsset', {
    institute_id: instituteId,
    iidArray,
    indent_uids: [indent.uniqueId],
    return_note: note,
    return_quantity: quantity,
    return_status: 'Returned',
    return_date: date,
    sub_asset_ids: ids,
    asset_id: indent.assetId ?? '',
    facultyId: userId,
  });
