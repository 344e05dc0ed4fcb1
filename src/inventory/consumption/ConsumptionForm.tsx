import { useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { firstRows, foundNew, readNow, toRow, useAction, useLoad } from '@/api';
import { formatDate, plainText, sameId, saysWhatWasSent, show, textIn, toast } from '@/basics';
import { Choice, DateField, NumberField, OpenForm } from '@/components';
import { getYears } from '@/institute';
import { closeScreen, go, useKeptForm, useParams } from '@/navigation';
import { type Id, useAccount, useStored } from '@/storage';
import { AssetRows, emptyRow, incompleteRows } from '../assets/AssetRows';
import { FormSteps, TooLate } from '../FormSteps';
import { getAllStores, getAssetsToConsume } from '../lookups';
import { chosenId, number } from '../records';
import { requesterOf, useInventoryRoles } from '../roles';
import { actionWords } from '../words';
import { assetsOf, type Consumption, isOpen } from './records';
import {
  addConsumption,
  consumptionChanges,
  type Entry,
  getConsumptions,
  getPracticals,
  getSemestersToConsumeFor,
  getSessions,
  updateConsumption,
} from './requests';

const startOf = (entry: Consumption | undefined, year: Id): Entry => ({
  year: entry?.AcademicYearId ?? year,
  stream: entry?.StreamId ?? '',
  semester: chosenId(entry?.GroupId),
  subject: chosenId(entry?.SubjectId),
  batch: chosenId(entry?.batchId),
  session: '',
  store: entry?.storeId ?? '',
  users: textIn(entry?.UserCount),
  date: formatDate(entry ? entry.ConsumptionDate : new Date(), 'YYYY-MM-DD'),
  // Without its assets nothing could be saved: they have to be named again.
  rows: entry?.AssetDetails
    ? assetsOf(entry).map(({ assetId = '', assetName, assetUOM = '', ...asset }) => ({
        assetId,
        name: plainText(assetName),
        unit: assetUOM,
        quantity: textIn(asset.assetConsumedQuantity),
        // What isn't known sets no limit.
        available:
          asset.assetAvailableQuantity === undefined ? undefined : number(asset.assetAvailableQuantity),
      }))
    : [emptyRow],
});

/** What hangs on each choice, from the top down: another one empties all below it. */
const chain = ['year', 'stream', 'semester', 'subject', 'batch', 'session'] as const;
export const chosen = (name: (typeof chain)[number], value: Id): Partial<Entry> => ({
  ...Object.fromEntries(chain.slice(chain.indexOf(name) + 1).map((below) => [below, ''])),
  [name]: value,
});

const titles = ['Teaching', 'Assets'];

/** Whether an entry of the list is the one that was sent; undefined where it doesn't tell. */
function isSent(entry: Consumption, { rows, ...sent }: Entry) {
  if (!entry.AssetDetails) return undefined;
  const assets = assetsOf(entry);
  const hasSameAssets =
    assets.length === rows.length &&
    rows.every(({ assetId, quantity }) =>
      assets.some(
        (one) => sameId(one.assetId, assetId) && number(one.assetConsumedQuantity) === number(quantity),
      ),
    );
  // Another class may have used up the same.
  const day = formatDate(entry.ConsumptionDate, 'YYYY-MM-DD') || undefined;
  const told = saysWhatWasSent(
    [day, sent.date],
    [entry.UserCount, sent.users],
    [entry.StreamId, sent.stream],
    [entry.storeId, sent.store],
  );
  return hasSameAssets && told;
}

/** Records what a day's teaching has used up, or corrects it. */
export default function ConsumptionForm() {
  const consumptionDetails = useParams<'CreateConsumptionRequest'>()?.consumptionDetails;
  const account = useAccount();
  const { own, isReady } = useInventoryRoles();
  const now = useLoad({
    ...toRow(String(consumptionDetails?.Uniqueid), getConsumptions(account, own, 'active')),
    when: isReady && consumptionDetails !== undefined,
    onReturn: false,
  });
  if (!consumptionDetails) return <Form />;
  return (
    <OpenForm load={now}>
      {(changed) => (changed && isOpen(changed) ? <Form changed={changed} /> : <TooLate />)}
    </OpenForm>
  );
}

function Form({ changed }: { changed?: Consumption }) {
  const { key } = useRoute();
  const account = useAccount();
  const { own, isReady } = useInventoryRoles();
  const { facultyData } = useStored();
  const [at, setAt] = useState(0);
  const [tried, setTried] = useState(false);
  const start = startOf(changed, requesterOf(account).yearId);
  const form = useKeptForm<Entry>({
    name: changed ? `consumption ${changed.Uniqueid}` : 'consumption',
    keep: (typed) => typed,
    start,
    rowIds: { rows: ({ assetId }) => assetId },
    check: ({ year, stream, store, users, date }) => ({
      year: year === '' ? 'Choose the academic year.' : undefined,
      stream: stream === '' ? 'Choose the department.' : undefined,
      store: store === '' ? 'Choose where the assets came from.' : undefined,
      users: users === '' ? 'Enter the number of users.' : undefined,
      date: date === '' ? 'Choose the date.' : undefined,
    }),
  });
  const { values, field, change } = form;

  const years = useLoad(getYears(account));
  const semesters = useLoad(getSemestersToConsumeFor(account, values));
  const subjects = useLoad(getPracticals(account, values));
  const batches = subjects.value?.find(({ value }) => sameId(value, values.subject))?.batches ?? [];
  const sessions = useLoad({
    ...getSessions(account, values),
    when: !changed && values.subject !== '' && (batches.length === 0 || values.batch !== ''),
  });
  const stores = useLoad({ ...getAllStores(account, own), when: isReady });

  const active = getConsumptions(account, own, 'active');
  const close = () => closeScreen('CreateConsumptionRequest', key);
  const saving = useAction<Entry, string[]>({
    draft: form.draft,
    latest: async (entry) => {
      const now = changed && (await readNow(toRow(String(changed.Uniqueid), active)));
      return now ? form.onTop(startOf({ ...changed, ...now }, start.year)) : entry;
    },
    ask: (entry) =>
      changed ? updateConsumption(account, changed.Uniqueid, entry) : addConsumption(account, entry),
    // A correction may be sent twice, a new entry may not.
    mayRepeat: changed !== undefined,
    ...(!changed && foundNew({ rows: () => firstRows(active), idOf: ({ Uniqueid }) => Uniqueid, isSent })),
    earlierText:
      'Your first attempt has arrived after all, but not what you have changed since. You find the consumption in the list, where it can be changed.',
    earlier: () => {
      form.saved();
      close();
    },
    changes: consumptionChanges,
    done: ({ message }) => {
      form.saved();
      show(toast(message || 'Daily consumption added successfully!', 'long'));
    },
    opens: () => {
      // The details of a corrected one, which lie behind the form, show what was before.
      if (changed) void go('FacultyInventoryNewBottomTabs');
      else close();
    },
    words: actionWords('Failed to add consumption, please try again.'),
  });

  const next = () => {
    if (at === 0) return form.submit(() => setAt(1));
    setTried(true);
    const problem = incompleteRows(values.rows);
    if (problem) return show(toast(problem));
    form.submit(saving.run);
  };

  const names: Partial<Record<keyof Entry, string>> = {
    year: changed?.AcademicYear,
    stream: changed?.streamName,
    semester: changed?.groupName,
    subject: changed?.subjectName,
  };
  /** A choice of the chain, with its options as they are loaded. */
  const link = (name: (typeof chain)[number], load: Partial<typeof sessions>) => ({
    ...field(name),
    value: values[name] || undefined,
    // What was saved may not be among the options, or not yet.
    text:
      (values[name] && values[name] === start[name] && plainText(names[name])) ||
      (load.loading ? 'Loading...' : undefined),
    loading: load.loading,
    failed: load.failed,
    retry: () => void load.refresh?.(),
    onChange: (value: Id) => change(chosen(name, value)),
  });
  const free = (name: (typeof chain)[number]) => ({ onClear: () => change(chosen(name, '')) });

  return (
    <FormSteps
      at={at}
      titles={titles}
      onNext={next}
      onBack={() => setAt(0)}
      action={changed ? 'Save' : 'Add Consumption'}
      busy={saving.running}
      disabled={!isReady}
    >
      {at === 0 ? (
        <>
          <Choice
            label="Academic Year"
            required
            options={years.value ?? []}
            {...link('year', years as typeof sessions)}
          />
          <Choice
            label="Department"
            required
            options={(facultyData?.streamList ?? []).map(({ Id, Name }) => ({ value: Id, label: Name }))}
            {...link('stream', {})}
          />
          <Choice
            label="Semester"
            options={semesters.value ?? []}
            emptyText="Choose the department first."
            {...link('semester', semesters as typeof sessions)}
            {...free('semester')}
          />
          <Choice
            label="Practical Subject"
            options={subjects.value ?? []}
            emptyText={values.semester ? 'This semester has no practicals.' : 'Choose the semester first.'}
            {...link('subject', subjects as typeof sessions)}
            {...free('subject')}
          />
          {batches.length > 0 && (
            <Choice label="Batch" options={batches} {...link('batch', {})} {...free('batch')} />
          )}
          {!changed && values.subject !== '' && (
            <Choice
              label="Session"
              options={sessions.value ?? []}
              emptyText={
                batches.length > 0 && !values.batch ? 'Choose the batch first.' : 'There are no sessions.'
              }
              {...link('session', sessions)}
              onChange={(id) => {
                const present = sessions.value?.find(({ value }) => value === id)?.present;
                change({ session: id, users: textIn(present) });
              }}
              {...free('session')}
            />
          )}
          <Choice
            label="Store Department"
            required
            options={stores.value ?? []}
            loading={stores.loading || !isReady}
            failed={stores.failed}
            retry={() => void stores.refresh()}
            // A correction can't name another store.
            disabled={changed !== undefined}
            {...field('store')}
            value={values.store || undefined}
            onChange={(store) => !sameId(store, values.store) && change({ store, rows: [emptyRow] })}
          />
          <NumberField label="Number of Users" required maxLength={5} {...field('users')} />
          <DateField label="Date of Consumption" required {...field('date')} />
        </>
      ) : (
        <AssetRows
          consumes
          assets={(search) => ({ ...getAssetsToConsume(own, values.store, search), when: isReady })}
          rows={values.rows}
          onChange={(rows) => change({ rows })}
          disabled={saving.running}
          tried={tried}
          refusal="Only numbers greater than 0 are allowed."
        />
      )}
    </FormSteps>
  );
}
