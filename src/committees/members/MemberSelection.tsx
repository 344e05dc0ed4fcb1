import { type Dispatch, type SetStateAction, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAction, useLoad, usePagedList } from '@/api';
import { confirm, personName, sameId, show, snackbar } from '@/basics';
import {
  Button,
  Card,
  Checkbox,
  Choice,
  EmptyState,
  FilterRow,
  List,
  Menu,
  optionsFrom,
  Screen,
  space,
  TabBar,
  Text,
  TickList,
} from '@/components';
import { getActiveSemesters, getDepartments, getYearsOfInstitute } from '@/institute';
import { go, useLeaveQuestion, useParams } from '@/navigation';
import { type Id, useAccount } from '@/storage';
import { actionWords } from '../requests';
import type { ChosenMembers } from './chosen';
import {
  deleteExternal,
  type ExternalMember,
  externalsAction,
  getExternals,
  getStaff,
  getStudents,
} from './requests';

const none: never[] = [];
const unsaved = {
  title: 'Leave without these members?',
  message: 'Whom you have ticked will be forgotten.',
  yes: 'Leave',
  no: 'Stay',
} as const;

/** Chooses staff, learners and people from outside for a committee; ticks stay whichever list is in view. */
export default function MemberSelection() {
  const {
    committeeDeatils,
    emp = none,
    student = none,
    external = none,
  } = useParams<'MemberSelectionList'>();
  const [tab, setTab] = useState('staff');
  const [staff, setStaff] = useState(emp);
  const [learners, setLearners] = useState(student);
  const [externals, setExternals] = useState(external);
  const count = staff.length + learners.length + externals.length;
  const handedOver = useRef(false);
  const isChanged = staff !== emp || learners !== student || externals !== external;
  useLeaveQuestion(isChanged, unsaved, () => isChanged && !handedOver.current);
  const handOver = () => {
    if (count === 0) return show(snackbar('Please select atleast one member', 'long'));
    handedOver.current = true;
    return void go('AddNewMember', { emp: staff, student: learners, external: externals, committeeDeatils });
  };
  return (
    <Screen
      ownScroll
      footer={
        <Button
          full
          label={count > 0 ? `Select ${count} ${count === 1 ? 'member' : 'members'}` : 'Select'}
          onPress={handOver}
        />
      }
    >
      <TabBar
        tabs={[
          { name: 'staff', label: 'Staff' },
          { name: 'learners', label: 'Students' },
          { name: 'externals', label: 'External' },
        ]}
        value={tab}
        onChange={setTab}
      />
      {tab === 'staff' && <Staff value={staff} onChange={setStaff} />}
      {tab === 'learners' && <Learners value={learners} onChange={setLearners} />}
      {tab === 'externals' && <Externals value={externals} onChange={setExternals} />}
    </Screen>
  );
}

interface Ticked<Value> {
  value: Value;
  onChange: (value: Value) => void;
}

function Staff({ value, onChange }: Ticked<ChosenMembers['emp']>) {
  const account = useAccount();
  const [search, setSearch] = useState('');
  const [department, setDepartment] = useState('');
  const departments = useLoad(getDepartments(account));
  const staff = usePagedList(getStaff(account, search, department));
  const roleOf = (id: Id) =>
    value.find(({ faculty_id }) => sameId(faculty_id, id))?.faculty_role ??
    staff.rows.find((one) => sameId(one.value, id))?.role ??
    '';
  return (
    <>
      <View style={styles.filters}>
        <FilterRow>
          <Choice
            pill
            label="Department"
            placeholder="All"
            {...optionsFrom(departments)}
            value={department || undefined}
            onChange={setDepartment}
            onClear={() => setDepartment('')}
          />
        </FilterRow>
      </View>
      <TickList<Id>
        {...staff}
        options={staff.rows}
        people
        onSearch={setSearch}
        emptyText="No employee added yet ."
        value={value.map(({ faculty_id }) => faculty_id)}
        onChange={(ids) => onChange(ids.map((id) => ({ faculty_id: id, faculty_role: roleOf(id) })))}
      />
    </>
  );
}

