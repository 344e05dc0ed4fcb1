import { useState } from 'react';
import { Button, ErrorState, FullPage, Labelled, Screen, Skeleton, Text, TickList } from '@/components';
import type { useClass } from '../attendance/useClass';
import { chosenText, idsChosen } from '../model/attendance';
import { studentOptions } from '../newSession/options';

interface Props {
  students: ReturnType<typeof useClass>;
  /** The class is looked at for the first time. */
  onOpen: () => void;
  /** Ids of students, or "all". */
  value: string;
  onChange: (value: string) => void;
  note?: string;
  error?: string;
  attempt?: number;
}

/** For whom a session is: the whole class, or students chosen by hand. */
export function StudentsField({ students, onOpen, value, onChange, ...around }: Props) {
  const [open, setOpen] = useState(false);
  const { everybody, loading, refresh } = students;
  const chosen = everybody && idsChosen(everybody, value);
  return (
    <Labelled label="Students" {...around}>
      <Text>{value === 'all' ? 'The whole class' : `${idsChosen([], value).length} selected`}</Text>
      <Button
        full
        kind="tint"
        icon="users"
        label="Choose Students"
        onPress={() => {
          onOpen();
          setOpen(true);
        }}
      />
      <FullPage open={open} title="Students" onClose={() => setOpen(false)}>
        {chosen ? (
          <Screen ownScroll footer={<Button full label="Done" onPress={() => setOpen(false)} />}>
            <TickList
              searchLabel="Search student"
              emptyText="Student not found"
              options={studentOptions(everybody)}
              value={chosen}
              onChange={(ids) => onChange(chosenText(everybody, ids))}
            />
          </Screen>
        ) : (
          <Screen>
            {loading ? <Skeleton count={6} height={64} /> : <ErrorState onRetry={() => void refresh()} />}
          </Screen>
        )}
      </FullPage>
    </Labelled>
  );
}
