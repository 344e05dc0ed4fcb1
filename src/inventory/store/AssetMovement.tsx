/*
 * Finds the stored thing behind a scanned label and shows it in two tabs: what it is, and how it
 * has moved. The page loads the asset from the route's parameters, and both tabs work from that
 * one value. Each tab then makes a request of its own by the asset's `uniqueId`, so neither can be
 * drawn before the asset is there.
 */
import { useLoad } from '@/api';
import { formatDate, plainText } from '@/basics';
import {
  Card,
  EmptyState,
  type IconName,
  NoRows,
  Row,
  Screen,
  Tabs,
  Text,
  Timeline,
  type Tone,
} from '@/components';
import { useParams } from '@/navigation';
import { type Id, useAccount } from '@/storage';
import { useInventoryRoles } from '../roles';
import { getMovements, getScannedAsset, getStockCount, type ScannedAsset } from './scans';

/** The thing that carries a scanned label. */
export default function AssetMovement() {
  const account = useAccount();
  const { own, isReady } = useInventoryRoles();
  // The roles supply `own`, which is part of the request, so nothing is asked until they are
  // ready. `useParams` is a hook: it has to stay up here, before the early return, to run on each
  // render.
  const load = useLoad({ ...getScannedAsset(account, own, useParams<'AssetMovement'>()), when: isReady });
  const asset = load.value;
  // No asset can mean still loading, failed or not found. Before the roles are ready the request
  // has not begun, so that time is counted as loading too.
  if (!asset)
    return (
      <Screen refreshing={load.refreshing} onRefresh={load.refresh}>
        <NoRows
          {...load}
          loading={load.loading || !isReady}
          empty={
            <EmptyState
              icon="barcode"
              title="No matching asset details found."
              text="Make sure you scanned the correct barcode or try again."
            />
          }
        />
      </Screen>
    );
  const { uniqueId = '' } = asset;
  return (
    <Tabs
      tabs={[
        { name: 'BasicDetails', label: 'Basic Details', render: () => <Details asset={asset} /> },
        { name: 'Movements', label: 'Asset Movement', render: () => <Movements id={uniqueId} /> },
      ]}
    />
  );
}

const day = (value?: string) => formatDate(value, 'DD MMM, YYYY');

/**
 * Takes the asset as it was loaded and asks only for the stock count, so the other rows don't wait
 * for it. A count that is missing or the number 0 is shown as "-".
 */
function Details({ asset }: { asset: ScannedAsset }) {
  const { own } = useInventoryRoles();
  const count = useLoad(getStockCount(useAccount(), own, asset.uniqueId ?? ''));
  return (
    <Screen>
      <Card>
        <Row label="Catalog Name" value={plainText(asset.parentAssetName)} />
        <Row label="Bill Number" value={asset.billNumber} />
        <Row label="Asset Type" value={asset.parentAssetType} />
        <Row label="Unit of Measurement" value={asset.parentUOM} />
        <Row label="Description" value={plainText(asset.parentAssetDescription)} />
        <Row label="Universal Product Code" value={asset.universalProductCode} />
        <Row label="Purchase Date" value={day(asset.purchaseDate)} />
        <Row label="Bill Id" value={asset.billId} />
        <Row label="Next Maintenance Date" value={day(asset.maintenanceDate)} />
        <Row label="Expiry Date" value={day(asset.expiryDate)} />
        <Row label="Manufacturer" value={plainText(asset.manufacturerName)} />
        <Row label="Supplier" value={plainText(asset.supplierName)} />
        <Row label="Asset Added On" value={asset.addedOn} />
        <Row
          label="Catalog Available Stock Quantity"
          value={count.loading ? 'loading...' : count.value || '-'}
        />
      </Card>
    </Screen>
  );
}

/**
 * Looked up by the exact wording of a movement's `action`. Another wording, or none, gets the blue
 * arrow to the left, so a changed text in the data shows up here only as a different icon.
 */
const kinds: Record<string, { icon: IconName; tone: Tone }> = {
  'Added the stock': { icon: 'arrow-up', tone: 'amber' },
  'Issued to': { icon: 'arrow-right', tone: 'green' },
  'Daily Consumption': { icon: 'arrow-down', tone: 'blue' },
};

function Movements({ id }: { id: Id }) {
  const { own } = useInventoryRoles();
  const load = useLoad(getMovements(useAccount(), own, id));
  const movements = load.value ?? [];
  return (
    <Screen refreshing={load.refreshing} onRefresh={load.refresh}>
      {movements.length > 0 ? (
        <Card>
          <Timeline
            entries={movements.map(({ action = '', addedOn, departmentName, issuedName, quantity }) => {
              const { icon, tone } = kinds[action] ?? {
                icon: 'arrow-left' as const,
                tone: 'blue' as const,
              };
              // Without a quantity the word is just "Qty", as `trim` takes the space away; a
              // quantity of 0 is kept and gives "Qty 0".
              return {
                title: action,
                note: addedOn,
                status: { word: `Qty ${quantity ?? ''}`.trim(), tone },
                icon,
                children: (
                  <>
                    <Text kind="strong">{plainText(departmentName)}</Text>
                    {!!issuedName && <Text>{plainText(issuedName)}</Text>}
                  </>
                ),
              };
            })}
          />
        </Card>
      ) : (
        <NoRows
          {...load}
          empty={<EmptyState icon="route" text="No movement history found for the sub asset." />}
        />
      )}
    </Screen>
  );
}
