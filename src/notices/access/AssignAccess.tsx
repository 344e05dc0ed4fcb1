import { useState } from 'react';
import { isDone, useAction, useLoad, usePagedList } from '@/api';
import {
  Button,
  FullPage,
  type Option,
  ProgressDialog,
  Screen,
  SearchField,
  Section,
  Skeleton,
  Text,
  type TickNode,
  TickTree,
} from '@/components';
import { getDepartments, getStaff } from '@/institute';
import { type Id, useAccount } from '@/storage';
import { answerOr, offline, ourWords, sayAnswer } from '../words';
import { assignAccess, holdersAction, usersAction } from './requests';

interface Props {
  categoryId: Id;
  open: boolean;
  onClose: () => void;
}

/** Lets staff post in a category, each for some departments. */
export const AssignAccess = ({ open, ...props }: Props) => (
  <FullPage open={open} title="Grant Access" onClose={props.onClose}>
    <Panel {...props} />
  </FullPage>
);

interface Chosen {
  member: Option<Id>;
  departments: Id[];
}

function Panel({ categoryId, onClose }: Omit<Props, 'open'>) {
  const account = useAccount();
  const [search, setSearch] = useState('');
  const [chosen, setChosen] = useState<Chosen[]>([]);
  // The first ten that are found; the search narrows them.
  const found = usePagedList({
    ...getStaff(account, { search, limit: 10, firstOnly: true }),
    words: ourWords('list'),
  });
  const departments = useLoad({ ...getDepartments(account), words: { offline } }).value ?? [];

  const granting = useAction({
    ask: () =>
      assignAccess(
        account,
        categoryId,
        Object.fromEntries(chosen.map(({ member, departments }) => [member.value, departments])),
      ),
    accept: isDone,
    changes: [holdersAction, usersAction],
    done: ({ message }) => {
      sayAnswer(message);
      onClose();
    },
    words: answerOr('list'),
  });

  const isChosen = ({ value }: Option<Id>) => chosen.some(({ member }) => member.value === value);
  const chosenNode = ({ member, departments: given }: Chosen): TickNode => ({
    id: member.value,
    label: member.label,
    checked: true,
    onTick: () => setChosen(chosen.filter((one) => one.member !== member)),
    startsOpen: true,
    emptyText: 'Departments Not Found.',
    children: departments.map(({ value: id, label }) => ({
      id,
      label,
      checked: given.includes(id),
      onTick: () => {
        const next = given.includes(id) ? given.filter((one) => one !== id) : [...given, id];
        setChosen(chosen.map((one) => (one.member === member ? { member, departments: next } : one)));
      },
    })),
  });
  const otherNode = (member: Option<Id>): TickNode => ({
    id: member.value,
    label: member.label,
    checked: false,
    onTick: () => setChosen([...chosen, { member, departments: [] }]),
  });

  return (
    <Screen
      footer={
        <Button
          full
          label="Grant Access"
          disabled={chosen.length === 0}
          onPress={() => void granting.run()}
        />
      }
    >
      <Section title="Select Member">
        <SearchField placeholder="Search Employee/ Faculty name" value={search} onChange={setSearch} />
        {/* Who is chosen stays in sight, whatever is searched. */}
        <TickTree
          nodes={[...chosen.map(chosenNode), ...found.rows.filter((one) => !isChosen(one)).map(otherNode)]}
        />
        {found.loading && <Skeleton count={4} height={48} />}
        {!found.loading && found.rows.length === 0 && (
          <Text center tone="quiet">
            Faculty list is not available.
          </Text>
        )}
      </Section>
      <ProgressDialog open={granting.running} text="Please wait..." />
    </Screen>
  );
}
