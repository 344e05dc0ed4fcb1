/*
 * Opens the polls of a lecture as a full page and shows one of them at a time. `usePolls` holds
 * the list, the drafts and the sending; this component adds only the position in the list and
 * passes both on to `PollPage`, binding each callback to the poll in view.
 */
import { useState } from 'react';
import { ErrorState, FullPage, ProgressDialog, Screen, Spinner } from '@/components';
import pollPicture from '@/images/poll.png';
import { EmptyPoll } from './EmptyPoll';
import { PollPage } from './PollPage';
import type { PolledSession } from './requests';
import { usePolls } from './usePolls';

interface Props extends PolledSession {
  onClose: () => void;
}

/** The polls of one lecture, over the screen that lists it. */
export function StudentPoll({ onClose, ...session }: Props) {
  const polls = usePolls(session);
  const { load } = polls;
  const [at, setAt] = useState(0);
  const list = load.value ?? [];
  // Undefined while loading, after a failure without a value and for an empty list; the screen
  // below then tells these cases apart.
  const poll = list[at];
  // `mayClose` may have to ask the learner first, so the page stays open until it answers, and
  // remains so on "Stay".
  const close = async () => {
    if (await polls.mayClose()) onClose();
  };
  return (
    <FullPage open title="Session Poll" onClose={close}>
      {poll ? (
        <PollPage
          poll={poll}
          place={{ at, count: list.length, onMove: setAt }}
          submitted={polls.isSent(poll)}
          answers={polls.answersTo(poll)}
          onAnswer={(questionId, given) => polls.answer(poll, questionId, given)}
          onSubmit={() => polls.send(poll)}
        />
      ) : (
        <Screen refreshing={load.refreshing} onRefresh={load.refresh}>
          {load.loading && <Spinner large />}
          {load.failed && <ErrorState onRetry={load.refresh} />}
          {!load.loading && !load.failed && (
            <EmptyPoll picture={pollPicture} text="Polls are not available for this session at the moment." />
          )}
        </Screen>
      )}
      <ProgressDialog open={polls.sending} text="Submitting..." />
    </FullPage>
  );
}
