import { useState } from 'react';
import { usePagedList } from '@/api';
import { Button, FullPage, Screen, TickList } from '@/components';
import { anyStaff, type Department, getStaff } from '@/institute';
import { type Id, useAccount } from '@/storage';
import { ourWords } from '../words';
import type { Role } from './assignees';

interface Props {
  /** Nothing keeps it closed. */
  department?: Department;
  role: Role;
  chosen?: Id[];
  onClose: () => void;
  onChoose: (persons: Id[]) => void;
}

/** Staff of one department, to choose some of them. */
export const PersonSheet = ({ department, ...props }: Props) => (
  <FullPage open={department !== undefined} title={department?.label ?? ''} onClose={props.onClose}>
    {department && <Persons {...props} department={department} />}
  </FullPage>
);

function Persons({ department, role, chosen = [], onChoose }: Props & { department: Department }) {
  const [ticked, setTicked] = useState(chosen);
  const [search, setSearch] = useState('');
  const list = usePagedList({
    ...getStaff(
      useAccount(),
      { search, limit: 50 },
      {
        ...anyStaff,
        role: role === 'nonteaching' ? 'nonteaching' : 'teaching',
        selectedStream: department.value,
      },
    ),
    words: ourWords('list'),
  });
  return (
    <Screen ownScroll footer={<Button full label="Select Teachers" onPress={() => onChoose(ticked)} />}>
      <TickList
        people
        searchLabel="Search User"
        emptyText="Faculty Not Found."
        {...list}
        options={list.rows}
        onSearch={setSearch}
        value={ticked}
        onChange={setTicked}
      />
    </Screen>
  );
}
