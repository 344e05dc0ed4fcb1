import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { acceptStatus, foundNew, readNow, reload, useAction, useLoad } from '@/api';
import { formatDate, sameId, saysWhatWasSent, textIn } from '@/basics';
import {
  Button,
  Card,
  DeleteByWord,
  Dialog,
  EmptyState,
  Icon,
  Loaded,
  Menu,
  ResultDialog,
  Screen,
  Status,
  space,
  Text,
  TextField,
} from '@/components';
import { go, mayClose, useForm, useSaving } from '@/navigation';
import { useAccount } from '@/storage';
import { crossOut, openScansOf, useOpenScans } from './openScans';
import {
  deleteVerification,
  getVerifications,
  isCompleted,
  reasons,
  saveVerification,
  type Verification,
  verificationsAction,
} from './requests';
import { codesToScan } from './ToScanAgain';

const scannedIn = (verification?: Verification) => Number(verification?.resourcesCount?.totalScanned) || 0;

/** The counts of the library's stock: begun, gone on with and completed from here. */
export default function StockVerifications() {
  const account = useAccount();
  const list = useLoad(getVerifications(account));
  const [naming, setNaming] = useState<Partial<Verification>>();
  const [removing, setRemoving] = useState<Verification>();
  const [told, setTold] = useState<string>();
  const { open } = useOpenScans();

  const deleting = useAction({
    rowOf: ({ uniqueId }: Verification) => String(uniqueId),
    ask: ({ uniqueId }) => deleteVerification(account, uniqueId),
    accept: acceptStatus,
    arrived: async ({ uniqueId }) =>
      (await readNow(getVerifications(account))).some((one) => sameId(one.uniqueId, uniqueId))
        ? undefined
        : { message: 'Removed' },
    changes: [verificationsAction],
    done: ({ message }, { uniqueId }) => {
      list.replace((list.value ?? []).filter((other) => other.uniqueId !== uniqueId));
      void openScansOf(account, uniqueId).then((scans) => crossOut(account, scans));
      setRemoving(undefined);
      setTold(message || 'Removed');
    },
    words: reasons,
  });

  const latest = list.value?.find((one) => sameId(one.uniqueId, removing?.uniqueId)) ?? removing;
  return (
    <Screen
      refreshing={list.refreshing}
      onRefresh={list.refresh}
      footer={<Button full icon="plus" label="Start Verification" onPress={() => setNaming({})} />}
    >
      <Loaded load={list}>
        {(verifications) =>
          verifications.length > 0 ? (
            verifications.map((verification) => (
              <VerificationCard
                key={verification.uniqueId}
                verification={verification}
                toScan={open.filter((scan) => sameId(scan.verificationId, verification.uniqueId)).length}
                onRename={() => setNaming(verification)}
                onRemove={() => {
                  setRemoving(verification);
                  // Colleagues may have scanned on since this page was read.
                  void reload(verificationsAction);
                }}
              />
            ))
          ) : (
            <EmptyState icon="clipboard-list" text="No stock has been verified yet." />
          )
        }
      </Loaded>
      {naming && (
        <NameDialog
          verification={naming}
          onClose={() => setNaming(undefined)}
          onRenamed={(message) => setTold(message)}
        />
      )}
      <DeleteByWord
        open={removing !== undefined}
        what={removing?.stock_verification_name}
        question="Remove this stock verification?"
        explanation={`All that was scanned in it is lost (verified resources: ${scannedIn(latest)}). To remove it, type DELETE PERMANENTLY in capital letters.`}
        word="DELETE PERMANENTLY"
        wrongWord="Please type 'DELETE PERMANENTLY'."
        running={deleting.running}
        onDelete={() => removing && void deleting.run(removing)}
        onClose={() => setRemoving(undefined)}
      />
      <ResultDialog
        open={told !== undefined}
        text={told}
        closeAfter={3000}
        onClose={() => setTold(undefined)}
      />
    </Screen>
  );
}

interface NameProps {
  /** Without an id it is a new one. */
  verification: Partial<Verification>;
  onClose: () => void;
  onRenamed: (message: string) => void;
}

