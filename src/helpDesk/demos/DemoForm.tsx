/*
 * Books a demo: the values are kept while typing, checked, sent, and answered with a dialog that
 * leads back. The chosen day drives a load of its own, the hours on offer, and the check of the
 * hour depends on that load. For a booking whose answer is in doubt, `foundNew` gets the first
 * rows of the demo list and a rule for recognising the new one.
 */
import { useState } from 'react';
import { firstRows, foundNew, isDone, toLoad, useAction, useLoad } from '@/api';
import { formatDate, listIn, noonOf, saysWhatWasSent } from '@/basics';
import {
  Button,
  Choice,
  Choices,
  DateField,
  optionsFrom,
  ResultDialog,
  Screen,
  TextField,
} from '@/components';
import { goBack, useKeptForm } from '@/navigation';
import { type Account, type Id, useAccount } from '@/storage';
import { actionWords, call, demosAction, getDemos, getModules, onboarding, thanks, words } from '../requests';

interface Form {
  name: string;
  module: string;
  attendees: Id[];
  day: string;
  /** "10:00:00-11:00:00" */
  slot: string;
}

/**
 * The id stays as it came, since it is sent back among the attendees. A missing first or last name
 * is dropped before the join, so the label has no stray space.
 */
const getStaff = ({ instituteId }: Account) =>
  toLoad(
    call,
    'api-app/employee/employee.php',
    'getEmployeeDetails',
    { institute_id: instituteId, department: '', search: '' },
    ({ data }) =>
      listIn<{ FacultyId: Id; FirstName?: string; LastName?: string }>(data).map(
        ({ FacultyId, FirstName, LastName }) => ({
          value: FacultyId,
          label: [FirstName, LastName].filter(Boolean).join(' '),
        }),
      ),
    { name: 'staff for a demo', onReturn: false, words },
  );

/**
 * The reply holds groups of hours, hence the flattening into one list. Start and end travel as one
 * value, which `ask` splits at the hyphen again, so neither time may contain one. With no day
 * chosen yet, `when` holds the request back.
 */
const getSlots = ({ userId }: Account, day: string) =>
  toLoad(
    call,
    onboarding,
    'GetTimeSlotList',
    { emp_id: userId, start_date: day, end_date: day, isAvailable: '' },
    ({ data }) =>
      listIn(data)
        .flatMap((group) => listIn<{ start_time: string; end_time: string }>(group))
        .map(({ start_time, end_time }) => ({
          value: `${start_time}-${end_time}`,
          label: `${start_time} - ${end_time}`,
        })),
    { when: day !== '', onReturn: false, words },
  );

/** Books a demonstration in a free hour. */
export default function DemoForm() {
  const account = useAccount();
  const modules = useLoad(getModules());
  const staff = useLoad(getStaff(account));
  // A copy of the day in the form, needed because the hours are loaded before the form exists,
  // whose check reads them. It is set during rendering, which makes React render again at once;
  // the comparison before `setDay` keeps that from going on for ever.
  const [day, setDay] = useState('');
  const slots = useLoad(getSlots(account, day));
  const form = useKeptForm<Form>({
    name: 'demo',
    // The values are plain texts and ids, so all of them can be kept; the ticket form has to leave
    // its files out.
    keep: (typed) => typed,
    start: { name: '', module: '', attendees: [], day: '', slot: '' },
    // Gives a message for each field that is wrong and `undefined` for one that is right. Without
    // a loaded list of hours no slot passes, so a draft that comes back with an hour still has to
    // wait for the portal's offer.
    check: (values) => ({
      name: values.name ? undefined : 'Please Enter Meeting Name.',
      module: values.module ? undefined : 'Please Select Module.',
      attendees: values.attendees.length > 0 ? undefined : 'Please Select Attendees.',
      day: values.day ? undefined : 'Please Select Date.',
      // An hour of another day counts only where this day offers it too.
      slot: slots.value?.some(({ value }) => value === values.slot) ? undefined : 'Please Select Time Slot.',
    }),
  });
  // Also the day that comes back after a restart.
  if (form.values.day !== day) setDay(form.values.day);
  // Stays undefined until a booking succeeds. An empty string also means booked, when neither the
  // list nor the answer names an id, so compare with `undefined` and do not test for truth.
  const [booked, setBooked] = useState<string>();
  const booking = useAction<Form, string[]>({
    draft: form.draft,
    // A slot of "10:00:00-11:00:00" becomes the start "10:00:00" and the end "11:00:00". The form
    // has one module, but the call takes a list, so it is wrapped.
    ask: ({ name, module, attendees, day: date, slot }: Form) => {
      const [start_time, end_time] = slot.split('-');
      return call(onboarding, 'AddClientDemoFromHelpDesk', {
        meeting_name: name,
        iid: account.instituteId,
        meeting_type: 'demo',
        module_id_array: [module],
        client_attendees: attendees,
        ov_team_attendees: [],
        demo_date: noonOf(date),
        start_time,
        end_time,
        online_offline_meeting: '',
        facultyId: account.userId,
        timeslotUID: '',
      });
    },
    accept: isDone,
    ...foundNew({
      rows: () => firstRows(getDemos(account)),
      idOf: ({ uniqueid }) => uniqueid,
      // Name and day decide. The listed date is first brought into the form's own shape, such as
      // 2027-02-04, because the two are compared as texts; an empty result is passed on as
      // `undefined`.
      isSent: (one, { name, day: date }: Form) =>
        saysWhatWasSent(
          [one.meeting_name, name],
          [formatDate(one.demo_date, 'YYYY-MM-DD') || undefined, date],
        ),
    }),
    changes: [demosAction, 'GetTimeSlotList'],
    // The id of the row found in the list goes before the `UID` of the answer. The draft is marked
    // as saved only here, so a failed try leaves the typed values alone.
    done: ({ UID = '', found }) => {
      form.saved();
      setBooked(String(found?.uniqueid ?? UID));
    },
    // Somebody else may have taken the hour.
    failed: () => void slots.refresh(),
    words: actionWords,
  });
  // After a booking the button stays disabled, so the same demo cannot be sent again from behind
  // the dialog.
  return (
    <Screen
      footer={
        <Button
          full
          label="Schedule Demo"
          loading={booking.running}
          disabled={booked !== undefined}
          onPress={() => form.submit(booking.run)}
        />
      }
    >
      <TextField
        label="Meeting Name"
        required
        placeholder="Enter Meeting Name"
        maxLength={250}
        {...form.field('name')}
      />
      <Choice
        label="Module"
        placeholder="Select Module"
        required
        {...optionsFrom(modules)}
        {...form.field('module')}
      />
      <Choices<Id>
        label="Attendees"
        placeholder="Select Attendees"
        required
        people
        {...optionsFrom(staff)}
        {...form.field('attendees')}
      />
      <DateField label="Date" required {...form.field('day')} />
      <Choice
        label="Time Slots"
        placeholder="Select Available Time Slots"
        required
        {...optionsFrom(slots)}
        emptyText="Time Slots Are Not Available for selected date."
        disabled={!day}
        {...form.field('slot')}
      />
      <ResultDialog
        open={booked !== undefined}
        title="You have successfully Added Demo."
        text={thanks('Demo', booked)}
        onClose={() => void goBack()}
      />
    </Screen>
  );
}
