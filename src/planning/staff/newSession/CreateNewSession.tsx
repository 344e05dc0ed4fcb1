import { useNavigation } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLoad } from '@/api';
import { show, toast } from '@/basics';
import {
  Button,
  Card,
  Choices,
  DateField,
  ProgressDialog,
  Row,
  Screen,
  Section,
  Switch,
  space,
  TimeField,
} from '@/components';
import { useKeptForm, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { isBlocked } from '../model/sessionRules';
import { getSubjectSyllabus } from '../requests';
import { emptySession, endsTooEarly, errorsOf, payloadOf } from './newSession';
import { studentOptions, topicOptions } from './options';
import { getStudentList } from './requests';
import { useCreateSession } from './useCreateSession';

/** Plans a session, tutorial or revision of one course. */
export default function CreateNewSession() {
  const { items, rules } = useParams<'CreateNewSession'>();
  const { course, sessionType } = items;
  const navigation = useNavigation();
  useEffect(() => navigation.setOptions({ title: sessionType }), [navigation, sessionType]);

  const account = useAccount();
  const isRevision = sessionType === 'Revision';
  const syllabus = useLoad(getSubjectSyllabus(account, course));
  const students = useLoad({ ...getStudentList(account, course), when: isRevision });
  const classIds = students.value?.map(({ id }) => id) ?? [];
  const [topicSearch, setTopicSearch] = useState('');

  const { semesterId, subjectId, batchId } = course;
  const form = useKeptForm({
    name: `new${sessionType}.${semesterId}.${subjectId}.${batchId}`,
    keep: (typed) => typed,
    start: emptySession,
    check: (values) => errorsOf(values, { sessionType, hasSyllabus: syllabus.value?.order.length !== 0 }),
  });
  const { run, running } = useCreateSession(items, form);
  const create = () =>
    form.submit(
      (values) => run(payloadOf(values, sessionType, classIds)),
      (problem) => show(toast(problem, 'long')),
    );

  const takeEnd = (end: string) => {
    const early = endsTooEarly(form.values, end);
    if (early) show(toast('End Date should be grater than start Date'));
    form.change({ end: early ? '' : end });
  };

  return (
    <Screen footer={<Button full label="Create Session" onPress={create} />}>
      <Card>
        <Row label="Course" value={course.subjectName} />
        <Row label="Semester" value={[course.semesterName, course.batchName].filter(Boolean).join(' | ')} />
      </Card>
      <DateField required label="Date" placeholder="Select Date" {...form.field('date')} />
      <View style={styles.pair}>
        <View style={styles.half}>
          <TimeField required label="Start Time" placeholder="Select" {...form.field('start')} />
        </View>
        <View style={styles.half}>
          <TimeField
            required
            label="End Time"
            placeholder="Select"
            {...form.field('end')}
            onChange={takeEnd}
          />
        </View>
      </View>
      <Choices
        required={sessionType !== 'Session'}
        label="Syllabus"
        placeholder="Select Syllabus"
        emptyText="Syllabus has not been added."
        options={topicOptions(syllabus.value, topicSearch)}
        onSearch={setTopicSearch}
        selectAll={false}
        loading={syllabus.loading}
        failed={syllabus.failed}
        retry={syllabus.refresh}
        {...form.field('syllabus')}
      />
      {isRevision && (
        <Choices
          required
          label="Students"
          placeholder="Select Students"
          emptyText="Student not found"
          options={studentOptions(students.value)}
          loading={students.loading}
          failed={students.failed}
          retry={students.refresh}
          {...form.field('students')}
        />
      )}
      <Section title="If something else is planned then">
        <View>
          <Switch
            label="Allow overlap with another session"
            disabled={isBlocked(rules, 'session_allow_overlapping_access')}
            {...form.field('allowSessionOverlap')}
          />
          <Switch
            label="Allow on dates of the academic calendar"
            {...form.field('allowCalenderEventOverlap')}
          />
          <Switch label="Allow during an event" {...form.field('allowEventSessionOverlap')} />
        </View>
      </Section>
      <Switch label="Notify students" {...form.field('notifyStudent')} />
      <ProgressDialog open={running} text="Creating..." />
    </Screen>
  );
}

const styles = StyleSheet.create({
  pair: { flexDirection: 'row', flexWrap: 'wrap', gap: space.medium },
  half: { flexGrow: 1, flexBasis: 145 },
});
