import { useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { firstRows, isDone, useAction, useLoad, useUploadProgress } from '@/api';
import { ResultDialog } from '@/components';
import { goBack, replaceScreen, useKeptForm } from '@/navigation';
import { useAccount } from '@/storage';
import { type EventRow, getPostedEvents, postedEvents, reasons, timeToRead } from '../requests';
import { keepChanges } from './drafts';
import { EventFields } from './EventFields';
import { type EventForm, emptyEvent, eventProblems } from './eventForm';
import { findPosted, getCategories, postEvent } from './requests';

/** Posts an event of the institute. */
export default function PostEvent() {
  const account = useAccount();
  const categories = useLoad(getCategories(account));
  const [posted, setPosted] = useState<string>();
  const { percent, watch } = useUploadProgress();
  const { key } = useRoute();
  const form = useKeptForm<EventForm>({
    name: 'event to post',
    keep: ({ banner, pictures, ...typed }) => typed,
    start: { ...emptyEvent, yearId: account.yearId ?? '' },
    check: (event) => eventProblems(event),
  });
  const posting = useAction<EventForm, EventRow[]>({
    draft: form.draft,
    ask: (event, _, signal) => postEvent(account, event, watch(event, signal)),
    before: () => firstRows(getPostedEvents(account)),
    arrived: (event, before) => findPosted(account, event, before),
    accept: isDone,
    changes: [postedEvents],
    earlierText:
      'Your event has been posted as you first sent it. It opens now with what you have changed since.',
    earlier: async ({ found }, sent) => {
      await keepChanges(account, found.eventId, form.typed, sent);
      form.saved();
      const { eventId, Title: title, streamId, aca_yr: yearId = account.yearId }: EventRow = found;
      void replaceScreen(key, 'EventsEditFormScreen', { eventId, title, streamId, yearId });
    },
    done: ({ message }) => {
      form.saved();
      setPosted(message ?? '');
    },
    words: reasons,
  });

  return (
    <>
      <EventFields
        form={form}
        action="Post Event"
        sending="Posting event..."
        percent={percent}
        pictureTypes={['image/*']}
        categories={{
          options: categories.value ?? [],
          loading: categories.loading,
          failed: categories.failed,
          retry: () => void categories.refresh(),
        }}
        running={posting.running}
        callOff={posting.callOff}
        onSubmit={() => form.submit(posting.run)}
      />
      <ResultDialog
        open={posted !== undefined}
        text={posted}
        closeAfter={timeToRead(posted)}
        onClose={() => void goBack()}
      />
    </>
  );
}
