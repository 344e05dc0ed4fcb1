/*
 * Shows one room request in a sliding sheet and lets anyone but a parent cancel it while it is
 * pending. Details exists only while there is an id; it loads the request and reports how a
 * cancellation ended. RoomSheet then asks its owner to close the sheet and shows the outcome in a
 * dialog beside it.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { acceptStatus, readNow, useAction, useLoad } from '@/api';
import { confirm, toast, wordIn } from '@/basics';
import {
  Amount,
  Button,
  EmptyState,
  Loaded,
  ProgressDialog,
  ResultDialog,
  Row,
  SlidingSheet,
  space,
  Text,
} from '@/components';
import { type Id, useAccount } from '@/storage';
import { RoomFacts } from './RoomFacts';
import { cancelRequest, getRequest, type RoomRequest, requestsAction } from './requests';

interface Props {
  /** None keeps it closed. */
  id?: Id;
  /**
   * Must clear the id, since the sheet has no open state of its own.
   */
  onClose: () => void;
}

/** One request for a room, with what is paid and due. */
export function RoomSheet({ id, onClose }: Props) {
  // Kept here and not in Details, which is unmounted as soon as the id is cleared and would take
  // the message with it.
  const [result, setResult] = useState<{ failed: boolean; text: string }>();
  // The first call fixes the outcome and returns the callback for Details. An empty message falls
  // back to the default text as well as a missing one.
  const cancelled = (failed: boolean) => (message?: string) => {
    onClose();
    setResult({ failed, text: message || (failed ? 'Something went wrong' : 'The request is cancelled.') });
  };
  return (
    <>
      <SlidingSheet
        open={id !== undefined}
        onClose={onClose}
        closeOnPressMask
        draggable
        label="Room Request"
        contentStyle={styles.sheet}
      >
        <Text kind="title">Room Request</Text>
        {id !== undefined && <Details id={id} onDone={cancelled(false)} onFailed={cancelled(true)} />}
      </SlidingSheet>
      <ResultDialog
        open={result !== undefined}
        failed={result?.failed}
        text={result?.text}
        onClose={() => setResult(undefined)}
      />
    </>
  );
}

/**
 * Any other status, such as "rejected", counts as closed. An approved request is still open here,
 * though the cancel button is offered for pending ones only.
 */
const isOpen = (request?: RoomRequest) => ['pending', 'approved'].includes(wordIn(request?.request_status));

interface DetailsProps {
  id: Id;
  onDone: (message?: string) => void;
  onFailed: (message?: string) => void;
}

function Details({ id, onDone, onFailed }: DetailsProps) {
  const account = useAccount();
  const load = useLoad(getRequest(account, id));
  const cancelling = useAction({
    ask: () => cancelRequest(account, id),
    accept: acceptStatus,
    // What is cancelled may be gone altogether.
    arrived: async () => {
      // Reads the request anew instead of relying on the loaded copy. Still pending or approved
      // means the cancellation didn't take effect, hence undefined; otherwise an empty object
      // stands for the reply.
      const { request } = await readNow(getRequest(account, id));
      return isOpen(request) ? undefined : {};
    },
    changes: [requestsAction],
    done: ({ message }) => onDone(message),
    // Problems other than a refusal don't reach RoomSheet, so the sheet stays open and the button
    // can be pressed again.
    failed: ({ message }, _, problem) => {
      if (problem === 'refused') onFailed(message);
    },
    words: { offline: toast('Check your Internet connection!', 'long') },
  });
  // Nothing is sent until the question is answered with yes.
  const cancel = async () => {
    const sure = await confirm({
      title: 'Cancel this request?',
      message: 'The hostel will no longer keep a room for it.',
      yes: 'Cancel Request',
      no: 'Back',
    });
    if (sure) void cancelling.run();
  };
  return (
    <Loaded load={load} count={1}>
      {({ request, paid, due }) =>
        request ? (
          <View style={{ gap: space.medium }}>
            <RoomFacts request={request} />
            <Row label="Paid" value={<Amount kind="strong" tone="green" value={paid} />} />
            <Row
              label="Due"
              value={<Amount kind="strong" tone={Number(due) > 0 ? 'red' : 'plain'} value={due} />}
            />
            {account.kind !== 'parent' && wordIn(request.request_status) === 'pending' && (
              <Button full kind="tint" label="Cancel Request" onPress={() => void cancel()} />
            )}
            <ProgressDialog open={cancelling.running} text="Cancelling..." />
          </View>
        ) : (
          <EmptyState icon="building" text="This request is no longer there." />
        )
      }
    </Loaded>
  );
}

const styles = StyleSheet.create({ sheet: { padding: space.page, gap: space.medium } });
