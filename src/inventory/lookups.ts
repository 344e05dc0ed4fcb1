/*
 * Fetches the choices that inventory forms and lists offer: departments, stores and assets. Paged
 * lookups hand toList a function that turns a page number into request fields, plus a shared set
 * of row rules that read the reply, while one-off lookups go through toLoad with a reader of their
 * own. Both department lists use departmentRows, and the asset lists spread assetRows and add
 * their page size. The account's kind picks the API caller where learners may ask too; elsewhere
 * the faculty caller is fixed.
 */
import { makeApiCall, orderedEntries, orderedRecords, type Reply, toList, toLoad } from '@/api';
import { idsIn, plainText } from '@/basics';
import type { Option } from '@/components';
import type { Account, Id } from '@/storage';
import { type Institutes, inventoryScript } from './roles';
import { listWords } from './words';

export const settingsScript = 'api-app/inventory/inventorySettings.php';

interface Department {
  uniqueId?: Id;
  departmentName?: string;
  departmentShortName?: string;
}

/**
 * A department whose name yields no text is labelled with its id, so { uniqueId: 7 } reads "7"
 * rather than showing a blank row. An empty short name becomes undefined, so no empty note is
 * passed on.
 */
const asOption = ({ uniqueId = '', departmentName, departmentShortName }: Department): Option<Id> => ({
  value: uniqueId,
  label: plainText(departmentName ?? '') || String(uniqueId),
  note: departmentShortName || undefined,
});

/**
 * Ids may be numbers or text; as strings, 7 and "7" give the same key.
 */
const keyOf = ({ value }: { value: Id }) => String(value);

/**
 * Records without an id are dropped before they become options, since nothing could be asked for
 * by them. The empty default in asOption therefore never shows up here.
 */
const departmentsIn = (reply: Reply) =>
  orderedRecords<Department>(reply, 'sequenceIdArray')
    .filter(({ uniqueId }) => uniqueId !== undefined)
    .map(asOption);

const departmentRows = {
  rows: departmentsIn,
  keyOf,
  // A reply without the count gives NaN here, not 0.
  total: ({ departmentsCount }: Reply) => Number(departmentsCount),
  pageSize: 10,
  refusedIfEmpty: true,
  words: listWords,
};

/** The departments whose stores the user may ask. */
export const getLinkedDepartments = ({ kind, userId }: Account, iidArray: Institutes) =>
  toList<Option<Id>>(
    makeApiCall[kind],
    inventoryScript,
    'inventory_getFacultyLinkedDepartments',
    (page) => ({
      iidArray,
      faculty_id: userId,
      offset: page * 10,
      limit: 10,
      ...(kind === 'learner' && { role: 'student' }),
    }),
    departmentRows,
  );

/** All departments, to which things can be issued. */
export const getDepartmentsToIssueTo = (iidArray: Institutes) =>
  toList<Option<Id>>(
    makeApiCall.faculty,
    inventoryScript,
    'inventory_getDepartmentsList',
    (page) => ({ iidArray, offset: page * 10, limit: 10, filter_name: '', status: 'active' }),
    departmentRows,
  );

/** The stores that the user keeps. */
export const getKeptStores = ({ userId }: Account, iidArray: Institutes) =>
  toLoad(
    makeApiCall.faculty,
    inventoryScript,
    'inventory_getDepartmentsList',
    { iidArray, offset: 0, limit: 500, faculty_id: userId, status: 'active' },
    ({ sequenceIdArray }): Id[] => idsIn(sequenceIdArray),
  );

/** Every store that something can have been taken from, at once. */
export const getAllStores = ({ userId }: Account, iidArray: Institutes) =>
  toLoad(
    makeApiCall.faculty,
    inventoryScript,
    'inventory_getDepartmentsList',
    { iidArray, offset: '', limit: '', faculty_id: userId, status: 'active', all: 'all' },
    departmentsIn,
    { onReturn: false },
  );

/** Whether lists of assets tell how many there are. */
export const getShowsStock = ({ kind, instituteId }: Account) =>
  toLoad(
    makeApiCall[kind],
    settingsScript,
    'inventory_getShowStockStatus',
    { iid: instituteId },
    ({ data }) => data === 'yes',
    { onReturn: false },
  );

/** An asset of a store's catalogue. */
export interface StockedAsset {
  /**
   * Taken from the entry's key in the reply, not from a field of the record.
   */
  id: Id;
  name: string;
  unit: string;
  type?: string;
  /** How many there are, where the portal tells. */
  available?: number;
}

interface AssetRecord {
  assetName?: string;
  UOM?: string;
  type?: string;
  availableQuantity?: Id;
}

/**
 * Pairs each record with its key, which becomes the id and also stands in for a name that yields
 * no text. A missing unit becomes an empty string, so callers can print it without a check.
 */
const assetsIn = (reply: Reply): StockedAsset[] =>
  orderedEntries<AssetRecord>(reply, 'sequenceIdArray').map(([id, asset]) => {
    const { assetName, UOM = '', type, availableQuantity } = asset;
    // NaN marks both a missing quantity and one that can't be read, and both end up undefined
    // below. "0" stays 0, so "none left" remains distinct from "not told".
    const available = availableQuantity === undefined ? Number.NaN : Number(availableQuantity);
    return {
      id,
      name: plainText(assetName ?? '') || String(id),
      unit: UOM,
      type,
      available: Number.isNaN(available) ? undefined : available,
    };
  });

/**
 * Holds no page size, because the lookups ask for 10, 20 or 25 rows. Whoever spreads this adds a
 * pageSize equal to the limit it sends; change the two together.
 */
const assetRows = {
  rows: assetsIn,
  keyOf: ({ id }: StockedAsset) => String(id),
  total: ({ assetsCount }: Reply) => Number(assetsCount),
  refusedIfEmpty: true,
  words: listWords,
};

/** What a department's store has. */
export const getStoreAssets = (
  { kind, userId }: Account,
  iidArray: Institutes,
  departmentId: Id,
  search: string,
) =>
  toList<StockedAsset>(
    makeApiCall[kind],
    settingsScript,
    'inventoryGetAssignedStoreAvailableAssetListForSelectedDepartment',
    (page) => ({
      indentDepartmentId: departmentId,
      iidArray,
      faculty_id: userId,
      page_index: page + 1,
      limit: 10,
      filterAssetName: search,
    }),
    { ...assetRows, pageSize: 10 },
  );

/** The same for what a day has used up. */
export const getAssetsToConsume = (iidArray: Institutes, departmentId: Id, search: string) =>
  toList<StockedAsset>(
    makeApiCall.faculty,
    settingsScript,
    'inventoryGetAssignedStoreAvailableAssetListForSelectedDepartment',
    (page) => ({
      indentDepartmentId: departmentId,
      iidArray,
      page_index: page + 1,
      limit: 20,
      filterAssetName: search,
    }),
    { ...assetRows, pageSize: 20 },
  );

/**
 * Sends neither a user nor a department, and the search goes out as filter_name where the
 * department stores take filterAssetName. Pages count from one in the request: page 2 is sent as
 * page_index 3.
 */
export const getCentralStoreAssets = (iidArray: Institutes, search: string) =>
  toList<StockedAsset>(
    makeApiCall.faculty,
    inventoryScript,
    'inventoryGetCentralStoreAvailableAssetList',
    (page) => ({ iidArray, page_index: page + 1, limit: 25, filter_name: search }),
    { ...assetRows, pageSize: 25 },
  );
