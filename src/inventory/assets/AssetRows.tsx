import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type PagedList, usePagedList } from '@/api';
import { commonFunction, sameId, show, toast } from '@/basics';
import { Button, Card, Choice, space } from '@/components';
import type { Id } from '@/storage';
import type { StockedAsset } from '../lookups';
import { isLent } from '../records';
import { QuantityField } from './QuantityField';

/** An asset and how much of it. */
export interface AssetRow {
  assetId: Id;
  name: string;
  unit: string;
  available?: number;
  quantity: string;
}

export const emptyRow: AssetRow = { assetId: '', name: '', unit: '', quantity: '' };

/** Said when the rows are sent with something missing. */
export const incompleteRows = (rows: readonly AssetRow[]) =>
  rows.some(({ assetId, quantity }) => assetId === '' || quantity === '')
    ? 'Asset catalog name or quantity cannot be empty. '
    : undefined;

interface Props {
  /** What the chosen store has, by the text that is looked for. */
  assets: (search: string) => PagedList<StockedAsset>;
  rows: readonly AssetRow[];
  onChange: (rows: AssetRow[]) => void;
  /** An attempt to send them has shown that something is missing. */
  tried: boolean;
  refusal: string;
  /** Adds how many there are to the names of the assets. */
  showsStock?: boolean;
  /** Takes no more than there is, and only what is used up. */
  consumes?: boolean;
  /** While they are sent. */
  disabled?: boolean;
  /** There is one row, and it stays alone. */
  single?: boolean;
}

/** Assets of one store with their quantities; each asset has one row at most. */
export function AssetRows(props: Props) {
  const { assets, rows, onChange, tried, refusal, showsStock, consumes, disabled, single } = props;
  const [search, setSearch] = useState('');
  const found = usePagedList(assets(search));
  const isEmpty = !search && found.complete && found.rows.length === 0;
  useEffect(() => {
    if (isEmpty) show(toast('Selected department do not have the assets.', 'long'));
  }, [isEmpty]);

  const change = (at: number, some: Partial<AssetRow>) =>
    onChange(rows.map((row, place) => (place === at ? { ...row, ...some } : row)));

  const optionsFor = (own: AssetRow) =>
    found.rows.map((asset) => {
      const isTaken = rows.some((row) => row !== own && sameId(row.assetId, asset.id));
      const isRefused = consumes && isLent(asset);
      const stock = showsStock && asset.available !== undefined && ` (Available Qty. ${asset.available})`;
      return {
        value: asset.id,
        label: asset.name + (stock || ''),
        note: isTaken ? 'Already in the list' : isRefused ? 'Not a consumable' : undefined,
        disabled: isTaken || isRefused,
      };
    });

  const choose = (at: number, id: Id) => {
    const asset = found.rows.find((one) => sameId(one.id, id));
    if (!asset || sameId(rows[at]?.assetId, id)) return;
    const { name, unit, available } = asset;
    change(at, { assetId: id, name, unit, available, quantity: '' });
  };

  return (
    <View style={{ gap: space.medium }}>
      {rows.map((row, at) => (
        <Card key={at}>
          <Choice
            {...found}
            label="Asset Catalog"
            required
            disabled={disabled}
            placeholder="Click to select the asset catalog"
            options={optionsFor(row)}
            onSearch={setSearch}
            emptyText={search ? 'No asset has such a name.' : 'Selected department do not have the assets.'}
            value={row.assetId || undefined}
            text={row.name || undefined}
            error={tried && row.assetId === '' ? 'Choose an asset.' : undefined}
            onChange={(id) => choose(at, id)}
          />
          <QuantityField
            label={row.unit ? `Quantity (In ${commonFunction.toCamelCase(row.unit)})` : 'Quantity'}
            required
            disabled={disabled}
            placeholder="Enter Quantity"
            note={
              consumes
                ? row.available !== undefined && row.assetId !== ''
                  ? `(Available Quantity: ${row.available})`
                  : undefined
                : '(Maximum 10 digits are allowed)'
            }
            refusal={refusal}
            most={consumes ? row.available : undefined}
            tooMuch="Added quantity is more than the available quantity."
            value={row.quantity}
            error={tried && row.quantity === '' ? 'Enter the quantity.' : undefined}
            onChange={(quantity) => change(at, { quantity })}
          />
          {at > 0 && (
            <View style={styles.end}>
              <Button
                kind="plain"
                icon="trash-alt"
                label="Remove"
                disabled={disabled}
                onPress={() => onChange(rows.filter((_, place) => place !== at))}
              />
            </View>
          )}
        </Card>
      ))}
      {!single && (
        <Button
          kind="tint"
          icon="plus"
          label="Add More"
          disabled={disabled}
          onPress={() => onChange([...rows, emptyRow])}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  end: {
    flexDirection: 'row',
    justifyContent: 'flex-end',
    margin: -space.small,
  },
});
