/*
 * Shows invitations to write a course together and lets one side approve or decline them. What
 * differs between the sides comes from `deciders`: the texts, whether cards fold, and which
 * request a decision is about. A press on a card goes to `decide`, which finds that request and
 * opens the dialog; the dialog's answer goes through the action, which checks the request again
 * before sending. Unsent comments are kept per request.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { isDone, noConnection, reload, useAction, useLoad } from '@/api';
import { capitalised, show, toast } from '@/basics';
import { DecisionDialog, Filters, List, ResultDialog, Screen, Text } from '@/components';
import { type Id, useAccount, useKept } from '@/storage';
import { deciders } from './deciders';
import { RequestCard } from './RequestCard';
import {
  type CollaborationCard,
  collaborationLists,
  type Decider,
  type Decision,
  decideRequest,
  findDecision,
  getCollaborationRequests,
  refuseMoved,
  type Status,
} from './requests';

/**
 * The empty text is a status of its own here, the one for requests still waiting, and not a
 * missing filter.
 */
const filters: { value: Status; label: string }[] = [
  { value: '', label: 'Pending for approval' },
  { value: 'approved', label: 'Approved' },
  { value: 'declined', label: 'Declined' },
];

/**
 * A decision before its comment is written. The dialog adds the comment when it sends.
 */
interface Deciding extends Omit<Decision, 'comment'> {
  /** Whom and what it is about. */
  about: string;
}

/** Invitations to write a course together, for one of those who decide about them. */
export function CollaborationList({ decider }: { decider: Decider }) {
  const { emptyText, folds, mark, request, maxLength } = deciders[decider];
  const account = useAccount();
  const [status, setStatus] = useState<Status>('');
  const load = useLoad(getCollaborationRequests(account, decider, status));
  // Ids of unfolded cards. It matters only where the decider's cards fold; elsewhere each card is
  // open.
  const [opened, setOpened] = useState<string[]>([]);
  /** By card, the one of those invited about whom is decided. */
  const [chosen, setChosen] = useState<Record<string, string>>({});
  const [deciding, setDeciding] = useState<Deciding>();
  /** By request, what was typed about it and not sent. */
  const typed = useKept<Record<Id, string>>(account, `collaborationDecisions.${decider}`, {});
  // Undefined means that no result is shown, so the text itself opens and closes the dialog.
  const [answer, setAnswer] = useState<string>();

  // Keeps one comment per request and leaves the others alone. An empty comment removes its entry,
  // so the kept record doesn't fill up with blanks.
  const keep = (requestId: Id, comment: string) => {
    const { [requestId]: _, ...others } = typed.value;
    typed.change(comment ? { ...others, [requestId]: comment } : others);
  };

  const { run } = useAction<Decision, Status>({
    // The status here is the decision's, which hides the filter's of the same name: approving and
    // declining one request give different keys.
    rowOf: ({ status, requestId }) => `${status} ${requestId}`,
    // Only the request's id is taken from the decision, so `status` is the filter's: the list in
    // which the request was seen.
    before: async ({ requestId }) => {
      await refuseMoved(account, decider, status, requestId);
      // What is returned here reaches `arrived` as `from`, so the search for a decision that may
      // have got through knows where the request stood before.
      return status;
    },
    ask: (decision) => decideRequest(account, decider, decision),
    accept: isDone,
    arrived: (decision, from) => findDecision(account, decider, decision, from),
    changes: collaborationLists,
    // An accepted reply with an empty message still needs a text, as the dialog should say
    // something.
    done: ({ message }) => setAnswer(message || 'The request has been updated.'),
    // Somebody else may have decided meanwhile.
    failed: (_reply, _decision, problem) => {
      // A refusal means that the lists on screen are out of date, so they are fetched again. Other
      // failures leave them as they are.
      if (problem === 'refused') void reload(...collaborationLists);
    },
    words: {
      offline: noConnection.retryToast,
      // The portal's message is used only if its reply has a status; without one, or with an empty
      // message, the general text is shown.
      failed: (message, { status }) =>
        toast((status && message) || 'Something went wrong, please try again later'),
    },
  });

  // Opens the dialog if a request can be named for the card, and otherwise unfolds the card so
  // that somebody can be chosen.
  const decide = (card: CollaborationCard, to: Decision['status']) => {
    // Nobody chosen yet, or a choice no longer on the card, gives undefined. Whether that is
    // enough is up to the decider's `request`.
    const invited = card.others.find(({ id }) => id === chosen[card.id]);
    const { requestId, courseId } = request(card, invited?.id);
    if (requestId !== undefined) {
      // An absent name is left out along with its comma, so the text may be just the course title.
      const about = [invited?.invited.name, card.courseTitle].filter(Boolean).join(', ');
      return setDeciding({ status: to, requestId, courseId, about });
    }
    // The card may be in the list already. A second entry does no harm, since folding it filters
    // out each copy.
    setOpened([...opened, card.id]);
    show(toast('No faculty is selected to update.'));
  };

  return (
    <Screen ownScroll>
      <List
        {...load}
        rows={load.value ?? []}
        keyOf={({ id }) => id}
        emptyText={emptyText}
        header={
          <View>
            <Filters label="Status" options={filters} value={status} onChange={setStatus} />
            {folds && (
              <Text kind="note" tone="quiet">
                Note: Press on card to expand and select the faculty.
              </Text>
            )}
          </View>
        }
        renderRow={(card) => (
          <RequestCard
            card={card}
            decider={decider}
            mark={mark(card, status)}
            open={!folds || opened.includes(card.id)}
            onOpen={(open) =>
              setOpened(open ? [...opened, card.id] : opened.filter((one) => one !== card.id))
            }
            chosen={chosen[card.id]}
            onChoose={(id) => setChosen({ ...chosen, [card.id]: id })}
            onDecide={(to) => decide(card, to)}
          />
        )}
      />
      {deciding && (
        <DecisionDialog
          open
          title={capitalised(deciding.status)}
          message={deciding.about}
          label="Comment"
          placeholder="Comment here"
          maxLength={maxLength}
          note={maxLength ? `Max character limit ${maxLength}.` : undefined}
          typed={typed.value[deciding.requestId]}
          onTyped={(comment) => keep(deciding.requestId, comment)}
          decisions={[
            {
              label: capitalised(deciding.status),
              // Spreads the request and status fixed when the dialog opened, so a later change of
              // filter or choice doesn't redirect the decision.
              decide: (comment) => run({ ...deciding, comment }),
            },
          ]}
          onClose={(rest) => {
            // Stores the text under the request's id while `deciding` still names it, then closes
            // the dialog.
            keep(deciding.requestId, rest);
            setDeciding(undefined);
          }}
        />
      )}
      <ResultDialog
        open={answer !== undefined}
        text={answer}
        closeAfter={2000}
        onClose={() => setAnswer(undefined)}
      />
    </Screen>
  );
}
