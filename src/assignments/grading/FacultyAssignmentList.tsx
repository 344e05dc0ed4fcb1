/*
 * Lists the assignments a teacher can grade, page by page, with a title search and filters, and
 * leads from a set to its grading. One filter object drives everything: all of it goes into the
 * paged list, and parts of it into the loads that fill the semester and subject choices. Stream,
 * semester and subject form a chain in which a later choice appears only once the one before it is
 * made.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLoad, usePagedList } from '@/api';
import { commonFunction, formatDate, listIn, plainText, sameId } from '@/basics';
import {
  Card,
  Choice,
  EmptyState,
  FilterRow,
  List,
  optionsFrom,
  Screen,
  SearchField,
  space,
  Text,
} from '@/components';
import { go } from '@/navigation';
import { useAccount, useStored } from '@/storage';
import { typeOf } from '../assignment';
import {
  type AssignmentSetItem,
  type FacultyAssignmentItem,
  type GradingFilter,
  getAssignmentsToGrade,
  getSemestersToGrade,
  getSubjects,
} from './requests';

/**
 * Empty text stands for no choice, and the filter row tests for exactly that before it shows a
 * dependent choice. The object is shared, so changes are made on copies.
 */
const noFilter: GradingFilter = { streamId: '', groupId: '', subjectId: '', batchId: '', searchTitle: '' };

/** The teacher's assignments of the year; each set leads to what was handed in. */
export default function FacultyAssignmentList() {
  const account = useAccount();
  // Stored faculty data may be absent; the stream choice is then simply empty.
  const streams = useStored().facultyData?.streamList ?? [];
  const [filter, setFilter] = useState(noFilter);
  const { streamId, groupId, subjectId, batchId } = filter;
  const list = usePagedList(getAssignmentsToGrade(account, filter));
  // Both loads run through hooks, so they are called on each drawing, also while no stream or
  // semester is chosen and their choices are hidden.
  const semesters = useLoad(getSemestersToGrade(account, streamId));
  const subjects = useLoad(getSubjects(account, streamId, groupId));

  // A choice empties those that depend on it.
  const inStream = (id: string) => setFilter({ ...noFilter, searchTitle: filter.searchTitle, streamId: id });
  // Keeps the stream and the title but drops subject and batch, since the subjects offered depend
  // on the semester.
  const inSemester = (id: string) => setFilter({ ...filter, groupId: id, subjectId: '', batchId: '' });
  // A subject and its batch are picked as one value: '12/3' becomes subject 12 and batch 3.
  // Clearing passes empty text, which empties both. The value given to the choice is joined in the
  // same way, and the two forms must stay alike for the picked option to be found.
  const inSubject = (value: string) => {
    const [subject = '', batch = ''] = value.split('/');
    setFilter({ ...filter, subjectId: subject, batchId: batch });
  };

  // Only streams of the account's present institute are offered, and their ids are turned into
  // text to match the filter.
  return (
    <Screen ownScroll>
      <List
        {...list}
        header={
          <View style={{ gap: space.medium }}>
            <SearchField
              value={filter.searchTitle}
              onChange={(searchTitle) => setFilter({ ...filter, searchTitle })}
              placeholder="Search by title"
            />
            <FilterRow>
              <Choice
                pill
                label="Stream"
                placeholder="All"
                options={streams
                  .filter(({ iid }) => sameId(iid, account.instituteId))
                  .map(({ Id, Name }) => ({ value: String(Id), label: Name }))}
                value={streamId}
                onChange={inStream}
                onClear={() => inStream('')}
              />
              {streamId !== '' && (
                <Choice
                  pill
                  label="Semester"
                  placeholder="All"
                  {...optionsFrom(semesters)}
                  value={groupId}
                  onChange={inSemester}
                  onClear={() => inSemester('')}
                />
              )}
              {groupId !== '' && (
                <Choice
                  pill
                  label="Subject"
                  placeholder="All"
                  {...optionsFrom(subjects)}
                  value={subjectId && `${subjectId}/${batchId}`}
                  onChange={inSubject}
                  onClear={() => inSubject('')}
                />
              )}
            </FilterRow>
          </View>
        }
        renderRow={(assignment) => <AssignmentCard assignment={assignment} />}
        empty={<EmptyState icon="clipboard-list" text="No assignments found." />}
      />
    </Screen>
  );
}

/**
 * Also heads the grading page. Absent parts leave no stray separator: Databases with type Theory,
 * choice Core and batch B1 reads 'Databases (Theory | Core) | B1', and without a batch the text
 * ends at the bracket.
 */
export const subjectText = ({
  subject_name,
  subject_type,
  subject_choice,
  batch_name,
}: FacultyAssignmentItem) =>
  `${plainText(subject_name ?? '')} (${[subject_type, commonFunction.toCamelCase(subject_choice)]
    .filter(Boolean)
    .join(' | ')})${batch_name ? ` | ${batch_name}` : ''}`;

/**
 * Gives '1 Student' but '2 Students'. Both callers ask only for numbers above 0, so the wording
 * for none is left to them.
 */
const count = (number: number, word: string) => `${number} ${word}${number > 1 ? 's' : ''}`;

function AssignmentCard({ assignment }: { assignment: FacultyAssignmentItem }) {
  const { title, addedon, group_name, subject_code, valid_from, valid_till, starttime, endtime } = assignment;
  const sets = listIn<AssignmentSetItem>(assignment['sub-assignment-data']?.data);
  // Days and daily hours are separate pairs: the first says from which date to which the
  // assignment runs, the second between which times.
  const days = [valid_from, valid_till].map((day) => formatDate(day, 'DD, MMM, YY')).join(' to ');
  const hours = [starttime, endtime].map((time) => formatDate(time, 'hh:mm A')).join(' to ');
  // Marks that are missing or no number are shown as 0.
  const marks = `${Number(assignment.marks) || 0} Marks`;
  return (
    <Card>
      <View>
        <Text kind="heading">{`${title ?? ''} - ${formatDate(addedon, 'DD/MM/YYYY')}`}</Text>
        <Text tone="quiet">{group_name}</Text>
        <Text tone="quiet">{`${subject_code ? `${subject_code} . ` : ''}${subjectText(assignment)}`}</Text>
        <Text tone="quiet">{`${days} . ${hours}`}</Text>
        <Text tone="quiet">
          {sets.length > 0 ? `${marks} . ${count(sets.length, 'Assignment Set')}` : marks}
        </Text>
      </View>
      {sets.map((set) => (
        <SetRow key={String(set.unique_id)} assignment={assignment} set={set} />
      ))}
    </Card>
  );
}

function SetRow({ assignment, set }: { assignment: FacultyAssignmentItem; set: AssignmentSetItem }) {
  // A missing or unreadable count is treated as 0 and shown as not yet assigned. The row can still
  // be pressed then; the grading page has its own notice for a set without learners.
  const students = Number(set.student_count) || 0;
  const text = students > 0 ? count(students, 'Student') : 'Not yet assigned to students.';
  return (
    <Card
      onPress={() => void go('AssignmentGrading', { setDetails: { assignment, set } })}
      style={styles.set}
    >
      <Text kind="strong">{set.title}</Text>
      <Text tone="quiet">{`${typeOf(set.pattern)} . ${text}`}</Text>
    </Card>
  );
}

const styles = StyleSheet.create({ set: { padding: space.medium, gap: 0 } });
