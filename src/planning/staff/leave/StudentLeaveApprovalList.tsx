import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { type Load, useLoad, usePagedList, useReturn } from '@/api';
import {
  Choice,
  EmptyState,
  FilterPeriod,
  FilterRow,
  List,
  type Option,
  Screen,
  SearchField,
  SvgIcon,
  space,
  Text,
} from '@/components';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import { LeaveCard } from '../../shared/LeaveCard';
import { usePushedRequest } from '../../shared/usePushedRequest';
import { getStreamList } from '../requests';
import { approvalsOf, cardOf } from './leaveApprovals';
import { getDepartments, getGroupList, getStudentLeave, getStudentLeaves } from './requests';

const anywhere = { department: '', program: '', semester: '' };
const anytime = { fromDate: '', toDate: '' };

interface PlaceProps {
  label: string;
  load: Omit<Load<Option<string>[]>, 'replace'>;
  emptyText: string;
  value: string;
  /** Given an empty text when the choice was taken away. */
  onChange: (id: string) => void;
}

const Place = ({ load, ...choice }: PlaceProps) => (
  <Choice
    {...choice}
    pill
    options={load.value ?? []}
    loading={load.loading}
    failed={load.failed}
    refresh={() => void load.refresh()}
    onClear={() => choice.onChange('')}
  />
);

/** Students' leave requests that come to this teacher for a decision. */
export default function StudentLeaveApprovalList() {
  const account = useAccount();
  const [where, setWhere] = useState(anywhere);
  const [dates, setDates] = useState(anytime);
  /** The last dates that made a pair. */
  const [between, setBetween] = useState(anytime);
  const [student, setStudent] = useState('');

  const opensPushed = usePushedRequest(
    (id) => getStudentLeave(account, id).ask(),
    (reply) => {
      const [requestDetails] = approvalsOf(reply);
      if (requestDetails) void go('StudentLeaveDetailScreen', { requestDetails });
    },
  );

  const departments = useLoad(getDepartments(account));
  const programs = useLoad(getStreamList(account, where.department));
  const semesters = useLoad(getGroupList(account, where.program));
  /** Of a department only its programs are known to the portal's list. */
  const waiting = where.department !== '' && programs.value === undefined;
  const ofDepartment = programs.value?.map(({ value }) => value) ?? [];
  const wanted = where.program ? [where.program] : where.department ? ofDepartment : [];
  const list = usePagedList({
    ...getStudentLeaves(account, {
      ...between,
      // None would ask for all of them.
      programs: where.department && wanted.length === 0 ? [0] : wanted,
      semester: where.semester,
      student,
    }),
    when: !opensPushed && !waiting,
    onReturn: false,
  });

  const [visits, setVisits] = useState(0);
  useReturn(() => {
    setWhere(anywhere);
    setVisits(visits + 1);
  });
  useEffect(() => {
    if (visits > 0) void list.refresh();
  }, [visits]);

  const changeDates = (more: Partial<typeof anytime>) => {
    const next = { ...dates, ...more };
    setDates(next);
    if (!next.fromDate === !next.toDate) setBetween(next);
  };

  const filters = (
    <View style={{ gap: space.small }}>
      <FilterRow>
        <FilterPeriod
          from={dates.fromDate}
          to={dates.toDate}
          onFrom={(fromDate) => changeDates({ fromDate })}
          onTo={(toDate) => changeDates({ toDate })}
        />
        <Place
          label="Department"
          load={departments}
          emptyText="Department not found."
          value={where.department}
          onChange={(department) => setWhere({ ...anywhere, department })}
        />
        <Place
          label="Program"
          load={programs}
          emptyText="Programs not found."
          value={where.program}
          onChange={(program) => setWhere({ ...where, program, semester: '' })}
        />
        <Place
          label="Group/ Semester"
          load={semesters}
          emptyText={where.program ? 'Group/ Semester not found.' : 'Select a program first.'}
          value={where.semester}
          onChange={(semester) => setWhere({ ...where, semester })}
        />
      </FilterRow>
      {!dates.fromDate !== !dates.toDate && (
        <Text tone="quiet">Select both dates to see the leaves between them.</Text>
      )}
      <SearchField placeholder="Search student" value={student} onChange={setStudent} />
    </View>
  );

  return (
    <Screen ownScroll>
      <List
        {...list}
        loading={opensPushed || list.loading || (waiting && programs.loading)}
        failed={list.failed || (waiting && programs.failed)}
        retry={() => (waiting ? void programs.refresh() : list.retry())}
        header={opensPushed ? null : filters}
        renderRow={(leave) => (
          <LeaveCard
            {...cardOf(leave)}
            onPress={() => void go('StudentLeaveDetailScreen', { requestDetails: leave })}
          />
        )}
        empty={
          <EmptyState
            picture={<SvgIcon name="leaveInactive" size={70} />}
            title="Leave has not been requested yet."
            text="Once the leave requested, system will show you the information."
          />
        }
      />
    </Screen>
  );
}
