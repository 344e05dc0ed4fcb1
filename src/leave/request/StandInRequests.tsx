import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { acceptStatus, Problem, readNow, useAction, useLoad } from '@/api';
import { isOneOf, sameId, show, toast } from '@/basics';
import {
  Button,
  Card,
  CardHead,
  DecisionDialog,
  EmptyState,
  Loaded,
  Screen,
  Section,
  space,
  Text,
} from '@/components';
import { useAccount } from '@/storage';
import { unknownService, useLeaveService } from '../service';
import { statusOf } from '../words';
import {
  answerStandIn,
  changedSince,
  getStandInRequests,
  isSameStandIn,
  reasons,
  type StandInRequest,
  standInAction,
} from './requests';

/**
 * These words go to the service unchanged as `request_status`, so they can't be reworded like
 * labels. The dialog has its own words for the button, 'Approve' for 'Accepted'.
 */
type Answer = 'Accepted' | 'Declined';

const questionOf = ({ request: { askedBy, days }, answer }: { request: StandInRequest; answer: Answer }) =>
  answer === 'Accepted'
    ? `${askedBy}, ${days}\nYou take over the duties of these days. Whether the leave is approved is for others to decide.`
    : `${askedBy}, ${days}\nSomebody else has to take over the duties of these days.`;

/** Colleagues who ask one to stand in for them. */
export default function StandInRequests() {
  const account = useAccount();
  const service = useLeaveService();
  // `service.value` is undefined until the service is known, and the load is held back until then
  // by its `when`. That is why `Loaded` below is given the loading and failed states of both.
  const load = useLoad(getStandInRequests(account, service.value));
  const [asked, setAsked] = useState<{ request: StandInRequest; answer: Answer }>();
  /** By request: what was typed for one colleague never goes to another. */
  const [comments, setComments] = useState<Record<string, string>>({});

  const answering = useAction({
    rowOf: ({ request }: { request: StandInRequest; answer: Answer; comment: string }) => String(request.id),
    before: async ({ request }) => {
      // The row in hand may be older than what the portal holds by now, so the list is read once
      // more before the answer goes out.
      const now = await readNow(getStandInRequests(account, service.value));
      const same = now.find(({ id }) => sameId(id, request.id));
      // Leave status, type of leave and days must all be equal. A request that has gone from the
      // list counts as changed too, as `same` is undefined then.
      if (same && isSameStandIn(same, request)) return;
      load.replace(now);
      // `failed` below knows this case by its message, so both places must use the same constant.
      throw new Problem('refused', { message: changedSince });
    },
    ask: ({ request, answer, comment }) =>
      answerStandIn(account, service.value ?? unknownService, request, answer, comment),
    accept: acceptStatus,
    // The later answer counts.
    mayRepeat: true,
    changes: [standInAction],
    // Other failures leave `asked` as it is. After a change the question itself is out of date, so
    // it is taken away, and the comment is kept under the request's id for the next try.
    failed: ({ message }, { request, comment }) => {
      if (message !== changedSince) return;
      setComments({ ...comments, [String(request.id)]: comment });
      setAsked(undefined);
    },
    done: () => show(toast('Request status updated successfully...')),
    words: reasons,
  });

  const answer = (request: StandInRequest, wanted: Answer) => {
    const { leaveStatus } = request;
    // The dialog opens only for a leave that is 'Applied'. If it is 'Approved' and Decline is
    // pressed, the toast says: Unable to 'Reject' responsible request, as leave is already
    // 'Approved'.
    if (isOneOf(leaveStatus, 'Applied')) return setAsked({ request, answer: wanted });
    const verb = wanted === 'Accepted' ? 'Accept' : 'Reject';
    show(toast(`Unable to '${verb}' responsible request, as leave is already '${leaveStatus}'.`, 'long'));
  };
  // With nothing asked this is the text 'undefined'. As the dialog's key it makes React mount a
  // fresh dialog for another request, so that no state of the former one is carried over.
  const id = String(asked?.request.id);

  return (
    <Screen refreshing={load.refreshing} onRefresh={load.refresh}>
      <Section title="Responsible Request">
        <Text tone="quiet">
          Colleagues ask you to take over their duties while they are on leave. Accepting does not approve
          their leave.
        </Text>
      </Section>
      <Loaded
        load={{
          value: load.value,
          loading: load.loading || service.loading,
          failed: load.failed || service.failed,
          refresh: service.failed ? service.refresh : load.refresh,
        }}
      >
        {(requests) =>
          requests.length > 0 ? (
            requests.map((request) => (
              <RequestCard
                key={request.id}
                request={request}
                onAnswer={(wanted) => answer(request, wanted)}
              />
            ))
          ) : (
            <EmptyState icon="hand-holding" text="Currently, no active requests are available." />
          )
        }
      </Loaded>
      <DecisionDialog
        key={id}
        open={asked !== undefined}
        title={asked?.answer === 'Accepted' ? 'Accept Request' : 'Decline Request'}
        message={asked && questionOf(asked)}
        label="Comment"
        placeholder="Enter comment here..."
        maxLength={500}
        decisions={
          asked
            ? [
                {
                  label: asked.answer === 'Accepted' ? 'Approve' : 'Decline',
                  decide: (comment) => answering.run({ ...asked, comment }),
                },
              ]
            : []
        }
        typed={comments[id]}
        onClose={(typed) => {
          setComments({ ...comments, [id]: typed });
          setAsked(undefined);
        }}
      />
    </Screen>
  );
}

function RequestCard({ request, onAnswer }: { request: StandInRequest; onAnswer: (answer: Answer) => void }) {
  const { status, comment } = request;
  // An exact comparison is enough, because `standInsIn` has already brought the status into one
  // form: 'PENDING' arrives here as 'Pending'. With any other status the card shows that status
  // and no buttons.
  const isOpen = status === 'Pending';
  return (
    <Card>
      <CardHead title={request.leaveType} status={!isOpen && statusOf(status)} />
      <Text>{request.askedBy}</Text>
      <Text tone="quiet">{request.days}</Text>
      {!!comment && <Text tone="quiet">{comment}</Text>}
      {isOpen && (
        <View style={styles.buttons}>
          <Button kind="plain" label="Decline" onPress={() => onAnswer('Declined')} />
          <Button kind="tint" label="Accept" onPress={() => onAnswer('Accepted')} />
        </View>
      )}
    </Card>
  );
}

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', gap: space.small },
});
