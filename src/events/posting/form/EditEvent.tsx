import { useRef, useState } from 'react';
import { type ApiCallResult, isDone, readNow, useAction, useLoad, useUploadProgress } from '@/api';
import { confirm, mayLose, neverCame, sameId } from '@/basics';
import { Loaded, ProgressDialog, ResultDialog, Screen, type ShownFile } from '@/components';
import { goBack, useKeptForm, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { type EventRecord, getPostedEvent, postedEvents, reasons, timeToRead } from '../requests';
import { draftOf } from './drafts';
import { EventFields } from './EventFields';
import {
  type EventForm,
  eventProblems,
  readEvent,
  type Slot,
  usualCategories,
  withoutTwins,
} from './eventForm';
import { isPicked } from './pictures';
import { findUpdated, isStored, removeBanner, removePicture, removeSlot, updateEvent } from './requests';

/** Changes an event that one has posted. */
export default function EditEvent() {
  const { eventId } = useParams<'EventsEditFormScreen'>();
  // Only as it is now: what was known before would be written over later changes.
  const [stored, setStored] = useState<EventRecord>();
  const { failed, refresh } = useLoad({
    ...getPostedEvent(eventId),
    // An answer that another screen has asked for wouldn't reach `done`.
    name: 'eventToEdit',
    onReturn: false,
    done: setStored,
  });
  if (stored) return <Editing stored={stored} onRemoved={setStored} />;
  return (
    <Screen>
      <Loaded load={{ value: undefined, loading: !failed, failed, refresh }}>{() => null}</Loaded>
    </Screen>
  );
}

const categories = { options: usualCategories.map((name) => ({ value: name, label: name })) };

interface Removal {
  /** Names what is taken out: the id of a day or the address of a picture. */
  what: string;
  text: string;
  send: () => Promise<ApiCallResult>;
  /** What is left, at the portal and in the form. */
  stored: Partial<EventRecord>;
  typed: Partial<EventForm>;
}

interface Props {
  stored: EventRecord;
  onRemoved: (left: EventRecord) => void;
}

function Editing({ stored, onRemoved }: Props) {
  const account = useAccount();
  const event = useParams<'EventsEditFormScreen'>();
  const [updated, setUpdated] = useState<string>();
  const { percent, watch } = useUploadProgress();
  const [removal, setRemoval] = useState<string>();
  const start = readEvent(stored, event.yearId);
  const form = useKeptForm<EventForm>({
    ...draftOf(event.eventId),
    start,
    check: (values) => eventProblems(values, true),
    rowIds: { slots: ({ dateTimeUid }) => dateTimeUid, coordinators: ({ name }) => name },
    whole: { banner: ([file]) => file?.name },
  });
  const { slots, pictures } = form.values;
  /** New pictures that are there though the answer got lost. The portal names them anew, so only this tells them. */
  const arrived = useRef<ShownFile[]>([]);

  const updating = useAction({
    latest: async (_: EventForm) => {
      const told = { ...stored, ...(await readNow(getPostedEvent(event.eventId))) };
      const now = form.onTop(readEvent(told, event.yearId));
      const toSend = now.pictures.filter((one) => !arrived.current.includes(one));
      return { ...now, slots: withoutTwins(now.slots), pictures: toSend };
    },
    ask: (values: EventForm, _, signal) => updateEvent(account, event, values, watch(values, signal)),
    arrived: async (values) => {
      const found = await findUpdated(event, values, start.banner[0]);
      if (found) arrived.current = values.pictures.filter(isPicked);
      return found;
    },
    overwrites: true,
    // Any word but this one is a yes.
    accept: ({ success, status }) => success === 'true' && status !== 'fail',
    changes: [postedEvents],
    done: ({ message }) => {
      form.saved();
      setUpdated(message ?? '');
    },
    words: reasons,
  });
  const update = async (values: EventForm) => {
    const unknown = neverCame(
      ['price', stored.Payment, values.fee],
      ['place', stored.Location, values.location],
    );
    if (await mayLose(unknown, 'event')) await updating.run(values);
  };
  const removing = useAction({
    rowOf: ({ what }: Removal) => what,
    ask: ({ send }) => send(),
    arrived: async ({ what }) => ((await isStored(event, what)) ? undefined : {}),
    accept: isDone,
    changes: [postedEvents],
    done: (_, left) => {
      onRemoved({ ...stored, ...left.stored });
      form.change(left.typed);
    },
    words: reasons,
  });
  const remove = (what: Removal) => {
    setRemoval(what.text);
    void removing.run(what);
  };
  const removeFile = async (what: Omit<Removal, 'text'>) => {
    const sure = await confirm({
      title: 'Delete this image?',
      message: 'It is deleted from the event at once.',
      yes: 'Delete',
    });
    if (sure) remove({ ...what, text: 'Deleting Image...' });
  };

  const onRemove = {
    slot: (slot: Slot) => {
      const typed = { slots: slots.filter((other) => other !== slot) };
      const { dateTimeUid: id } = slot;
      if (id === undefined) return form.change(typed);
      const left = Object.entries(stored.scheduleDetails ?? {}).filter(([other]) => !sameId(other, id));
      remove({
        what: String(id),
        text: 'Deleting schedule entry...',
        send: () => removeSlot(event, id),
        stored: { scheduleDetails: Object.fromEntries(left) },
        typed,
      });
    },
    banner: (file: ShownFile) => {
      // Without the new one it is the stored one again.
      if (isPicked(file)) return form.change({ banner: start.banner });
      void removeFile({
        what: file.uri,
        send: () => removeBanner(event, file),
        stored: { BannerImage: '' },
        typed: { banner: [] },
      });
    },
    picture: (file: ShownFile) => {
      const typed = { pictures: pictures.filter((other) => other !== file) };
      if (isPicked(file)) return form.change(typed);
      const left = Object.values(stored.OtherImages ?? {}).filter((uri) => uri !== file.uri);
      void removeFile({
        what: file.uri,
        send: () => removePicture(event, file),
        stored: { OtherImages: left },
        typed,
      });
    },
  };

  return (
    <>
      <EventFields
        form={form}
        action="Update Event"
        sending="Updating event..."
        percent={percent}
        pictureTypes={['image/jpeg', 'image/png']}
        categories={categories}
        running={updating.running}
        callOff={updating.callOff}
        onSubmit={() => form.submit(update)}
        onRemove={onRemove}
      />
      <ProgressDialog open={removing.running} text={removal} />
      <ResultDialog
        open={updated !== undefined}
        text={updated}
        closeAfter={timeToRead(updated)}
        onClose={() => void goBack()}
      />
    </>
  );
}
