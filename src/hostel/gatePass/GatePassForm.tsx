import { useState } from 'react';
import { acceptStatus, firstRows, foundNew, useAction, useLoad } from '@/api';
import { formatDate, sameId, saysWhatWasSent, show, timeIn, toast } from '@/basics';
import { Button, Choice, DateField, optionsFrom, Screen, TextField, TimeField } from '@/components';
import { goBack, useKeptForm } from '@/navigation';
import { type Id, useAccount } from '@/storage';
import {
  addPass,
  getInstitutes,
  getPasses,
  getReasons,
  getResidents,
  otherReason,
  type PassWish,
  passesAction,
  type Resident,
} from './requests';
import { problemOf, refusalOf, type Stay } from './rules';

interface Form extends Stay {
  institute?: Id;
  resident?: Resident;
  reason: string;
  other: string;
  remarks: string;
}

const start: Form = {
  leaveDay: '',
  leaveTime: '',
  returnDay: '',
  returnTime: '',
  reason: '',
  other: '',
  remarks: '',
};

/** Asks for a gate pass: residents for themselves, staff for a resident. */
export default function GatePassForm() {
  const account = useAccount();
  const isStaff = account.kind === 'faculty';
  const form = useKeptForm<Form>({
    name: 'gate pass',
    keep: (typed) => typed,
    start,
    check: (values) => ({
      institute: !isStaff || values.institute ? undefined : 'Please select Institute',
      resident: !isStaff || values.resident ? undefined : 'Please select student',
      leaveDay: values.leaveDay ? undefined : 'Please select departure date',
      leaveTime: values.leaveTime ? undefined : 'Please select departure time',
      returnDay: values.returnDay ? undefined : 'Please select return date',
      returnTime: values.returnTime ? problemOf(values) : 'Please select return time',
      reason: values.reason ? undefined : 'Please select resason',
      other:
        values.reason !== otherReason || values.other.trim() ? undefined : 'Please specify other resason',
    }),
  });
  const { values } = form;
  const { institute = '', resident, reason } = values;
  const [search, setSearch] = useState('');
  const institutes = useLoad(getInstitutes(account));
  const residents = useLoad(getResidents(institute, search));
  const reasons = useLoad(getReasons(account, isStaff ? institute : account.instituteId));

  const sending = useAction<PassWish, string[]>({
    ask: (wish) => addPass(account, wish),
    accept: acceptStatus,
    // Staff see those of other residents too, and not every one that they have asked for.
    ...foundNew({
      rows: () => firstRows(getPasses(account, { from: '', to: '' })),
      idOf: ({ id }) => id,
      isSent: (pass, { resident, reason, ...stay }: PassWish) =>
        saysWhatWasSent(
          [resident && pass.student_id, resident?.id],
          [pass.gate_pass_reason, reason],
          [formatDate(pass.from_date_format, 'YYYY-MM-DD') || undefined, stay.leaveDay],
          [timeIn(pass.in_time) || undefined, stay.leaveTime],
          [formatDate(pass.to_date_format, 'YYYY-MM-DD') || undefined, stay.returnDay],
          [timeIn(pass.out_time) || undefined, stay.returnTime],
        ),
    }),
    draft: form.draft,
    changes: [passesAction],
    done: ({ message }) => {
      form.saved();
      show(toast(message || 'The gate pass has been requested.', 'long'));
    },
    opens: () => void goBack(),
    words: {
      offline: toast('Check your Internet connection!', 'long'),
      failed: (message) => toast(message || 'Something went wrong', 'long'),
    },
  });
  const send = ({ reason, other, remarks, resident, ...stay }: Form) =>
    sending.run({
      leaveDay: stay.leaveDay,
      leaveTime: stay.leaveTime,
      returnDay: stay.returnDay,
      returnTime: stay.returnTime,
      reason: reason === otherReason ? other.trim() : reason,
      remarks,
      resident,
    });

  /** What can't stand beside the rest is refused at once, and the field keeps what it had. */
  const moment = (name: keyof Stay) => ({
    ...form.field(name),
    onChange: (value: string) => {
      const refusal = refusalOf(form.values, name, value);
      if (refusal) show(toast(refusal));
      else form.change({ [name]: value });
    },
  });

  return (
    <Screen
      footer={
        <Button
          full
          label="Request"
          loading={sending.running}
          onPress={() => form.submit(send, (problem) => show(toast(problem)))}
        />
      }
    >
      {isStaff && (
        <>
          <Choice<Id>
            label="Institute"
            required
            {...optionsFrom(institutes)}
            {...form.field('institute')}
            // Students and reasons belong to an institute.
            onChange={(value) => form.change({ institute: value, resident: undefined, reason: '' })}
          />
          <Choice<Id>
            label="Student"
            required
            people
            {...optionsFrom(residents, ({ id, name, erpId }) => ({
              value: id,
              label: name,
              note: erpId === undefined ? undefined : String(erpId),
            }))}
            onSearch={setSearch}
            disabled={institute === ''}
            value={resident?.id}
            text={resident?.name}
            error={form.errors.resident}
            onChange={(id) => form.change({ resident: residents.value?.find((one) => sameId(one.id, id)) })}
          />
        </>
      )}
      <DateField label="Departure Date" required {...moment('leaveDay')} />
      <TimeField label="Departure Time" required {...moment('leaveTime')} />
      <DateField label="Return Date" required {...moment('returnDay')} />
      <TimeField label="Return Time" required {...moment('returnTime')} />
      <Choice
        label="Reason"
        required
        {...optionsFrom(reasons)}
        disabled={isStaff && institute === ''}
        {...form.field('reason')}
      />
      {reason === otherReason && <TextField label="Other Reason" required {...form.field('other')} />}
      <TextField label="Remark" multiline {...form.field('remarks')} />
    </Screen>
  );
}
