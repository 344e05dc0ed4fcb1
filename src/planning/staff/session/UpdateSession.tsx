import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAction, useLoad } from '@/api';
import { show, toast, writeDay } from '@/basics';
import {
  Button,
  Card,
  Choices,
  DateField,
  ErrorState,
  FilesField,
  ProgressDialog,
  pickedOf,
  Row,
  Screen,
  Section,
  type ShownFile,
  Skeleton,
  Switch,
  space,
  TextField,
  TimeField,
} from '@/components';
import { closeScreen, go, useForm, useParams, useStaysInView } from '@/navigation';
import { useAccount } from '@/storage';
import { isSureToComplete, type Marked, saveSession, saveWords } from '../attendance/saveSession';
import { forgetMarks, marksOf } from '../attendance/unsavedMarks';
import { useClass } from '../attendance/useClass';
import type { SessionEditParams } from '../model/sessionRules';
import type { SessionRecord } from '../model/sessions';
import { getSessionRecord, getSubjectSyllabus, sessionLists } from '../requests';
import { LinkFields } from './LinkFields';
import { MaterialLinks } from './MaterialLinks';
import { getInstituteTeachingMethods, getStudentListOfSubject } from './requests';
import { SessionAttendance } from './SessionAttendance';
import { StudentsField } from './StudentsField';
import { SyllabusField } from './SyllabusField';
import { errorsOf, formOf, noLink, type SessionForm, withTyped } from './sessionForm';

/** What happened in one session, written down by its teacher. */
export default function UpdateSession() {
  const params = useParams<'UpdateSessionScreen'>();
  const { value, loading, refresh } = useLoad(getSessionRecord(useAccount(), params.item));
  if (value) return <SessionDetails params={params} record={value} />;
  return <Screen>{loading ? <Skeleton count={4} /> : <ErrorState onRetry={() => void refresh()} />}</Screen>;
}

interface Saving {
  typed: Partial<SessionForm>;
  marked?: Marked;
  complete?: boolean;
  /** Goes on to the attendance instead of back. */
  attendance?: boolean;
}