const valuesOf = ({ stock_verification_name: name }: Partial<Verification>) => ({ name: textIn(name) });

function NameDialog({ verification: opened, onClose, onRenamed }: NameProps) {
  const account = useAccount();
  const isNew = opened.uniqueId === undefined;
  const form = useForm({
    start: valuesOf(opened),
    check: ({ name }) => (name === '' ? { name: 'Please enter a name.' } : undefined),
    question: false,
  });
  const verifications = () => readNow(getVerifications(account));
  const saving = useSaving<{ name: string }, Partial<Verification>>({
    form,
    record: isNew ? undefined : opened,
    valuesOf,
    now: async ({ uniqueId }) => (await verifications()).find((one) => sameId(one.uniqueId, uniqueId)),
    ask: ({ name }, verification) => saveVerification(account, name, verification?.uniqueId),
    added: foundNew({
      rows: verifications,
      idOf: (one) => one.uniqueId,
      isSent: (one, { name }) => saysWhatWasSent([one.stock_verification_name, name]),
    }),
    accept: acceptStatus,
    changes: [verificationsAction],
    done: ({ message }) => {
      onClose();
      if (!isNew) onRenamed(textIn(message) || 'Saved');
    },
    opens: ({ stockVerificationUID, found }, verification) => {
      const id = stockVerificationUID ?? found?.uniqueId ?? verification?.uniqueId;
      return isNew && id !== undefined ? go('ScannerScreen', { uniqueId: id }) : undefined;
    },
    words: reasons,
  });
  const close = async () => {
    if (await mayClose(form.changed)) onClose();
  };
  return (
    <Dialog
      open
      title={isNew ? 'New Stock Verification' : 'Edit Name'}
      onClose={saving.running ? undefined : () => void close()}
      action={{
        label: isNew ? 'Start' : 'Save',
        loading: saving.running,
        onPress: () => form.submit(saving.run),
      }}
      cancel={{ label: 'Cancel', disabled: saving.running, onPress: () => void close() }}
    >
      <TextField label="Name" disabled={saving.running} {...form.field('name')} />
    </Dialog>
  );
}

interface CardProps {
  verification: Verification;
  /** How many codes have to be scanned again. */
  toScan: number;
  onRename: () => void;
  onRemove: () => void;
}

function VerificationCard({ verification, toScan, onRename, onRemove }: CardProps) {
  const {
    uniqueId,
    stock_verification_name: name,
    stock_verification_status: status,
    last_verified_by_name: verifiedBy,
  } = verification;
  const completed = isCompleted(verification);
  return (
    <Card>
      <View style={styles.head}>
        <Text tone="quiet" style={{ flex: 1 }}>
          {formatDate(verification.start_datetime, 'DD MMM, YYYY | hh:mm A')}
        </Text>
        <Menu
          label={name}
          items={[
            { label: 'Edit', icon: 'edit', onPress: onRename },
            { label: 'Remove', icon: 'trash-alt', danger: true, onPress: onRemove },
          ]}
        />
      </View>
      <Text kind="heading">{['Stock Verification', name].filter(Boolean).join(' - ')}</Text>
      <Text tone="quiet">
        {textIn(verifiedBy)
          ? `Modified by ${verifiedBy}`
          : `Started by ${textIn(verification.start_by_name)}`}
      </Text>
      <View style={styles.state}>
        <Icon name="layer-group" size={14} />
        <Text style={{ flex: 1 }}>{`Verified Resources: ${scannedIn(verification)}`}</Text>
        <Status
          icon="check-circle"
          word={completed || !status ? 'Completed' : 'Pending'}
          tone={completed ? 'green' : 'amber'}
        />
      </View>
      {toScan > 0 && <Text tone="red">{codesToScan(toScan, completed)}</Text>}
      <Button
        full
        kind="tint"
        label={completed ? 'Completed' : 'Continue'}
        onPress={() => void go('FacultyScannedResourceList', { uniqueId, stockVerificationName: name })}
      />
    </Card>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', marginTop: -space.small, marginRight: -space.medium },
  state: { flexDirection: 'row', alignItems: 'center', gap: space.small },
});
