import { useState } from 'react';
import { View } from 'react-native';
import { useLoad } from '@/api';
import {
  Button,
  FullPage,
  Loaded,
  ProgressDialog,
  Screen,
  TabBar,
  Text,
  type TickNode,
  TickTree,
} from '@/components';
import { type Department, getDepartments, getDepartmentsWithSemesters, type Year } from '@/institute';
import { type Id, useAccount } from '@/storage';
import { offline } from '../words';
import {
  choosePersons,
  isGroupChosen,
  personsIn,
  type Role,
  type RoleWiseAssignees,
  tickAll,
  tickDepartment,
  tickGroup,
  tickOf,
} from './assignees';
import { PersonSheet } from './PersonSheet';
import { YearField } from './YearField';

interface Props {
  open: boolean;
  start: RoleWiseAssignees;
  year?: Year;
  /** Those of the notice. */
  departments: Id[];
  running?: boolean;
  onClose: () => void;
  onAdd: (assignees: RoleWiseAssignees, year: Year) => void;
}

const roles: { name: Role; label: string }[] = [
  { name: 'student', label: 'Student' },
  { name: 'teaching', label: 'Teaching' },
  { name: 'nonteaching', label: 'Non-Teaching' },
];

/** Chooses those who get a notice by role, department, semester and person. */
export const AddAssignees = (props: Props) => (
  <FullPage open={props.open} title="Add Assignees" onClose={props.onClose}>
    <Picker {...props} />
  </FullPage>
);

function Picker({ start, year: firstYear, departments, running, onAdd }: Props) {
  const account = useAccount();
  const [year, setYear] = useState(firstYear);
  const [role, setRole] = useState<Role>('student');
  const [assignees, setAssignees] = useState(start);
  const [whose, setWhose] = useState<Department>();
  const semesters = useLoad({
    ...getDepartmentsWithSemesters(account, year?.value ?? '', departments),
    words: { offline },
    when: year !== undefined && role === 'student',
  });
  const streams = useLoad({
    ...getDepartments(account, { sidArray: departments }),
    words: { offline },
    when: year !== undefined && role !== 'student',
  });

  const chosen = assignees[role];
  const choose = (ofRole: typeof chosen) => setAssignees({ ...assignees, [role]: ofRole });

  const nodeOf = (department: Department): TickNode => {
    const persons = personsIn(chosen[department.value]).length;
    return {
      id: department.value,
      label: department.label,
      checked: tickOf(chosen, department),
      onTick: () => choose(tickDepartment(chosen, department.value)),
      ...(role === 'student'
        ? {
            emptyText: 'Groups not found.',
            children: department.semesters.map(({ value: id, label }) => ({
              id,
              label,
              checked: isGroupChosen(chosen, department.value, id),
              onTick: () => choose(tickGroup(chosen, department, id)),
            })),
          }
        : {
            note: persons > 0 ? `${persons} selected` : undefined,
            action: { label: 'Select Custom Faculty', onPress: () => setWhose(department) },
          }),
    };
  };
  const nodesOf = (list: Department[]): TickNode[] => [
    {
      id: 'all',
      label: 'Select All Department',
      checked: list.every((department) => tickOf(chosen, department) === true),
      onTick: () => choose(tickAll(chosen, list)),
    },
    ...list.map(nodeOf),
  ];

  return (
    <Screen footer={year && <Button full label="Add Assignees" onPress={() => onAdd(assignees, year)} />}>
      <Text tone="quiet">
        Here only those departments are Listed for which you can Post Notice for the respective category. You
        can add Assignee from that departments only.
      </Text>
      <YearField value={year} onChange={setYear} />
      {year && (
        <View>
          <TabBar inPage tabs={roles} value={role} onChange={(name) => setRole(name as Role)} />
          <Loaded load={role === 'student' ? semesters : streams} count={4} height={48}>
            {(list) =>
              list.length > 0 ? (
                <TickTree key={role} nodes={nodesOf(list)} />
              ) : (
                <Text center>Departments Not Found.</Text>
              )
            }
          </Loaded>
        </View>
      )}
      <ProgressDialog open={running === true} text="Adding..." />
      <PersonSheet
        department={whose}
        role={role}
        chosen={whose && personsIn(chosen[whose.value])}
        onClose={() => setWhose(undefined)}
        onChoose={(persons) => {
          if (whose) choose(choosePersons(chosen, whose.value, persons));
          setWhose(undefined);
        }}
      />
    </Screen>
  );
}
