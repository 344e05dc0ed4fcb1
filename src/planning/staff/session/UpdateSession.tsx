import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type FileToSend, useAction, useLoad, useUploadProgress } from '@/api';
import { idsIn, show, toast, writeDay } from '@/basics';
import {
  Button,
  Card,
  Choices,
  DateField,
  FilesField,
  OpenForm,
  ProgressDialog,
  pickedOf,
  Row,
  Screen,
  Section,
  Switch,
  space,
  TextField,
  TimeField,
} from '@/components';
import { closeScreen, go, useKeptForm, useParams, useStaysInView } from '@/navigation';
import type { PickedFile } from '@/platform/files';
import { useAccount } from '@/storage';
import type { ClassLink } from '../../shared/classLinks';
import { lookAgain } from '../attendance/lookAgain';
import { isSureToComplete, saveSession, saveWords } from '../attendance/saveSession';
import { forgetMarks, marksToSend } from '../attendance/unsavedMarks';
import { useClass } from '../attendance/useClass';
import type { Class } from '../model/attendance';
import type { SessionEditParams } from '../model/sessionRules';
import type { SessionRecord } from '../model/sessions';
import { getSessionRecord, getSubjectSyllabus, sessionLists } from '../requests';
import { LinkFields } from './LinkFields';
import { MaterialLinks } from './MaterialLinks';
import { taughtIn } from './progress';
import { getInstituteTeachingMethods, getStudentListOfSubject } from './requests';
import { SessionAttendance } from './SessionAttendance';
import { StudentsField } from './StudentsField';
import { SyllabusField } from './SyllabusField';
import { errorsOf, formOf, noLink, storedFile, studentsText, withForm } from './sessionForm';

/** What happened in one session, written down by its teacher. */
export default function UpdateSession() {
  const params = useParams<'UpdateSessionScreen'>();
  const load = useLoad(getSessionRecord(useAccount(), params.item));
  const isGone = load.isFresh && !load.value;
  return (
    <OpenForm load={{ ...load, failed: load.failed || isGone }}>
      {(opened) => <SessionDetails params={params} record={load.value ?? opened} />}
    </OpenForm>
  );
}

const classMissing = 'The class could not be loaded. Please open it once more.';

interface Saving {
  /** New ones. */
  files: PickedFile[];
  /** The class, where it was marked here. */
  marked?: Class;
  complete?: boolean;
  /** Goes on to the attendance instead of back. */
  attendance?: boolean;
}

function SessionDetails({ params, record }: { params: SessionEditParams; record: SessionRecord }) {
  const { configurationRule } = params;
  const { sessionId, course } = record;
  const account = useAccount();
  useStaysInView();
  const syllabus = useLoad(getSubjectSyllabus(account, course));
  const methods = useLoad(getInstituteTeachingMethods(account));
  const [classWanted, setClassWanted] = useState(false);

  const form = useKeptForm({
    name: `session.${sessionId}`,
    keep: ({ files: _, ...texts }) => texts,
    start: formOf(record),
    check: (values) => errorsOf(values, record, configurationRule),
  });
  const { value: isMarked, onChange: setMarked, ...unmarked } = form.field('marked');
  const { values } = form;
  const selectedStudents = studentsText(values.selectedStudents);
  const students = useClass(
    params,
    { ...record, selectedStudents },
    { ...getStudentListOfSubject(account, course), when: classWanted || isMarked },
  );

  /** What was marked before a restart is saved only with its class. */
  const waits = isMarked && (students.loading || students.asking);

  /** From now on they are files of the session like the others. */
  const keepAsStored = (sent: FileToSend[]) =>
    form.change(({ files }) => ({
      files: [
        ...files.filter(({ uri }) => !sent.some((file) => file.uri === uri)),
        ...sent.map(({ name }) => storedFile(record, name)),
      ],
    }));
  const { percent, watch } = useUploadProgress();
  const { run, running, callOff } = useAction<Saving>({
    async ask({ marked: known, complete }, _, signal) {
      let files: PickedFile[] = [];
      const change = (fresh: SessionRecord) => {
        const latest = form.onTop(formOf(fresh));
        files = pickedOf(latest.files);
        return withForm(fresh, latest);
      };
      const marked = known && { ...known, marks: await marksToSend(account, record) };
      return saveSession(account, record, {
        change,
        marked,
        complete,
        files: () => files,
        watch: (sent) => watch(sent, signal),
      });
    },
    mayRepeat: pickedOf(values.files).length === 0,
    changes: sessionLists,
    done({ marks }, { marked, attendance }) {
      form.saved();
      show(toast('Session updated successfully.'));
      if (marked) {
        forgetMarks(account, sessionId);
        void lookAgain(account, record, marked.students, marks);
        show(toast('Attendance Updated Successfully!'));
      }
      if (!attendance) closeScreen('UpdateSessionScreen');
    },
    opens: (_, { attendance }) => attendance && go('UpdateAttendence', params),
    failed: ({ stored }) => stored && keepAsStored(stored),
    words: saveWords('Failed to update session'),
  });
  const updateSessionValidate = (how: Pick<Saving, 'complete' | 'attendance'> = {}) => {
    const { known } = students;
    if (isMarked && !known) return void form.showErrors({ marked: classMissing });
    const marked = isMarked ? known : undefined;
    form.submit(
      async () => {
        if (how.complete && !(await isSureToComplete(record))) return;
        await run({ ...how, files: pickedOf(values.files), marked });
      },
      (problem) => show(toast(problem, 'long')),
    );
  };

  const setRecordings = (change: (all: ClassLink[]) => ClassLink[]) =>
    form.change(({ recordings }) => ({ recordings: change(recordings) }));

  const takeDate = (date: string) => {
    if (date < writeDay(new Date())) show(toast('Selected date should be grater than today'));
    else form.change({ date });
  };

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
                loading={waits}
                onPress={() => updateSessionValidate({ complete: true })}
              />
            </View>
          )}
          <View style={styles.button}>
            <Button full label="Update Session" loading={waits} onPress={() => updateSessionValidate()} />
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
        waits={waits}
        onOpen={() => setClassWanted(true)}
        onMarked={() => setMarked(true)}
        {...unmarked}
        onSaveAndOpen={() => updateSessionValidate({ attendance: true })}
      />
      <Section title="What was taught">
        <SyllabusField
          syllabus={syllabus}
          subjectName={course.subjectName}
          before={taughtIn(record.taughtSyllabus)}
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
          value={selectedStudents}
          onChange={(chosen) => form.change({ selectedStudents: idsIn(chosen) })}
        />
      </Section>
      <Section title="Links">
        <LinkFields label="Online class" {...form.field('onlineClass')} />
        {values.recordings.map((one, at) => (
          <LinkFields
            // A recording is known only by its place.
            key={at}
            label={`Recording ${at + 1}`}
            value={one}
            onChange={(next) => setRecordings((all) => all.map((old, place) => (place === at ? next : old)))}
            onRemove={() => setRecordings((all) => all.filter((_, place) => place !== at))}
          />
        ))}
        <Button
          kind="tint"
          full
          icon="plus"
          label="Add Recording"
          onPress={() => setRecordings((all) => [...all, noLink])}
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
      <ProgressDialog open={running} text="Updating Session" percent={percent} callOff={callOff} />
    </Screen>
  );
}

const styles = StyleSheet.create({
  pair: { flexDirection: 'row', flexWrap: 'wrap', gap: space.medium },
  half: { flexGrow: 1, flexBasis: 145 },
  button: { flexGrow: 1 },
});
