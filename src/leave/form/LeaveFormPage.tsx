/*
 * The form for asking for leave and for changing a leave that stands. The page first finds the
 * service and, when it was opened with an id, the leave itself, then hands both to Filling. There
 * the dates decide which types are offered, and dates and type together make the period on which
 * the restriction, paid days, sessions and extra days are asked for. Their answers feed the form's
 * check and the summary card. Saving goes through useSendLeave, and the result dialog leads back
 * to the list.
 */
import { useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { useAction, useLoad } from '@/api';
import { mayLose, show, toast } from '@/basics';
import {
  Button,
  Card,
  Choice,
  DateField,
  FilesField,
  NumberField,
  OpenForm,
  optionsFrom,
  ProgressDialog,
  ResultDialog,
  Row,
  Screen,
  Text,
  TextField,
  TimeField,
} from '@/components';
import { type Errors, go, useKeptForm } from '@/navigation';
import { useAccount } from '@/storage';
import { judgeFile } from '../attachment';
import { backToList } from '../backToList';
import { Gone } from '../Gone';
import { halves, later, type StaffLeave } from '../records';
import { reasons } from '../request/requests';
import { getOwnLeave } from '../requests';
import type { OpenedLeave } from '../routes';
import { minutesBetween, minutesLeft, openSessions, periodProblem, problemsOf } from '../rules';
import { type LeaveService, unknownService, useLeaveService } from '../service';
import { Colleagues } from './Colleagues';
import { type FilledForm, periodOf } from './checks';
import {
  getExtraDays,
  getPaidDays,
  getPeriodSessions,
  getRestriction,
  withdrawFromColleague,
} from './requests';
import { startOf } from './start';
import { getLeaveTypes, typeOf } from './types';
import { useSendLeave } from './useSendLeave';

/**
 * The full day comes first, followed by the halves in their own order.
 */
const dayTypes = Object.entries({ fullday: 'Full Day', ...halves }).map(([value, label]) => ({
  value: value as keyof typeof halves | 'fullday',
  label,
}));

/** Asks for leave, or changes what was asked for. */
export default function LeaveFormPage() {
  // Opened without parameters the page is for a new leave, so their absence is a normal case.
  const { leaveDetails } = (useRoute().params ?? {}) as Partial<OpenedLeave>;
  const account = useAccount();
  const service = useLeaveService({ asKnown: true });
  const load = useLoad({
    ...getOwnLeave(account, service.value ?? unknownService, leaveDetails?.Uniqueid ?? ''),
    when: service.value !== undefined && leaveDetails !== undefined,
  });
  // A new leave has nothing to load, so the form opens as soon as the service is known.
  if (service.value && !leaveDetails) return <Filling service={service.value} />;
  // Null means that a fresh answer held no leave, and the page then says it is gone. Undefined
  // means that nothing certain is known yet. A retry begins with the service if that failed, since
  // the leave can't be asked for without it.
  const known = {
    value: load.value ?? (load.isFresh ? null : undefined),
    isFresh: load.isFresh,
    failed: service.failed || load.failed,
    refresh: service.failed ? service.refresh : load.refresh,
  };
  return (
    <OpenForm load={known}>
      {(leave) =>
        leave && service.value ? (
          <Filling service={service.value} opened={leave} />
        ) : (
          <Screen>
            <Gone what="leave request" />
          </Screen>
        )
      }
    </OpenForm>
  );
}

function Filling({ service, opened }: { service: LeaveService; opened?: StaffLeave }) {
  const account = useAccount();
  /** The leave that stands already: what is typed changes it. */
  const [changed, setChanged] = useState(opened);
  // The text of the result once the leave is saved. While it is set the dialog is open and the
  // button stays disabled, so the same form isn't sent twice.
  const [saved, setSaved] = useState<string>();
  // The name sets the drafts apart: what was typed for one leave doesn't turn up in another or in
  // a new one.
  const form = useKeptForm<FilledForm>({
    name: opened ? `leave ${opened.Uniqueid}` : 'leave',
    // Chosen files are left out of what is kept; everything else that was typed stays.
    keep: ({ files, ...typed }) => typed,
    start: startOf(service, changed),
    // The check uses type, restriction and other constants declared further down. That works
    // because it is called only after the render has reached them; calling it during this hook
    // would throw.
    check: (values): Errors<FilledForm> | undefined =>
      problemsOf(values, {
        type,
        needsFile: restriction.value?.needsFile ?? false,
        needsColleagues,
        hasFile: values.files.length > 0,
        most: restriction.value?.most,
        extraDays: extraDays.value?.map(({ value }) => value),
      }),
  });
  const { values, field, change } = form;
  const { from, to } = values;

  // The dates are compared as texts, which is right only while they are written year first with
  // two-digit months and days: "2024-02-28" comes before "2024-03-01". Until both are there and in
  // order, no types are asked for.
  const hasDays = from !== '' && to !== '' && from <= to;
  const types = useLoad({ ...getLeaveTypes(account, service, { from, to }), when: hasDays });
  const offered = types.value?.types ?? [];
  // Only a leave that stands has a type of its own, which is put before the offered ones if it
  // isn't among them.
  const own = changed?.typeId ? typeOf(changed, service) : undefined;
  // A leave keeps its type, also when that isn't offered any more.
  const options = own && !offered.some(({ key }) => key === own.key) ? [own, ...offered] : offered;
  // Undefined until a type is picked, and also when new dates bring a list without the picked one.
  const chosen = options.find(({ key }) => key === values.type);
  // The day worked for a compensatory leave is named once, when it is asked for.
  const type = chosen && { ...chosen, isCompensatory: chosen.isCompensatory && !changed };
  // Nearly all the questions below wait for this period, so they stay unasked while it is
  // undefined.
  const period = periodOf(values, type);
  // 0 for types that aren't short and for times that give no duration, which the duration field
  // then reports as an error.
  const minutes = (type?.isShort && minutesBetween(values.start, values.end)) || 0;
  // Hooks must run on every render, so the loads below need arguments even before a type or a
  // period exists. Their conditions keep such calls from being sent.
  const askedType = type ?? { id: '', version: '', isShort: false };
  const days = period ?? { from, to, dayType: 'fullday' as const, days: 0 };

  // Each answer belongs to what it was asked for: one to an earlier choice never shows under a later one.
  const restriction = useLoad({
    ...getRestriction(account, service, days, askedType, minutes),
    when: period !== undefined && type !== undefined && (service.isNewer || !changed),
  });
  // Together with the restriction above this makes four cases. A new leave asks for the
  // restriction, and on the older service for the paid days too. A changed leave asks for the paid
  // days, and on the newer service for the restriction too. So on the older service a changed
  // leave has no rules at all, and the code below must cope with that.
  const paidDays = useLoad({
    ...getPaidDays(account, days, askedType.id),
    when: period !== undefined && type !== undefined && (!service.isNewer || changed !== undefined),
  });
  const sessions = useLoad({ ...getPeriodSessions(account, days), when: period !== undefined });
  // Asked only for a new compensatory leave, since the type loses that mark once a leave stands.
  const extraDays = useLoad({
    ...getExtraDays(account, service, days, askedType.id, types.value?.policyId ?? 0, restriction.value),
    when: period !== undefined && type?.isCompensatory === true,
  });
  const rules = restriction.value;
  // For a new leave, either the list of types or the restriction can make colleagues necessary.
  // For a changed one only the restriction counts.
  const needsColleagues = changed
    ? (rules?.needsColleagues ?? false)
    : (rules?.needsColleagues ?? false) || (types.value?.needsColleagues ?? false);
  // The sessions in the period that still have to be handed over; before their answer comes this
  // is an empty list.
  const open = openSessions(sessions.value ?? []);

  // When it reports an earlier leave through onEarlier, that one becomes the changed leave, and
  // the page turns from applying to saving.
  const sending = useSendLeave({
    form,
    service,
    changed,
    types: options,
    onEarlier: setChanged,
    onSaved: setSaved,
  });
  const send = async (filled: FilledForm) => {
    // With a changed leave whose file isn't known and no new file picked, saving might lose the
    // certificate, so the user is asked first and nothing is sent without consent. A new leave has
    // none to lose and passes an empty list.
    const isUnknown = changed?.file === undefined && filled.files.length === 0;
    if (await mayLose(changed && isUnknown ? ['certificate'] : [], 'leave')) await sending.run(filled);
  };
  const withdrawing = useAction({
    rowOf: (id: string) => id,
    ask: (id) => withdrawFromColleague(account, changed?.Uniqueid ?? '', id),
    mayRepeat: true,
    // The colleague is taken out of the form as it is when the answer comes, not as it was when
    // asked, so choices made meanwhile aren't undone.
    done: (_, id) => change((now) => ({ colleagues: now.colleagues.filter((one) => one.id !== id) })),
    words: reasons,
  });
  const changeColleagues = (next: FilledForm['colleagues']) => {
    // A status means the colleague has been asked already, so leaving them out of the choice has
    // to be told to the service.
    const gone = values.colleagues.filter(({ id, status }) => status && !next.some((one) => one.id === id));
    // Who has been asked is told at once; the others only leave the form.
    for (const { id } of gone) void withdrawing.run(id);
    // Those being withdrawn stay in the form until the service agrees, so after a failure they are
    // still shown. Take A with a status and B without: clearing the field drops B at once, while A
    // goes only when the answer comes.
    change({ colleagues: [...next, ...gone] });
  };

  // The answer on paid days goes first; without it the figures of the restriction are used.
  const paid = paidDays.value ?? rules;
  // What shows depends on the type. A short leave has times and a balance in minutes, the others a
  // part of the day and a count of days. The colleagues appear not only when needed but also for a
  // leave that stands, when some are chosen, or when an error concerns them, as it would otherwise
  // go unseen.
  return (
    <Screen
      footer={
        <Button
          full
          label={changed ? 'Save' : 'Apply'}
          loading={sending.running}
          // Whether the chosen type is offered in other days tells only their list.
          disabled={saved !== undefined || (types.loading && !type)}
          onPress={() => form.submit(send, (problem) => show(toast(problem, 'long')))}
        />
      }
    >
      <DateField
        label="From Date"
        required
        {...field('from')}
        error={form.errors.from ?? periodProblem(values)}
      />
      <DateField label="To Date" required from={from || undefined} {...field('to')} />
      <Choice
        label="Leave Type"
        required
        placeholder={hasDays ? 'Select' : 'Choose the dates first'}
        options={options.map(({ key, title }) => ({ value: key, label: title }))}
        loading={types.loading}
        failed={types.failed}
        retry={() => void types.refresh()}
        emptyText="Policy is not assigned to the faculty for the selected date"
        {...field('type')}
      />
      {type?.isShort ? (
        <>
          <TimeField
            label="Start Time"
            required
            {...field('start')}
            onChange={(start) => change({ start, end: '' })}
          />
          <TimeField label="End Time" required {...field('end')} />
          <NumberField
            label="Duration in Minutes"
            note={values.start ? undefined : 'Choose the start time first'}
            disabled={!values.start}
            maxLength={3}
            value={minutesBetween(values.start, values.end) ?? ''}
            error={values.end && minutes === 0 ? 'Duration must be greater than zero.' : undefined}
            onChange={(digits) => {
              // The duration isn't stored; it is worked out from start and end, so typing one
              // moves the end. With no digits the end is cleared, and where no later time can be
              // made the old end stays.
              const end = digits && later(values.start, Number(digits));
              if (end || !digits) change({ end });
            }}
          />
        </>
      ) : (
        <Choice
          label="Leave Day"
          required
          options={dayTypes}
          {...field('dayType')}
          value={values.dayType || undefined}
          onChange={(dayType) => change({ dayType })}
        />
      )}
      {type?.isCompensatory && (
        <Choice
          label="Extra Working Day"
          required
          {...optionsFrom(extraDays)}
          {...field('extraDay')}
          value={values.extraDay || undefined}
        />
      )}
      {period && (
        <Card>
          {type?.isShort ? (
            <Row
              label="Balance"
              value={`${minutesLeft(rules?.allotted || type.allotted, rules?.consumed, minutes)} Minutes`}
            />
          ) : (
            <>
              <Row label="Days" value={String(period.days)} />
              {paid && <Row label="Paid / Unpaid" value={`${paid.paid || 0} / ${paid.unpaid || 0}`} />}
              {!!rules?.allocated && <Row label="Allocated" value={rules.allocated} />}
              {!!rules?.carriedForward && <Row label="Carried Forward" value={rules.carriedForward} />}
            </>
          )}
          {rules?.refusal && <Text tone="red">{rules.refusal}</Text>}
          {open.length > 0 && (
            <>
              <Text tone={service.mustTransfer ? 'red' : 'amber'}>
                {service.mustTransfer
                  ? 'Please transfer the sessions before applying for leave.'
                  : `${open.length} of your sessions in these days are not transferred.`}
              </Text>
              <Button
                kind="tint"
                label="View Sessions"
                onPress={() =>
                  void go('SessionDetails', { sessionDetails: sessions.value ?? [], period: days })
                }
              />
            </>
          )}
        </Card>
      )}
      <TextField label="Reason" required multiline {...field('reason')} />
      {(changed || needsColleagues || values.colleagues.length > 0 || form.errors.colleagues) && (
        <Colleagues
          service={service}
          value={values.colleagues}
          required={needsColleagues}
          error={form.errors.colleagues}
          onChange={changeColleagues}
        />
      )}
      <FilesField
        label="Attachment"
        required={rules?.needsFile}
        single
        types={['image/*', 'application/pdf']}
        hint="JPEG, PNG, BMP or PDF, up to 5 MB"
        judge={judgeFile}
        {...field('files')}
      />
      <ProgressDialog
        open={sending.running}
        text={changed ? 'Updating leave...' : 'Applying leave...'}
        percent={sending.percent}
        callOff={sending.callOff}
      />
      <ResultDialog
        open={saved !== undefined}
        text={saved}
        closeAfter={3000}
        onClose={() => void backToList('LeaveScreen')}
      />
    </Screen>
  );
}
