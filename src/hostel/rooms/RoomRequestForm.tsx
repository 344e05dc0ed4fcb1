/*
 * Collects a wish for a room and sends it as a new hostel request. Three loads fill the choices,
 * the form checks the values, and the button hands a RoomWish to the sending action. Its outcome
 * lands in one result state, which opens the dialog, blocks the button meanwhile and decides
 * whether closing leaves the screen.
 */
import { useState } from 'react';
import { acceptStatus, foundNew, readNow, useAction, useLoad } from '@/api';
import { sameId, saysWhatWasSent, toast } from '@/basics';
import { Button, Checkbox, Choice, type Option, optionsFrom, ResultDialog, Screen } from '@/components';
import { getYearsOfInstitute } from '@/institute';
import { goBack, useForm } from '@/navigation';
import { type Id, useAccount } from '@/storage';
import {
  addRequest,
  getMessPackages,
  getRequests,
  getRoomTypes,
  type RoomWish,
  requestsAction,
  yearsForRoom,
} from './requests';

interface Form {
  year: Id;
  roomType: Id;
  withMess: boolean;
  messPackage: Id;
}

/** Asks for a room in the hostel, with or without its meals. */
export default function RoomRequestForm() {
  const account = useAccount();
  // The two settings stand after the spread so that they win over those of the shared loader.
  const years = useLoad({
    ...getYearsOfInstitute(account.kind, account.instituteId),
    when: account.kind !== 'parent',
    onReturn: false,
  });
  const roomTypes = useLoad(getRoomTypes(account));
  const packages = useLoad(getMessPackages(account));
  const form = useForm<Form>({
    start: { year: '', roomType: '', withMess: true, messPackage: '' },
    // A package is demanded only while the box is ticked. One picked before unticking stays in the
    // form, but the button then sends "" in its place.
    check: ({ year, roomType, withMess, messPackage }) => ({
      year: year === '' ? 'Please select an academic year' : undefined,
      roomType: roomType === '' ? 'Please select a room type' : undefined,
      messPackage: withMess && messPackage === '' ? 'Please select a mess package' : undefined,
    }),
  });
  const [result, setResult] = useState<{ failed: boolean; text: string }>();

  const sending = useAction<RoomWish, string[]>({
    ask: (wish) => addRequest(account, wish),
    accept: acceptStatus,
    ...foundNew({
      rows: () => readNow(getRequests(account)),
      idOf: ({ uniqueId }) => uniqueId,
      // A listed request carries the names of its room type and year, not their ids, so the ids of
      // the wish are first turned into the labels that the choices showed. An id without an option
      // yields "".
      isSent: (one, wish: RoomWish) => {
        const nameOf = (options: Option<Id>[] = [], id: Id) =>
          options.find(({ value }) => sameId(value, id))?.label ?? '';
        return saysWhatWasSent(
          [one.room_type_name, nameOf(roomTypes.value, wish.roomType)],
          [one.aca_yr_text, nameOf(years.value, wish.year)],
        );
      },
    }),
    changes: [requestsAction],
    done: ({ message }) => {
      form.saved();
      setResult({ failed: false, text: message || 'The room is requested.' });
    },
    // Only a refusal opens the dialog. After other problems no result is set, so the button stays
    // usable and the entries remain.
    failed: ({ message }, _, problem) => {
      if (problem === 'refused') setResult({ failed: true, text: message || 'Something went wrong' });
    },
    words: { offline: toast('Check your Internet connection!', 'long') },
  });
  // The result read here is that of the current render, so clearing it first does not disturb the
  // test. Success leaves the screen; a refusal keeps the form open for another try.
  const close = () => {
    setResult(undefined);
    if (!result?.failed) goBack();
  };
  return (
    <Screen
      footer={
        <Button
          full
          label="Request"
          loading={sending.running}
          disabled={result !== undefined}
          onPress={() =>
            form.submit(({ year, roomType, withMess, messPackage }) =>
              sending.run({ year, roomType, messPackage: withMess ? messPackage : '' }),
            )
          }
        />
      }
    >
      <Choice<Id>
        label="Academic Year"
        required
        {...optionsFrom(years)}
        options={yearsForRoom(years.value, account)}
        {...form.field('year')}
      />
      <Choice<Id> label="Room Type" required {...optionsFrom(roomTypes)} {...form.field('roomType')} />
      <Checkbox label="With a mess package" {...form.field('withMess')} />
      {form.values.withMess && (
        <Choice<Id> label="Mess Package" required {...optionsFrom(packages)} {...form.field('messPackage')} />
      )}
      <ResultDialog open={result !== undefined} failed={result?.failed} text={result?.text} onClose={close} />
    </Screen>
  );
}
