import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { instituteNow, together, useLoad, usePagedList } from '@/api';
import { show, textIn, toast } from '@/basics';
import {
  Card,
  Choice,
  EmptyState,
  FilterPeriod,
  FilterRow,
  Filters,
  List,
  optionsFrom,
  Screen,
  SearchField,
  Status,
  space,
  Text,
} from '@/components';
import { getLearnerSemesters } from '@/institute';
import { go, type RouteName } from '@/navigation';
import { useAccount } from '@/storage';
import {
  type AssignmentItem,
  closedText,
  dayOf,
  hoursOf,
  isHandedIn,
  statusMark,
  subjectLine,
  titleLine,
  typeOf,
  windowStatus,
} from '../assignment';
import { IconLine } from './AssignmentHead';
import { getAssignments, getSubjectOptions } from './requests';

const types = [
  { label: 'All Assignment', value: '' },
  { label: 'Type A', value: 'Type A' },
  { label: 'Type B', value: 'Type B' },
  { label: 'Type C', value: 'Type C' },
];

const viewers: Record<string, RouteName> = {
  upload: 'TypeAViewAssignment',
  'exam-upload': 'TypeBViewAssignment',
  exam: 'TypeCViewAssignment',
};

function open(item: AssignmentItem) {
  const closed = closedText(item, instituteNow());
  if (closed) return show(toast(closed));
  const viewer = viewers[item.subAssignmentPattern];
  if (!viewer) return show(toast('Invalid Assignment Pattern.'));
  void go(viewer as 'TypeAViewAssignment', { item });
}

const noFilter = { subjectId: '', fromDate: '', toDate: '' };

/** The learner's assignments of the year that wait, or those that are handed in. */
export function AssignmentList({ type }: { type: 'Pending' | 'Completed' }) {
  const account = useAccount();
  const [filter, setFilter] = useState(noFilter);
  const [search, setSearch] = useState('');
  const [pattern, setPattern] = useState('');
  const semesters = useLoad({ ...getLearnerSemesters(account), onReturn: false });
  const subjects = useLoad({ ...getSubjectOptions(account, semesters.value), when: !!semesters.value });
  const { fromDate, toDate } = filter;
  // Half a range of dates isn't asked for yet.
  const asked = fromDate && toDate ? filter : { ...filter, fromDate: '', toDate: '' };
  const list = usePagedList({
    ...getAssignments(account, type, asked),
    shown: (item) =>
      isHandedIn(item) === (type === 'Completed') &&
      (!pattern || typeOf(item.subAssignmentPattern) === pattern) &&
      textIn(item.subAssignmentTitle).toLowerCase().includes(search.toLowerCase()),
  });

  return (
    <Screen ownScroll>
      <List
        {...list}
        header={
          <View style={styles.head}>
            <SearchField value={search} onChange={setSearch} placeholder="Search" pause={0} />
            <Filters label="Type" options={types} value={pattern} onChange={setPattern} />
            <FilterRow>
              <Choice
                pill
                label="Subject"
                placeholder="All Subject"
                {...optionsFrom({ ...together({ semesters, subjects }), value: subjects.value })}
                value={filter.subjectId}
                onChange={(subjectId) => setFilter({ ...filter, subjectId })}
                onClear={() => setFilter({ ...filter, subjectId: '' })}
              />
              <FilterPeriod
                from={fromDate}
                to={toDate}
                onFrom={(day) => setFilter({ ...filter, fromDate: day })}
                onTo={(day) => setFilter({ ...filter, toDate: day })}
                labels={['From', 'To']}
              />
            </FilterRow>
            {!fromDate !== !toDate && <Text tone="quiet">From & To Date Should not be empty.</Text>}
          </View>
        }
        renderRow={(item) => <AssignmentCard item={item} />}
        empty={<EmptyState icon="clipboard-list" text={`No ${type.toLowerCase()} assignments.`} />}
        endText={list.complete && list.rows.length > 10 ? 'No More Data Found' : undefined}
      />
    </Screen>
  );
}

function AssignmentCard({ item }: { item: AssignmentItem }) {
  const now = instituteNow();
  const status = statusMark(item, now);
  const days = `${dayOf(item.displayStartDate)} to ${dayOf(item.displayEndDate)}`;
  const expired = windowStatus(item, now) === 'Expired';
  return (
    <Card onPress={() => open(item)}>
      <View style={styles.top}>
        <Text kind="heading" style={[styles.title, expired && styles.expired]}>
          {titleLine(item)}
        </Text>
        <Status {...status} />
      </View>
      <Text tone="quiet">{subjectLine(item)}</Text>
      <IconLine icon="calendar-alt" text={days} />
      <IconLine icon="clock" text={hoursOf(item)} />
    </Card>
  );
}

const styles = StyleSheet.create({
  head: { gap: space.medium },
  top: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-start', gap: space.small },
  title: { flex: 1, minWidth: 96 },
  expired: { textDecorationLine: 'line-through' },
});
