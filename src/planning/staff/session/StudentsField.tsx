import { useState } from 'react';
import { View } from 'react-native';
import {
  Button,
  ErrorState,
  FullPage,
  Labelled,
  Screen,
  Skeleton,
  space,
  Text,
  TickList,
} from '@/components';
import type { useClass } from '../attendance/useClass';
import { type AttendanceStudent, chosenText, idsChosen } from '../model/students';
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
        {everybody ? (
          <Chooser
            everybody={everybody}
            value={value}
            onChoose={(chosen) => {
              setOpen(false);
              onChange(chosen);
            }}
          />
        ) : (
          <Screen>
            {loading ? <Skeleton count={6} height={64} /> : <ErrorState onRetry={() => void refresh()} />}
          </Screen>
        )}
      </FullPage>
    </Labelled>
  );
}

interface ChooserProps {
  everybody: AttendanceStudent[];
  value: string;
  onChoose: (value: string) => void;
}

function Chooser({ everybody, value, onChoose }: ChooserProps) {
  const [ticked, setTicked] = useState(idsChosen(everybody, value));
  return (
    <Screen
      ownScroll
      footer={<Button full label="Done" onPress={() => onChoose(chosenText(everybody, ticked))} />}
    >
      <View style={{ flex: 1, paddingTop: space.medium }}>
        <TickList
          searchLabel="Search student"
          emptyText="Student not found"
          options={studentOptions(everybody)}
          value={ticked}
          onChange={setTicked}
        />
      </View>
    </Screen>
  );
}
