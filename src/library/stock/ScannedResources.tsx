import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { acceptStatus, listWith, readNow, useAction, useLoad, usePagedList } from '@/api';
import { confirm, sameId, show, snackbar, textIn } from '@/basics';
import {
  Button,
  Card,
  Figures,
  Icon,
  List,
  ProgressDialog,
  ResultDialog,
  Screen,
  Skeleton,
  Status,
  space,
  Text,
} from '@/components';
import { closeScreen, go, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { Cover, coverIn } from '../Cover';
import { Entries } from '../Entries';
import { allAnswered, openScansOf } from './openScans';
import {
  completeVerification,
  countsAction,
  getCounts,
  getScanned,
  getVerifications,
  isCompleted,
  markInProcess,
  noFilter,
  reasons,
  type ScannedResource,
  scannedAction,
  verificationsAction,
} from './requests';
import { ScanFilters } from './ScanFilters';
import { namesOf, ToScanAgain } from './ToScanAgain';

const changes = [countsAction, scannedAction, verificationsAction];

/** One count of the stock: how far it is, what was scanned, and the way back to the scanner. */
export default function ScannedResources() {
  const { uniqueId, stockVerificationName } = useParams<'FacultyScannedResourceList'>();
  const account = useAccount();
  const navigation = useNavigation();
  useLayoutEffect(
    () => navigation.setOptions({ title: stockVerificationName }),
    [navigation, stockVerificationName],
  );
  const counts = useLoad(getCounts(account, uniqueId));
  const verifications = useLoad(getVerifications(account));
  const completed =
    verifications.value?.some((one) => sameId(one.uniqueId, uniqueId) && isCompleted(one)) ?? false;
  const [filter, setFilter] = useState(noFilter);
  const list = usePagedList(getScanned(account, uniqueId, filter));
  const [told, setTold] = useState<string>();

  const marking = useAction({
    ask: () => markInProcess(account, uniqueId),
    accept: acceptStatus,
    mayRepeat: true,
    changes,
    done: ({ message }) => show(snackbar(message || 'In process', 'long')),
    words: reasons,
  });
  const completing = useAction({
    ask: () => completeVerification(account, uniqueId),
    accept: acceptStatus,
    mayRepeat: true,
    changes,
    arrived: async () => {
      const now = await readNow(getVerifications(account));
      return now.some((one) => sameId(one.uniqueId, uniqueId) && isCompleted(one)) ? {} : undefined;
    },
    done: ({ message }) => setTold(message || 'Completed'),
    words: reasons,
  });
  const [isWaiting, setWaiting] = useState(false);
  const latestCounts = getCounts(account, uniqueId);
  /** A colleague may have scanned on since this page was read. */
  const asking = useAction({
    ask: latestCounts.ask,
    isQuestion: true,
    opens: async (reply) => {
      const now = latestCounts.read(reply);
      if (now) counts.replace(now);
      const open = await openScansOf(account, uniqueId);
      const sure = await confirm({
        title: 'Complete this stock verification?',
        message: [
          now?.map(({ label, value }) => `${label}: ${value}`).join(', '),
          open.length > 0 && `These codes don't count yet: ${namesOf(open)}.`,
          'Nothing can be scanned into it any more.',
        ]
          .filter(Boolean)
          .join('\n\n'),
        yes: 'Complete',
      });
      if (sure) void completing.run();
    },
    words: reasons,
  });
  const complete = async () => {
    setWaiting(true);
    await allAnswered(uniqueId);
    setWaiting(false);
    if (navigation.isFocused()) void asking.run();
  };

  // The list tells them too, and its answer may be the newer one.
  const shown = counts.value ?? list.beside?.counts;
  return (
    <Screen
      ownScroll
      footer={
        !completed && (
          <Button full icon="barcode" label="Scan" onPress={() => void go('ScannerScreen', { uniqueId })} />
        )
      }
    >
      <List
        {...listWith(list, counts)}
        header={
          <View style={{ gap: space.page }}>
            {shown ? (
              <Card>
                <Figures columns={3} figures={shown} />
              </Card>
            ) : (
              counts.loading && <Skeleton height={130} />
            )}
            {!completed && (
              <View style={styles.actions}>
                <Button
                  kind="tint"
                  label="Mark as In Process"
                  loading={marking.running}
                  onPress={() => void marking.run()}
                />
                <Button
                  kind="tint"
                  icon="check"
                  label="Complete"
                  loading={isWaiting || asking.running}
                  onPress={() => void complete()}
                />
              </View>
            )}
            <ToScanAgain verificationId={uniqueId} completed={completed} />
            <ScanFilters filter={filter} onChange={setFilter} />
            <Entries title="Scanned Resources" count={list.beside?.total} />
          </View>
        }
        renderRow={(resource) => <ResourceCard resource={resource} />}
        emptyText="Nothing has been scanned yet."
      />
      <ProgressDialog open={completing.running} text="Completing..." />
      <ResultDialog
        open={told !== undefined}
        text={told}
        closeAfter={3000}
        onClose={() => closeScreen('FacultyScannedResourceList')}
      />
    </Screen>
  );
}

function ResourceCard({ resource }: { resource: ScannedResource }) {
  const status = textIn(resource.verification_status);
  return (
    <Card>
      <View style={styles.body}>
        <Cover source={coverIn(resource.resourceAttachmentPath, resource.resourceAttachment)} icon="book" />
        <View style={styles.words}>
          {!!status && (
            <Status word={status} tone={status.toLowerCase() === 'newly found' ? 'blue' : 'green'} />
          )}
          <Text kind="heading">{resource.title}</Text>
          {!!resource.author && <Text tone="quiet">{resource.author}</Text>}
          <View style={styles.tags}>
            {textIn(resource.publisher)
              .split(',')
              .filter(Boolean)
              .map((part) => (
                <Status key={part} word={part.trim()} />
              ))}
          </View>
          <Text kind="strong">{`Accession No: ${textIn(resource.accessionnumber)}`}</Text>
        </View>
      </View>
      <View style={styles.by}>
        <Icon name="user" size={13} />
        <Text tone="quiet" style={{ flex: 1 }}>{`by ${textIn(resource.added_by_name)}`}</Text>
        <Text tone="quiet">{resource.added_datetime}</Text>
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  actions: { flexDirection: 'row', flexWrap: 'wrap', gap: space.small },
  body: { flexDirection: 'row', gap: space.medium },
  words: { flex: 1, gap: space.tiny },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: space.tiny },
  by: { flexDirection: 'row', alignItems: 'center', gap: space.small },
});
