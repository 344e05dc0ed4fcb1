/*
 * Lets the signed-in account choose its academic year and, below that, a stream for staff or a
 * semester for learners and parents. A chosen year is written by `keepYear` and comes back through
 * `useStored`, which changes both the selected option and the question that SemesterChoice asks.
 * Without an account nothing is rendered.
 */
import { noConnection, useLoad } from '@/api';
import { show, toast } from '@/basics';
import { Button, Choice, Screen, Section } from '@/components';
import { getYears, keepYear } from '@/institute';
import { type Account, academicYear, academicYearLabel, useSignedIn, useStored } from '@/storage';
import { SemesterChoice } from './SemesterChoice';
import { StreamChoice } from './StreamChoice';

/** The academic year and, in it, the semester or stream that the account's screens work for. */
export default function SettingsScreen() {
  const account = useSignedIn();
  return account ? <Settings account={account} /> : null;
}

/**
 * Stands apart from SettingsScreen so that its hooks can count on an account: `getYears` needs
 * one, and hooks can't come after an early return.
 */
function Settings({ account }: { account: Account }) {
  const stored = useStored();
  // Made a string because the options' values are compared with it by `===`.
  const selected = String(academicYear(stored));
  const years = useLoad({
    ...getYears(account),
    words: { offline: noConnection.snackbar },
  });
  // Empty until the years arrive, which also makes `isYearListed` false and so holds back the
  // request for semesters.
  const options = years.value ?? [];

  const chooseYear = async (id: string) => {
    const year = options.find(({ value }) => value === id);
    if (!year) return;
    await keepYear[account.kind](year);
    // The others hear of it when the year's semesters are there.
    if (account.kind === 'faculty') show(toast('Academic Year Updated Successfully'));
  };

  return (
    <Screen>
      <Section
        title="Academic Year"
        action={
          <Button kind="plain" icon="sync" label="Refresh" loading={years.asking} onPress={years.refresh} />
        }
      >
        <Choice
          label="Academic Year"
          hideLabel
          options={options}
          value={selected}
          onChange={chooseYear}
          placeholder={(!years.value && academicYearLabel(stored)) || 'Select Academic Year'}
          disabled={years.loading}
          failed={years.failed}
          retry={years.refresh}
        />
      </Section>
      {account.kind === 'faculty' ? (
        <StreamChoice />
      ) : (
        <SemesterChoice
          kind={account.kind}
          years={years}
          isYearListed={options.some(({ value }) => value === selected)}
        />
      )}
    </Screen>
  );
}
