import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { usePagedList } from '@/api';
import { plainText } from '@/basics';
import { Button, Card, EmptyState, List, Screen, Status, space, Text } from '@/components';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import type { Activity } from '../indents/requests';
import { StatusFilter } from '../indents/StatusFilter';
import { quantityText } from '../records';
import { useInventoryRoles } from '../roles';
import { assetsOf, type Consumption, consumptionState, dayText } from './records';
import { getConsumptions } from './requests';

/** What one's teaching has used up, day by day. */
export default function Consumptions() {
  const account = useAccount();
  const { own, isReady } = useInventoryRoles();
  const [status, setStatus] = useState<Activity>('active');
  const entries = usePagedList({ ...getConsumptions(account, own, status), when: isReady });
  return (
    <Screen
      ownScroll
      footer={
        <Button
          full
          icon="plus"
          label="Add Consumption"
          onPress={() => void go('CreateConsumptionRequest', {})}
        />
      }
    >
      <List
        {...entries}
        loading={entries.loading || !isReady}
        header={<StatusFilter value={status} onChange={setStatus} />}
        renderRow={(entry) => (
          <ConsumptionCard
            entry={entry}
            onPress={
              // What was withdrawn stays so.
              status === 'active'
                ? () => void go('ConsumptionDetails', { consumptionDetails: entry })
                : undefined
            }
          />
        )}
        empty={<EmptyState icon="flask" text="No consumption has been added yet." />}
      />
    </Screen>
  );
}

function ConsumptionCard({ entry, onPress }: { entry: Consumption; onPress?: () => void }) {
  const { subjectName, streamName = '', groupName } = entry;
  return (
    <Card onPress={onPress}>
      {assetsOf(entry).map(({ assetName, assetConsumedQuantity, assetUOM }, at) => (
        <View key={at} style={styles.asset}>
          <View style={{ flex: 1 }}>
            <Text kind="strong" numberOfLines={2}>
              {plainText(assetName)}
            </Text>
            <Text tone="quiet">{`Consumed Qty: ${quantityText(assetConsumedQuantity, assetUOM)}`}</Text>
          </View>
          {at === 0 && !!entry.Status && <Status {...consumptionState(entry)} />}
        </View>
      ))}
      {!!subjectName && <Text>{plainText(subjectName)}</Text>}
      <Text tone="quiet">{[streamName, groupName].filter(Boolean).map(plainText).join(' . ')}</Text>
      <Text tone="quiet">{`Added on: ${dayText(entry)}`}</Text>
    </Card>
  );
}

const styles = StyleSheet.create({
  asset: { flexDirection: 'row', alignItems: 'flex-start', gap: space.small },
});
