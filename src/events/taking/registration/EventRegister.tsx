/*
 * Shows the institute's questions for an event, sends the answers with their files, and leads on
 * to the payment or a confirmation. The answers are kept as a form under the event's id. After
 * sending, the participant id becomes the switch: once it is set, the button is disabled and
 * either the confirmation or the payment opens. Closing either leaves the screen, as does a
 * registration that turns out to exist already.
 */
import { useState } from 'react';
import { readNow, useAction, useLoad, useUploadProgress } from '@/api';
import { plainText, show, toast } from '@/basics';
import {
  type Asked,
  type AskedAnswers,
  AskedField,
  Button,
  Loaded,
  ProgressDialog,
  ResultDialog,
  Screen,
  Text,
  withoutFiles,
} from '@/components';
import { closeScreen, useKeptForm, useParams, useStaysInView } from '@/navigation';
import type { PickedFile } from '@/platform/files';
import { type Id, useAccount } from '@/storage';
import { PayForEvent } from '../../paying/PayForEvent';
import { feeOf } from '../../records';
import { members } from '../members';
import { PriceBar } from '../PriceBar';
import { getParticipantId } from '../page/requests';
import { offline, registrationShows } from '../requests';
import { checkAnswers, writeAnswers, wrongEmail } from './form';
import { getFields, register } from './requests';

/**
 * 5,242,880 bytes; a file of exactly this size still passes.
 */
const largest = 5 * 1024 * 1024;
const oneFile = {
  types: ['image/*', 'application/pdf'],
  // A file whose size is unknown counts as 0 and is accepted. However many files are too large,
  // one message is shown.
  judge: (picked: PickedFile[]) => {
    const accepted = picked.filter(({ size = 0 }) => size <= largest);
    return { accepted, said: accepted.length < picked.length ? [toast('Max file size: 5 MB')] : [] };
  },
};

/** Registers for an event; where that costs something, the payment follows at once. */
export default function EventRegister() {
  const event = useParams<'EventRegister'>();
  const { eventId, instituteId, amount } = event;
  const account = useAccount();
  // Both can be false, for a fee that is neither zero nor payable. The button then says 'Register'
  // and the screen closes after sending.
  const { free, payable } = feeOf(amount);
  const load = useLoad(getFields(account, eventId, instituteId));
  const fields = load.value ?? [];
  // Kept per event, so the answers for one event don't appear in the form of another. Files are
  // left out of what is kept.
  const form = useKeptForm<AskedAnswers>({
    name: `registration for event ${eventId}`,
    keep: withoutFiles,
    start: {},
    check: (answers) => checkAnswers(fields, answers),
  });
  // Undefined means not registered here yet. An empty text is a different state: registered, but
  // without a known id.
  const [participantId, setParticipantId] = useState<Id>();
  const { percent, watch } = useUploadProgress();

  // Whatever ends the payment, one is back at the event and not at a form that could be sent twice.
  const leave = () => closeScreen(members[account.kind].register ?? 'EventRegister');

  // A free event goes on to the confirmation even with an empty id. A payment can't start without
  // one, so with a fee of 250 and no id the screen closes, and the payment is left to the event's
  // page.
  const registered = (id: Id = '') => {
    form.saved();
    if (!free) show(toast('Event has been registered successfully !'));
    if (free || (payable && id)) setParticipantId(id);
    else leave();
  };
  // Reads the participant id afresh; an empty result means that no registration was found.
  const findMine = () => readNow(getParticipantId(account, eventId, instituteId));
  const sending = useAction<{ fields: Asked[]; answers: AskedAnswers }>({
    ask({ fields, answers }, _, signal) {
      // The same files are given to the upload watcher and to the request, so the progress belongs
      // to what is sent.
      const written = writeAnswers(fields, answers);
      return register(account, event, written, watch(written.files, signal));
    },
    // Success comes as the text 'true', and the status can still contradict it: 'true' with the
    // status 'Fail' is a refusal.
    accept: ({ success, status }) => success === 'true' && String(status).toLowerCase() !== 'fail',
    // Checks whether a registration exists by looking for the participant. The id is wrapped under
    // the name that a normal reply uses, so both can be handled by registered.
    arrived: async () => {
      const id = await findMine();
      return id ? { event_participant_UID: id } : undefined;
    },
    changes: registrationShows,
    earlier: ({ event_participant_UID }) => registered(event_participant_UID),
    done: ({ event_participant_UID }) => registered(event_participant_UID),
    // Refused because one is registered already: the event's page knows what is left to do.
    failed: async (_reply, _sent, kind) => {
      // Other failures leave the form as it is. A lookup that fails counts as no registration, so
      // the answers aren't given up on a guess.
      if (kind !== 'refused' || !(await findMine().catch(() => undefined))) return;
      form.saved();
      leave();
    },
    words: {
      ...offline,
      // Without a message from the server, the words depend on whether success was 'true' and just
      // the status said otherwise.
      failed: (message, { success }) =>
        toast(message ?? (success === 'true' ? 'Something went wrong' : 'Failed to register'), 'long'),
    },
  });

  // Percent is undefined when no upload is being measured, so the progress dialog stays closed
  // then.
  const uploads = sending.running && percent !== undefined;
  useStaysInView(uploads);
  // The button appears once the fields have loaded. Before that the list of fields is empty and
  // the check would find nothing missing.
  const submit = () =>
    form.submit(
      (answers) => sending.run({ fields, answers }),
      (problem) => show(toast(problem === wrongEmail ? problem : 'Please fill all required fields')),
    );

  return (
    <Screen
      footer={
        load.value && (
          <PriceBar free={free} amount={amount}>
            <Button
              arrow
              label={payable ? 'Proceed to pay' : 'Register'}
              loading={sending.running}
              disabled={participantId !== undefined}
              onPress={submit}
            />
          </PriceBar>
        )
      }
    >
      <Text kind="title" role="heading">
        {plainText(event.eventTitle ?? '')}
      </Text>
      <Loaded load={load} count={4} height={72}>
        {(asked) =>
          asked.map((field) => (
            <AskedField
              key={field.id}
              asked={field}
              files={oneFile}
              disabled={sending.running}
              {...form.field(field.id)}
            />
          ))
        }
      </Loaded>
      <ProgressDialog
        open={uploads}
        text="Sending your answers ..."
        percent={percent}
        callOff={sending.callOff}
      />
      <ResultDialog
        open={free && participantId !== undefined}
        title="You are registered"
        text="Your ticket is on the page of the event."
        onClose={leave}
      />
      <PayForEvent
        of={
          payable && participantId !== undefined
            ? { uniqueid: eventId, participantId, instituteId, amount, eventTitle: event.eventTitle }
            : undefined
        }
        onClose={leave}
      />
    </Screen>
  );
}
