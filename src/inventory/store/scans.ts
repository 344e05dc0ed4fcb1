import { makeApiCall, orderedRecords, toLoad } from '@/api';
import { listIn, plainText } from '@/basics';
import type { Option } from '@/components';
import type { Account, Id } from '@/storage';
import { detailsScript } from '../indents/requests';
import { type Institutes, inventoryScript } from '../roles';
import { listWords } from '../words';

/** The series in which things are numbered. */
export const getSeries = ({ instituteId }: Account, iidArray: Institutes) =>
  toLoad(
    makeApiCall.faculty,
    detailsScript,
    'inventory_getAllSubAssetSeries',
    { institute_id: instituteId, iidArray, status: 'active' },
    (reply): Option<Id>[] =>
      orderedRecords<{ seriesText?: string; UniqueId?: Id }>(reply, 'sequenceIdArray').flatMap(
        ({ seriesText, UniqueId }) =>
          UniqueId === undefined
            ? []
            : [{ value: UniqueId, label: plainText(seriesText) || String(UniqueId) }],
      ),
    { words: listWords, onReturn: false },
  );

/** A numbered thing with all that is known of its purchase. */
export interface ScannedAsset {
  uniqueId?: Id;
  parentAssetName?: string;
  billNumber?: string;
  parentAssetType?: string;
  parentUOM?: string;
  parentAssetDescription?: string;
  universalProductCode?: string;
  purchaseDate?: string;
  billId?: Id;
  maintenanceDate?: string;
  expiryDate?: string;
  manufacturerName?: string;
  supplierName?: string;
  addedOn?: string;
}

export const getScannedAsset = (
  { instituteId }: Account,
  iidArray: Institutes,
  { userAssetId, assetSeries }: { userAssetId: string; assetSeries: Id },
) =>
  toLoad(
    makeApiCall.faculty,
    inventoryScript,
    'inventory_getSubAssetList',
    {
      institute_id: instituteId,
      iidArray: Object.values(iidArray),
      userassetId: userAssetId,
      seriesId: assetSeries,
    },
    ({ data }): ScannedAsset | null => listIn<ScannedAsset>(data)[0] ?? null,
    { refusedIfEmpty: true, words: listWords, onReturn: false },
  );

export const getStockCount = ({ instituteId }: Account, iidArray: Institutes, id: Id) =>
  toLoad(
    makeApiCall.faculty,
    inventoryScript,
    'inventoryGetStoreWiseAssetCount',
    { institute_id: instituteId, iidArray, sub_asset_id: id, page_index: '', limit: '' },
    ({ totalCount }) => Number(totalCount) || 0,
    { onReturn: false },
  );

export interface Movement {
  addedOn?: string;
  action?: string;
  departmentName?: string;
  issuedName?: string;
  quantity?: Id;
}

export const getMovements = ({ instituteId }: Account, iidArray: Institutes, id: Id) =>
  toLoad(
    makeApiCall.faculty,
    inventoryScript,
    'inventoryGetAssetMovementHistory',
    { institute_id: instituteId, iidArray, sub_asset_id: id },
    ({ data }) => listIn<Movement | null>(data).flatMap((movement) => movement ?? []),
    { refusedIfEmpty: true, words: listWords },
  );
