import { useState } from 'react';
import {
  Button,
  ErrorState,
  type FieldProps,
  FullPage,
  Labelled,
  Screen,
  Section,
  Skeleton,
  Text,
} from '@/components';
import { ClassList } from '../attendance/ClassList';
import { MarkingTools } from '../attendance/MarkingTools';
import { useMarking } from '../attendance/unsavedMarks';
import type { useClass } from '../attendance/useClass';
import { absentStudents, bulkMarking, type Class, countText } from '../model/attendance';
import type { SessionRecord } from '../model/sessions';

interface Props extends Pick<FieldProps, 'error' | 'attempt'> {
  record: SessionRecord;
  students: ReturnType<typeof useClass>;
  /** Marks are saved only once the class is known. */
  waits: boolean;
  /** The class is looked at for the first time. */
  onOpen: () => void;
  /** Saving takes the attendance from now on. */
  onMarked: () => void;
  /** Saves, and goes on to the attendance screen. */
  onSaveAndOpen: () => void;
}

/** The attendance in the form of a session: taken here it is saved with the rest. */
export function SessionAttendance({
  record,
  students,
  waits,
  onOpen,
  onSaveAndOpen,
  onMarked,
  ...problem
}: Props) {
  const [open, setOpen] = useState(false);
  const { known, asking, loading, refresh } = students;
  return (
    <Section title="Attendance">
      <Labelled {...problem}>
        <Text>{absentStudents(record.attendance)}</Text>
        <Button
          full
          kind="tint"
          icon="user-check"
          label="Mark Attendance"
          onPress={() => {
            onOpen();
            setOpen(true);
          }}
        />
      </Labelled>
      <Button full kind="plain" label="Save and Open Attendance" loading={waits} onPress={onSaveAndOpen} />
      <FullPage open={open} title="Attendance" onClose={() => setOpen(false)}>
        {known ? (
          <MarkingPage
            record={record}
            known={known}
            asking={asking}
            onMarked={onMarked}
            onDone={() => setOpen(false)}
          />
        ) : (
          <Screen>
            {loading ? <Skeleton count={6} height={64} /> : <ErrorState onRetry={() => void refresh()} />}
          </Screen>
        )}
      </FullPage>
    </Section>
  );
}

interface PageProps {
  record: SessionRecord;
  known: Class;
  asking: boolean;
  onMarked: () => void;
  onDone: () => void;
}

function MarkingPage({ record, known, asking, onMarked, onDone }: PageProps) {
  const { marking, marks, read, discard, ...state } = useMarking(record);
  const mark: typeof state.mark = (change) => {
    state.mark(change);
    onMarked();
  };
  /** Marking a student, or noting something beside one, takes the attendance. */
  const markStudent: typeof mark = (change) => mark((now) => ({ ...change(now), taken: true }));
  // Not to be taken for an attendance: that is what the button below is for.
  const reset = () => {
    mark((now) => bulkMarking.reset(now, known));
    onDone();
  };
  return (
    <Screen
      ownScroll
      footer={
        <>
          <Text kind="strong">{countText(marking, known)}</Text>
          <Button
            full
            label="Done"
            loading={asking}
            onPress={() => {
              mark((now) => ({ ...now, taken: true }));
              onDone();
            }}
          />
        </>
      }
    >
      <ClassList {...{ known, marking }} mark={markStudent} session={record} readOnly={!read}>
        <MarkingTools
          {...{ known, mark, discard }}
          attendance={record.attendance}
          unsaved={marks !== undefined}
          readOnly={!read}
          items={[{ label: 'Reset Attendance', icon: 'eraser', danger: true, onPress: reset }]}
        />
      </ClassList>
    </Screen>
  );
}
