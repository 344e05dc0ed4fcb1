import { useRoute } from '@react-navigation/native';
import { View } from 'react-native';
import { findRow, toRow, useAction, useLoad } from '@/api';
import { plainText, sameId, show, toast } from '@/basics';
import { Button, Card, ProgressDialog, Row, Screen, Section, Status, Text } from '@/components';
import { closeScreen, go, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { useInventoryRoles } from '../roles';
import { actionWords, confirmInactive } from '../words';
import { assetsOf, consumptionState, dayText, isOpen } from './records';
import { consumptionChanges, getConsumptions, withdrawConsumption } from './requests';

/** One entry. Until somebody has decided about it, it can be changed or withdrawn. */
export default function ConsumptionDetails() {
  const { consumptionDetails: opened } = useParams<'ConsumptionDetails'>();
  const { key } = useRoute();
  const account = useAccount();
  const { own, isReady } = useInventoryRoles();
  // Somebody may have decided about it since the list was read.
  const active = getConsumptions(account, own, 'active');
  const now = useLoad({ ...toRow(String(opened.Uniqueid), active), when: isReady });
  const entry = { ...opened, ...now.value };
  const withdrawing = useAction({
    ask: () => withdrawConsumption(account, entry.Uniqueid),
    arrived: async () => {
      const isMeant = ({ Uniqueid }: typeof entry) => sameId(Uniqueid, entry.Uniqueid);
      return (await findRow(active, isMeant)) ? undefined : {};
    },
    changes: consumptionChanges,
    done: ({ activityLogsInput }) => {
      const said = activityLogsInput?.action_performed;
      show(toast(said || 'You have successfully updated status to inactive a consumption.', 'long'));
      closeScreen('ConsumptionDetails', key);
    },
    words: actionWords('Something went wrong while making the consumption inactive'),
  });
  const withdraw = async () => {
    if (await confirmInactive('The consumption will no longer count.')) void withdrawing.run();
  };
  return (
    <Screen
      refreshing={now.refreshing}
      onRefresh={now.refresh}
      footer={
        isOpen(entry) && (
          <>
            <Button
              full
              label="Edit"
              onPress={() => void go('CreateConsumptionRequest', { consumptionDetails: entry })}
            />
            <Button
              full
              kind="tint"
              label="Mark as Inactive"
              disabled={!isReady}
              onPress={() => void withdraw()}
            />
          </>
        )
      }
    >
      <Card>
        {!!entry.Status && <Status {...consumptionState(entry)} />}
        <Row label="Date" value={dayText(entry)} />
        <Row label="Academic Year" value={entry.AcademicYear} />
        <Row label="Department" value={plainText(entry.streamName)} />
        <Row label="Semester" value={plainText(entry.groupName)} />
        <Row label="Subject" value={plainText(entry.subjectName)} />
        <Row label="Approved By" value={plainText(entry.ApproverName) || 'NA'} />
        {!!entry.ApproverNote && (
          <View>
            <Text tone="quiet">Approver Note:</Text>
            <Text>{plainText(entry.ApproverNote)}</Text>
          </View>
        )}
      </Card>
      <Section title="Assets">
        {assetsOf(entry).map(({ assetName, categoryName, assetConsumedQuantity = '', assetUOM }, at) => (
          <Card key={at}>
            <Text kind="strong">{plainText(assetName)}</Text>
            <Row label="Category" value={plainText(categoryName)} />
            <Row label="Quantity" value={`${assetConsumedQuantity} ${assetUOM || 'Unit'}`.trim()} />
          </Card>
        ))}
      </Section>
      <ProgressDialog open={withdrawing.running} text="Updating status..." />
    </Screen>
  );
}
