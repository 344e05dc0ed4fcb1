/*
 * Loads one course for its author, turns its units into a flat list of steps and hands them to the
 * player page, with the position in that list kept here. A link that doesn't open brings up a
 * dialog instead of failing silently. A step with a test gets a summary card, and its page shows
 * the solutions in the place where a learner's answers would stand.
 */
import { useState } from 'react';
import { useLoad } from '@/api';
import { confirm } from '@/basics';
import { Button, Card, EmptyState, Loaded, Row, Screen } from '@/components';
import { useParams } from '@/navigation';
import { links } from '@/platform/links';
import { useAccount } from '@/storage';
import { solutionOf, toQuestion } from '../testQuestions';
import { type CourseItem, itemsOf } from './items';
import { PlayerPage } from './PlayerPage';
import { getWrittenCourse } from './requests';
import { TestPage } from './TestPage';

/** As it was typed: whoever writes the course shall see what is missing. */
async function tryLink(link: string) {
  if (await links.open(link)) return;
  const message = 'The URL added here, is incorrect/incomplete.';
  await confirm({ title: 'Incorrect URL', message, no: '' });
}

/** A whole course for those who write and approve it. Nothing is noted, and tests are only read. */
export default function PreviewDisplay() {
  const { courseId } = useParams<'PreviewDisplayScreen'>();
  const load = useLoad(getWrittenCourse(useAccount(), courseId));
  const [at, setAt] = useState(0);
  // Hooks have to stay above this return, or their order would change once the course is there.
  // The child shows nothing, as a loaded course is drawn further down.
  if (!load.value)
    return (
      <Screen>
        <Loaded load={load}>{() => null}</Loaded>
      </Screen>
    );
  // Older units that carry an item themselves get a step for it too, ahead of their sub-units.
  const items = itemsOf(load.value.units, { linksFor: 'author', ownItems: true });
  if (items.length === 0)
    return (
      <Screen>
        <EmptyState text="No content has been added for this course." />
      </Screen>
    );
  return (
    <PlayerPage
      items={items}
      at={at}
      onMove={setAt}
      onOpenLink={(link) => void tryLink(link)}
      soundGoesOn
      renderTest={(item) => <SolvedTest key={item.key} item={item} />}
    />
  );
}

function SolvedTest({ item }: { item: CourseItem }) {
  // Closed again for each test, since the caller gives every item its own key.
  const [open, setOpen] = useState(false);
  // An item without a test reads as one with no questions and blank marks.
  const { questions = [], marks = '', duration = '' } = item.test ?? {};
  return (
    <>
      <Card>
        <Row label="Questions" value={String(questions.length)} />
        <Row label="Marks" value={String(marks)} />
        <Row label="Duration" value={`${duration} Min`} />
        <Button full kind="tint" label="Show Questions" onPress={() => setOpen(true)} />
      </Card>
      <TestPage
        open={open}
        title={item.name || item.unitName}
        onClose={() => setOpen(false)}
        questions={questions.map(toQuestion)}
        answers={Object.fromEntries(questions.map((question) => [question.queId, solutionOf(question)]))}
        solved
      />
    </>
  );
}
