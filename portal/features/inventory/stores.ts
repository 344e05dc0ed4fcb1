/*
 * Answers the questions about stores themselves: which there are, what they have, who has which
 * role in them, and where a single thing has been. It reads storeBook and changes nothing in it.
 * Most lists go out as an object by id with a separate array of ids, because an object puts
 * number-like keys in ascending order whatever order they were added in. The catalogue requests
 * meet in stockOf, which differs for them just by the stores it is given.
 */
import { type Asked, type Handlers, ok, only, own, type Reply } from '#portal/handlers';
import { byId, sameId } from '#portal/lists';
import { clockTime, day, readableDay, time } from '#portal/text';
import type { World } from '#portal/world';
import { seriesText } from './indents';
import { type Asset, available, personNamed, type Store, series, storeBook } from './storeData';

/**
 * The default makes a missing search match every name, since each text contains the empty string.
 * Case and spaces around the search don't count.
 */
const holds = (text: string, search: unknown = '') =>
  text.toLowerCase().includes(String(search).trim().toLowerCase());

const moment = (date: Date) => `${readableDay(date)}, ${clockTime(time(date))}`;

/** By id, and their order. */
const inSequence = <T extends { id: string }>(found: readonly T[], record: (one: T) => object) => ({
  data: Object.fromEntries(found.map((one) => [one.id, record(one)])),
  sequenceIdArray: found.map(({ id }) => id),
});

/**
 * Without a limit, or with 0, the whole list is returned and the start is ignored.
 */
const part = <T>(found: readonly T[], from: number, limit: unknown) =>
  Number(limit) ? found.slice(from, from + Number(limit)) : found;

/**
 * The count is that of all found, so that a client can tell how many pages there are.
 */
const departments = (found: Store[], { offset, limit }: Asked['payload']): Reply =>
  ok({
    ...inSequence(part(found, Number(offset), limit), ({ id, name, shortName }) => ({
      uniqueId: id,
      departmentName: name,
      departmentShortName: shortName,
    })),
    departmentsCount: found.length,
  });

const within = (world: World, institutes: unknown) => {
  // Takes an array or an object of institute ids alike. Without any the result is empty, not all
  // stores.
  const ids = Object.values(institutes ?? {});
  return storeBook(world).stores.filter(({ instituteId }) => ids.some((id) => sameId(id, instituteId)));
};

/** What stores have of the catalogue; given one asset, with all that is numbered of it. */
function stockOf(world: World, storeIds: string[], { payload }: Pick<Asked, 'payload'>): Reply {
  const { assets, items } = storeBook(world);
  const { asset_id, page_index, limit, sub_asset_data_required } = payload;
  // The store ids are compared as plain strings here, so callers have to pass strings.
  const inStores = items.filter(({ storeId }) => storeIds.includes(storeId));
  // An asset belongs to the list if the stores have an item of it, whatever its quantity. One that
  // is used up or lent out completely is therefore still shown, with 0 available.
  const found = assets.filter(
    ({ id, name }) =>
      inStores.some(({ assetId }) => assetId === id) &&
      (!asset_id || sameId(id, asset_id)) &&
      holds(name, payload.filterAssetName ?? payload.filter_name),
  );
  // Availability is added up over all the given stores. The numbered things are included only on
  // request, and a falsy flag spreads to nothing. At the start the beakers of store 802 show 12
  // available, with 14 things below them of which two are 'Issued'. A consumable at 0 isn't marked
  // so, because it is used up and not lent.
  const record = (asset: Asset) => ({
    assetName: asset.name,
    UOM: asset.unit,
    type: asset.type,
    availableQuantity: storeIds.reduce((sum, id) => sum + available(world, id, asset.id), 0),
    ...(sub_asset_data_required && {
      subAssetData: Object.fromEntries(
        inStores
          .filter(({ assetId }) => assetId === asset.id)
          .map(({ id, number, quantity }) => [
            id,
            {
              subAssetId: id,
              seriesText: seriesText[asset.seriesId],
              seriesNumber: number,
              parentAssetName: asset.name,
              availableQuantity: quantity,
              issue_status: asset.type === 'non-consumable' && quantity === 0 ? 'Issued' : '',
            },
          ]),
      ),
    }),
  });
  // Pages count from 1, and 0 is treated as the first page too. Page 3 with a limit of 10 starts
  // at 20.
  const from = Math.max(0, Number(page_index) - 1) * Number(limit);
  return ok({ ...inSequence(part(found, from, limit), record), assetsCount: found.length });
}

/**
 * Accounts that have more than the one usual role, by account id. The order matters, as the roles
 * are numbered from 1 in the answer.
 */
const roles: Record<string, [role: string, institutes: string[]][]> = {
  311: [
    ['Employee', ['21']],
    ['Mini Store In-Charge', ['21']],
  ],
  340: [
    ['Central Store In-Charge', ['21']],
    ['Mini Store In-Charge', ['34']],
    ['Employee', ['21']],
  ],
};