function Learners({ value, onChange }: Ticked<Id[]>) {
  const account = useAccount();
  const [department, setDepartment] = useState('');
  const [year, setYear] = useState('');
  const [group, setGroup] = useState('');
  const departments = useLoad(getDepartments(account));
  const years = useLoad(
    getYearsOfInstitute('faculty', account.instituteId, { institute_id: account.instituteId }),
  );
  const groups = useLoad({
    ...getActiveSemesters(account, { departmentId: department, yearId: year }),
    when: department !== '' && year !== '',
  });
  const students = useLoad(getStudents(account, department, year, group));
  return (
    <>
      <View style={styles.filters}>
        <FilterRow>
          <Choice
            label="Academic Year"
            pill
            {...optionsFrom(years)}
            value={year || undefined}
            onChange={(id) => {
              setYear(id);
              setGroup('');
            }}
          />
          <Choice
            label="Department"
            pill
            {...optionsFrom(departments)}
            value={department || undefined}
            onChange={(id) => {
              setDepartment(id);
              setGroup('');
            }}
          />
          <Choice
            label="Group"
            pill
            {...optionsFrom(groups)}
            value={group || undefined}
            onChange={setGroup}
          />
        </FilterRow>
      </View>
      <TickList<Id>
        {...optionsFrom(students)}
        people
        emptyText="Please select Academic year , Department and Group for get data"
        value={value}
        onChange={onChange}
      />
    </>
  );
}

function Externals({ value, onChange }: { value: Id[]; onChange: Dispatch<SetStateAction<Id[]>> }) {
  const account = useAccount();
  const externals = usePagedList(getExternals(account));
  const deleting = useAction({
    rowOf: ({ uniqueId }: ExternalMember) => String(uniqueId),
    ask: ({ uniqueId }) => deleteExternal(account, uniqueId),
    mayRepeat: true,
    changes: [externalsAction],
    done: ({ message }, { uniqueId }) => {
      onChange((now) => now.filter((id) => !sameId(id, uniqueId)));
      if (message) show(snackbar(message));
    },
    words: actionWords,
  });
  const remove = async (member: ExternalMember) => {
    const sure = await confirm({
      title: 'Delete this person?',
      message: personName(member.FirstName, member.LastName),
      yes: 'Delete',
      no: 'Cancel',
    });
    if (sure) void deleting.run(member);
  };
  return (
    <List
      {...externals}
      header={
        <Button
          full
          kind="tint"
          icon="plus"
          label="Add External Member"
          onPress={() => void go('ExternalMember')}
        />
      }
      renderRow={(member) => {
        const { uniqueId, Email, Contact } = member;
        const name = personName(member.FirstName, member.LastName);
        const isTicked = value.some((id) => sameId(id, uniqueId));
        return (
          <Card>
            <View style={styles.person}>
              <View style={{ flex: 1 }}>
                <Checkbox
                  label={name}
                  content={
                    <>
                      <Text kind="strong">{name}</Text>
                      <Text tone="quiet">{[Email, Contact].filter(Boolean).join(', ')}</Text>
                    </>
                  }
                  value={isTicked}
                  onChange={(on) =>
                    onChange(on ? [...value, uniqueId] : value.filter((id) => !sameId(id, uniqueId)))
                  }
                />
              </View>
              <Menu
                label={name}
                items={[
                  { label: 'Edit', icon: 'pen', onPress: () => void go('ExternalMember', { member }) },
                  { label: 'Delete', icon: 'trash', danger: true, onPress: () => void remove(member) },
                ]}
              />
            </View>
          </Card>
        );
      }}
      empty={<EmptyState icon="users" text="not having external members" />}
    />
  );
}

const styles = StyleSheet.create({
  filters: { paddingHorizontal: space.page, paddingVertical: space.small },
  person: { flexDirection: 'row', alignItems: 'center', gap: space.small },
});
