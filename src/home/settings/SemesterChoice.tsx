/*
 * Shows the semesters of the chosen year and lets one of them be made the default. Once the years
 * are settled the list is loaded and its default is written to the store; the selected value is
 * then read back from the store, not from the list. A pick goes to the store first, then to the
 * portal, and after a success into the learner's record as well.
 */
import { noConnection, useAction, useLoad } from '@/api';
import { show, snackbar, toast } from '@/basics';
import { Choice, EmptyState, ErrorState, Section } from '@/components';
import { useStored } from '@/storage';
import { type ChoosingKind, getSemesters, type Semester, semesterQuestion, updateDefault } from './requests';
import { keepDefault, keepPicked } from './semesters';

interface Props {
  kind: ChoosingKind;
  years: { asking: boolean; failed: boolean; refresh: () => Promise<void> };
  isYearListed: boolean;
}

/**
 * Joins both ids, as in "51/502", because the selected value below is built from the stored ids in
 * the same form.
 */
const idOf = ({ streamid, gid }: Semester) => `${streamid}/${gid}`;

/** The learner's default semester in the chosen year. */
export function SemesterChoice({ kind, years, isYearListed }: Props) {
  const stored = useStored();
  const question = semesterQuestion(stored);
  const semesters = useLoad({
    ...getSemesters(kind, question),
    // Asked anew after each answer to the list of years.
    when: isYearListed && !years.asking && !years.failed,
    done: async (list) => {
      // Without a default in the list `chosen` is undefined, and keepDefault then stores "not
      // assigned" and empty ids.
      const chosen = list.find(({ default_group }) => default_group === 'default');
      // The toast depends on a change of the stored keys, so opening the screen again with the
      // same semester stays silent.
      if (await keepDefault(question, chosen)) show(toast('Academic Year Updated successfully!'));
    },
  });
  const update = useAction({
    ask: (semester: Semester) => updateDefault(kind, question, semester),
    mayRepeat: true,
    done: async (_reply, semester) => {
      await keepDefault(question, semester);
      show(toast('Stream Updated successfully!'));
    },
    words: {
      offline: noConnection.snackbar,
      failed: snackbar('An error occurred while updating the stream.', 'long'),
    },
  });

  const list = semesters.value ?? [];
  const loading = years.asking || semesters.asking || update.running;

  const chooseSemester = async (id: string) => {
    const semester = list.find((one) => idOf(one) === id);
    if (!semester) return;
    // Writes just the four top-level keys. The ids inside `studentData` follow in `done`, so a
    // refused update leaves those as they were.
    await keepPicked(semester);
    await update.run(semester);
  };

  // A list still at hand is shown in spite of a later failure. Retry asks for the years, and their
  // answer sets off the semesters.
  if (!loading && !semesters.value && (years.failed || semesters.failed))
    return <ErrorState onRetry={years.refresh} />;
  if (!loading && list.length === 0) return <EmptyState text="No Streams & Group Assigned." />;
  return (
    <Section title="Semester/Group">
      <Choice
        label="Semester/Group"
        hideLabel
        options={list.map((one) => ({ value: idOf(one), label: `${one.streamname} - ${one.grpname}` }))}
        value={loading ? undefined : `${stored.stream__id}/${stored.group__id}`}
        onChange={chooseSemester}
        placeholder={loading ? 'Loading ...' : 'Select Stream'}
        disabled={loading}
      />
    </Section>
  );
}