export const stores: Handlers = {
  'api-app/inventory/inventory.php': {
    inventory_getUserAssignedRole: own('facultyId', ({ account, world }) => {
      const usual = account.kind === 'student' ? 'Student' : 'Employee';
      // An account without an entry gets a single role, by its kind, in its own institute.
      const held = roles[account.id] ?? [[usual, [account.instituteId]]];
      return ok({
        data: Object.fromEntries(
          held.map(([role, institutes], at) => [
            at + 1,
            {
              role,
              linkedInstitute: institutes,
              linkedInstituteObj: Object.fromEntries(
                institutes.map((id) => [id, { iid: id, institute_name: world.institute(id)?.name }]),
              ),
            },
          ]),
        ),
      });
    }),
    inventory_getFacultyLinkedDepartments: own('faculty_id', ({ payload, world }) =>
      departments(within(world, payload.iidArray), payload),
    ),
    inventory_getDepartmentsList: only('faculty', ({ payload, world }) => {
      const { stores } = storeBook(world);
      // The stores somebody keeps are listed only if a person is named and all is not set.
      // Otherwise the institutes decide.
      const isOfKeeper = payload.faculty_id && !payload.all;
      return departments(
        isOfKeeper
          ? stores.filter(({ keeperIds }) => keeperIds.some((id) => sameId(id, payload.faculty_id)))
          : within(world, payload.iidArray),
        payload,
      );
    }),
    inventoryGetCentralStoreAvailableAssetList: only('faculty', (asked) =>
      stockOf(asked.world, ['801'], asked),
    ),
    inventory_getSubAssetList: only('faculty', ({ payload, world }) => {
      const { items, assets } = storeBook(world);
      // Number and series must both match: the number is what the user types, so spaces around it
      // are cut off, and the series is reached through the item's asset.
      const found = items.filter(
        ({ number, assetId }) =>
          sameId(number, String(payload.userassetId).trim()) &&
          sameId(byId(assets, assetId)?.seriesId, payload.seriesId),
      );
      // The id, name, type and unit come from the book, while the other details are the same for
      // each thing. The time in addedOn matches the first movement that storeBook writes, so the
      // two have to be changed together.
      return ok({
        data: Object.fromEntries(
          found.map(({ id, assetId }) => {
            const asset = byId(assets, assetId);
            return [
              id,
              {
                uniqueId: id,
                parentAssetName: asset?.name,
                billNumber: 'SS/2026/0412',
                parentAssetType: asset?.type,
                parentUOM: asset?.unit,
                parentAssetDescription: '',
                universalProductCode: '8901234567890',
                purchaseDate: day(world.inDays(-60)),
                billId: '412',
                maintenanceDate: '0000-00-00',
                expiryDate: '0000-00-00',
                manufacturerName: 'Borosil Limited',
                supplierName: 'Deccan Scientific Suppliers and Instruments',
                addedOn: moment(world.inDays(-40, '11:00')),
              },
            ];
          }),
        ),
      });
    }),
    inventoryGetStoreWiseAssetCount: only('faculty', ({ payload, world }) => {
      const item = byId(storeBook(world).items, payload.sub_asset_id);
      // Counts the whole asset in the store where this thing belongs, not the thing alone. For a
      // beaker of store 802 that is 12 at the start, even for one that is out.
      return ok({ totalCount: available(world, item?.storeId, item?.assetId) });
    }),
    inventoryGetAssetMovementHistory: only('faculty', ({ payload, world }) => {
      const { movements, stores } = storeBook(world);
      // Movements are appended as they happen, so reversing them puts the latest first. A name is
      // added just for those with a person, which issues and returns have and stock additions
      // don't.
      return ok({
        data: movements
          .filter(({ itemId }) => sameId(itemId, payload.sub_asset_id))
          .toReversed()
          .map(({ on, action, storeId, toId, quantity }) => ({
            addedOn: moment(on),
            action,
            departmentName: byId(stores, storeId)?.name,
            ...(toId && { issuedName: personNamed(world, toId) }),
            quantity,
          })),
      });
    }),
  },
  'api-app/inventory/inventoryDetails.php': {
    inventory_getAllSubAssetSeries: only('faculty', () =>
      ok(inSequence(series, ({ id, text }) => ({ seriesText: text, UniqueId: id }))),
    ),
  },
  'api-app/inventory/inventorySettings.php': {
    inventory_getShowStockStatus: () => ok({ data: 'yes' }),
    // The store comes as a single id or as a list, under one of two names. Both are made into an
    // array of strings, which the comparison in stockOf needs.
    inventoryGetAssignedStoreAvailableAssetListForSelectedDepartment: (asked) =>
      stockOf(
        asked.world,
        [asked.payload.indentDepartmentId ?? asked.payload.storeIdArray].flat().map(String),
        asked,
      ),
  },
};
