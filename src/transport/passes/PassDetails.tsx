import { acceptStatus, useAction } from '@/api';
import { confirm, isOneOf, sameId, show, snackbar } from '@/basics';
import { Amount, Button, Card, PageTitle, ProgressDialog, Row, Screen, Section, Status } from '@/components';
import { goBack, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { Availability } from '../Availability';
import { passStatus, validityOf } from './PassCard';
import { cancelPass, passesAction, readPasses } from './requests';

/** One bus pass with its timetable; a learner may take back one that waits. */
export default function PassDetails() {
  const { busPass: pass } = useParams<'BussPassDetails'>();
  const account = useAccount();
  const cancelling = useAction({
    ask: () => cancelPass(account, pass.uniqueId),
    accept: acceptStatus,
    arrived: async () => {
      const now = (await readPasses(account)).find(({ uniqueId }) => sameId(uniqueId, pass.uniqueId));
      return isOneOf(now?.status, 'cancelled') ? {} : undefined;
    },
    changes: [passesAction],
    done: ({ message }) => {
      show(snackbar(message ?? 'The request is cancelled.', 'long'));
    },
    opens: () => void goBack(),
    words: { failed: (message) => snackbar(message ?? 'Fail to featch the data', 'long') },
  });
  const cancel = async () => {
    if (
      await confirm({
        title: 'Confirmation',
        message: 'Are you sure you want to proceed?',
        yes: 'OK',
        no: 'Cancel',
      })
    )
      void cancelling.run();
  };
  return (
    <Screen
      footer={
        account.kind === 'learner' &&
        isOneOf(pass.status, 'pending') && (
          <Button full kind="tint" label="Cancel Request" onPress={() => void cancel()} />
        )
      }
    >
      <PageTitle text={pass.routeName} />
      <Card>
        {!!pass.status && <Status {...passStatus(pass)} />}
        {pass.amount !== undefined && (
          <Row label="Amount" value={<Amount value={String(pass.amount).trim()} />} />
        )}
        <Row label="Pass Validity" value={validityOf(pass)} />
      </Card>
      <Section title="Timetable">
        <Card>
          <Availability occurrences={pass.occurrence} stop={pass.userStopName} />
        </Card>
      </Section>
      <ProgressDialog open={cancelling.running} text="Cancelling..." />
    </Screen>
  );
}
