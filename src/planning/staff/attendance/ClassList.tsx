import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { List, SearchField, space } from '@/components';
import {
  type Class,
  isPresent,
  type Marking,
  type Remark,
  remarked,
  remarkOf,
  studentsFound,
  toggled,
} from '../model/attendance';
import { StudentRow } from './StudentRow';

interface Props {
  known: Class;
  marking: Marking;
  mark: (change: (marking: Marking) => Marking) => void;
  /** The marks can only be looked at. */
  readOnly: boolean;
  /** Above the search. */
  header?: ReactNode;
}

/** A class to be marked student by student. */
export function ClassList({ known: { students, sources }, marking, mark, readOnly, header }: Props) {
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
          {header}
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
