import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { dateText } from '@/basics';
import { List, SearchField, space, Text } from '@/components';
import {
  type Class,
  isPresent,
  type Marking,
  type Remark,
  remarked,
  remarkOf,
  toggled,
} from '../model/attendance';
import { type PlanningSession, timesOf } from '../model/sessions';
import { studentsFound } from '../model/students';
import { StudentRow } from './StudentRow';

interface Props {
  known: Class;
  marking: Marking;
  mark: (change: (marking: Marking) => Marking) => void;
  /** The marks can only be looked at. */
  readOnly: boolean;
  session: PlanningSession;
  /** Beside the name of the session. */
  children?: ReactNode;
}

/** A class to be marked student by student. */
export function ClassList({ known, marking, mark, readOnly, session, children }: Props) {
  const { students, sources } = known;
  const [typed, setTyped] = useState('');
  const [openId, setOpenId] = useState<string>();
  const found = studentsFound(students, typed);
  const onMark = (id: string) => mark((now) => toggled(now, id));
  const onRemark = (id: string, change: Partial<Remark>) => mark((now) => remarked(now, id, change));
  const onOpen = (id: string) => setOpenId((open) => (open === id ? undefined : id));
  return (
    <List
      rows={found}
      keyOf={({ id }) => id}
      gap={space.small}
      emptyText="Student not found"
      header={
        <View style={{ gap: space.medium }}>
          <View style={{ flexDirection: 'row', alignItems: 'center', gap: space.small }}>
            <View style={{ flex: 1 }}>
              <Text kind="heading">{session.course.subjectName}</Text>
              <Text kind="note" tone="quiet">
                {[dateText(session.date), timesOf(session)].filter(Boolean).join(' | ')}
              </Text>
            </View>
            {children}
          </View>
          <SearchField placeholder="Search student" value={typed} onChange={setTyped} />
        </View>
      }
      renderRow={(student) => {
        const { id } = student;
        return (
          <StudentRow
            student={student}
            present={isPresent(marking, id)}
            {...remarkOf(marking, id)}
            feesDue={sources.feesDue.includes(id)}
            leave={sources.leaves[id]}
            scanned={sources.scanned.includes(id)}
            biometric={sources.biometric.includes(id)}
            readOnly={readOnly}
            open={openId === id}
            onMark={onMark}
            onRemark={onRemark}
            onOpen={onOpen}
          />
        );
      }}
    />
  );
}