function SessionDetails({ params, record }: { params: SessionEditParams; record: SessionRecord }) {
  const { item, configurationRule } = params;
  const { sessionId, course } = record;
  const account = useAccount();
  useStaysInView();
  const syllabus = useLoad(getSubjectSyllabus(account, course));
  const methods = useLoad(getInstituteTeachingMethods(account));
  const [classWanted, setClassWanted] = useState(false);

  const form = useForm({
    start: formOf(record),
    check: (values) => errorsOf(values, configurationRule),
  });
  const { selectedStudents } = form.values;
  const students = useClass(
    params,
    { ...record, selectedStudents },
    { ...getStudentListOfSubject(account, course), when: classWanted },
  );
  // A picked file counts as stored once the portal has taken it.
  const [uploaded, setUploaded] = useState<string[]>([]);
  const picked = pickedOf(form.values.files).filter(({ uri }) => !uploaded.includes(uri));
  const isStored = ({ uri }: ShownFile) => !picked.some((file) => file.uri === uri);

  const { run, running } = useAction<Saving>({
    ask: ({ typed, marked, complete }) =>
      saveSession(account, item, {
        change: (fresh) => withTyped(fresh, typed, isStored),
        marked,
        complete,
        files: picked,
        stored: () => setUploaded((before) => [...before, ...picked.map(({ uri }) => uri)]),
      }),
    mayRepeat: picked.length === 0,
    changes: sessionLists,
    done(_, { marked, attendance }) {
      form.saved();
      show(toast('Session updated successfully.'));
      if (marked) {
        forgetMarks(account, sessionId);
        show(toast('Attendance Updated Successfully!'));
      }
      if (attendance) void go('UpdateAttendence', params);
      else closeScreen('UpdateSessionScreen');
    },
    words: saveWords('Failed to update session'),
  });
  const updateSessionValidate = (how: Pick<Saving, 'complete' | 'attendance'> = {}) => {
    const { typed } = form;
    const { known } = students;
    const marked = typed.marked && known ? { ...known, marks: marksOf(account, sessionId) } : undefined;
    form.submit(
      async () => {
        if (!how.complete || (await isSureToComplete(record))) void run({ ...how, typed, marked });
      },
      (problem) => show(toast(problem, 'long')),
    );
  };

  const takeDate = (date: string) => {
    if (date < writeDay(new Date())) show(toast('Selected date should be grater than today'));
    else form.change({ date });
  };
  const { recordings } = form.values;
  const setRecordings = (next: typeof recordings) => form.change({ recordings: next });

  return (
    <Screen
      footer={
        <View style={styles.pair}>
          {record.completionStatus !== 'completed' && (
            <View style={styles.button}>
              <Button
                full
                kind="tint"
                label="Mark as Complete"
                onPress={() => updateSessionValidate({ complete: true })}
              />
            </View>
          )}
          <View style={styles.button}>
            <Button full label="Update Session" onPress={() => updateSessionValidate()} />
          </View>
        </View>
      }
    >
      <Card>
        <Row label="Course" value={course.subjectName} />
        {!!course.semesterName && (
          <Row label="Semester" value={[course.semesterName, course.batchName].filter(Boolean).join(' | ')} />
        )}
      </Card>
      <SessionAttendance
        record={record}
        students={students}
        onOpen={() => setClassWanted(true)}
        onMarked={() => form.change({ marked: true })}
        onSaveAndOpen={() => updateSessionValidate({ attendance: true })}
      />
      <Section title="What was taught">
        <SyllabusField
          syllabus={syllabus}
          subjectName={course.subjectName}
          before={record.taughtSyllabus}
          {...form.field('taughtSyllabus')}
        />
        <Choices
          label="Teaching methods"
          placeholder="Select teaching methods"
          options={methods.value ?? []}
          loading={methods.loading}
          failed={methods.failed}
          retry={methods.refresh}
          {...form.field('teachingMethods')}
        />
        <TextField multiline label="Comment" {...form.field('comment')} />
        <TextField multiline label="Content beyond syllabus" {...form.field('contentBeyondSyllabus')} />
      </Section>
      <Section title="Held on">
        <DateField required label="Completion Date" {...form.field('completionDate')} />
        <View style={styles.pair}>
          <View style={styles.half}>
            <TimeField label="Completion Start Time" {...form.field('completionStart')} />
          </View>
          <View style={styles.half}>
            <TimeField label="Completion End Time" {...form.field('completionEnd')} />
          </View>
        </View>
      </Section>
      <Section title="Planned for">
        <DateField required label="Date" {...form.field('date')} onChange={takeDate} />
        <View style={styles.pair}>
          <View style={styles.half}>
            <TimeField required label="Start Time" {...form.field('start')} />
          </View>
          <View style={styles.half}>
            <TimeField required label="End Time" {...form.field('end')} />
          </View>
        </View>
        <StudentsField
          students={students}
          onOpen={() => setClassWanted(true)}
          note={
            record.attendance !== 'NONE' && selectedStudents !== record.selectedStudents
              ? 'The attendance is taken already: whoever is added counts as present until marked absent.'
              : undefined
          }
          {...form.field('selectedStudents')}
        />
      </Section>
      <Section title="Links">
        <LinkFields label="Online class" {...form.field('onlineClass')} />
        {recordings.map((one, at) => (
          <LinkFields
            // A recording is known only by its place.
            key={at}
            label={`Recording ${at + 1}`}
            value={one}
            onChange={(next) => setRecordings(recordings.map((old, place) => (place === at ? next : old)))}
            onRemove={() => setRecordings(recordings.filter((_, place) => place !== at))}
          />
        ))}
        <Button
          kind="tint"
          full
          icon="plus"
          label="Add Recording"
          onPress={() => setRecordings([...recordings, noLink])}
        />
      </Section>
      <Section title="Study material">
        <FilesField
          label="Study material"
          hideLabel
          rules={{ most: 5, largest: 10_000_000 }}
          {...form.field('files')}
        />
        <MaterialLinks {...form.field('studyMaterialLinks')} />
        <Switch label="Show to students" {...form.field('displayToStudent')} />
      </Section>
      <ProgressDialog open={running} text="Updating Session" />
    </Screen>
  );
}

const styles = StyleSheet.create({
  pair: { flexDirection: 'row', flexWrap: 'wrap', gap: space.medium },
  half: { flexGrow: 1, flexBasis: 145 },
  button: { flexGrow: 1 },
});
