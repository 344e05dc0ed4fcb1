import { useState } from 'react';
import { View } from 'react-native';
import { foundNew, noConnection, type Reply, readNow, useAction, useLoad } from '@/api';
import { confirm, isSameText, show, toast } from '@/basics';
import {
  Button,
  Card,
  Choices,
  EmptyState,
  Loaded,
  Menu,
  type Option,
  ProgressDialog,
  Screen,
  Section,
  Text,
} from '@/components';
import { useParams } from '@/navigation';
import { type Id, useAccount } from '@/storage';
import { PracticalCard } from './PracticalCard';
import {
  accept,
  type Change,
  changes,
  getInstructors,
  getPracticals,
  getStreamSubjects,
  groupList,
  type Practical,
  sendChange,
  streamList,
} from './requests';
import { SubjectName } from './SubjectName';

/** Subjects that the stream doesn't have yet. */
interface Addition {
  names: string[];
  wanted: Change;
}

const sure = (what: string, list: string) =>
  confirm({ message: `Are you sure, you want to remove ${what} from ${list} ?`, yes: 'Remove' });

/** The practicals of one semester with their batches and teachers, and those that its stream has to offer. */
export default function PracticalSubjectScreen() {
  const { semesterName, ...place } = useParams<'PracticalSubjectScreen'>();
  const { yearId = 0 } = useAccount();
  const semester = { ...place, yearId };
  const practicals = useLoad(getPracticals(semester));
  const ofStream = useLoad(getStreamSubjects(semester, yearId));
  const ofYearBefore = useLoad(getStreamSubjects(semester, Number(yearId) - 1));
  const instructors = useLoad(getInstructors(semester));

  /** Batches that get teachers, in the order of marking. */
  const [marked, setMarked] = useState<Id[]>([]);
  const [naming, setNaming] = useState<Partial<Option<Id>>>();

  const common = {
    accept,
    changes: [groupList, streamList],
    done: ({ message = 'Course added successfully.' }: Reply) => {
      setMarked([]);
      setNaming(undefined);
      show(toast(message));
    },
    words: {
      offline: noConnection.retryToast,
      failed: (message?: string) => toast(message ?? 'Error occoured please try again later.'),
    },
  };
  const changing = useAction<Change>({ ask: sendChange, ...common });
  const adding = useAction({
    ask: ({ wanted }: Addition) => sendChange(wanted),
    ...foundNew({
      rows: () => readNow(getStreamSubjects(semester, yearId)),
      idOf: ({ value }) => value,
      isSent: ({ label }, { names }: Addition) => names.some((name) => isSameText(name, label)),
    }),
    ...common,
  });
  const running = changing.running || adding.running;
  const change = (wanted: Change) => void changing.run(wanted);
  const add = (names: string[], wanted: Change) => void adding.run({ names, wanted });
  const changeIfSure = async (what: string, list: string, wanted: Change) =>
    (await sure(what, list)) && change(wanted);

  /** Teachers are assigned to batches that are marked. */
  const sayWhatLacks = () => {
    const hasBatches = practicals.value?.some(({ batchdetails = [] }) => batchdetails.length > 0);
    const marking = 'Please select subject batch to assign instructor.';
    show(toast(hasBatches ? marking : 'Batches are not assigned for any subject.'));
  };

  function assignFaculty(faculty: Id[]) {
    const all = practicals.value ?? [];
    const pairs = marked.flatMap((batchid) =>
      all
        .filter(({ batchdetails = [] }) => batchdetails.some(({ Ubid }) => Ubid === batchid))
        .map(({ Subjectid }) => ({ subjectid: Subjectid, batchid })),
    );
    if (faculty.length === 0) show(toast('Please select faculty from facultylist.'));
    else change(changes.assignFaculty(faculty, pairs));
  }
  const choose = (subjects: Id[], send: () => void) =>
    subjects.length === 0 ? show(toast('Please select subject from subject list.')) : send();
  const namesBefore = (subjects: Id[]) =>
    (ofYearBefore.value ?? []).filter(({ value }) => subjects.includes(value)).map(({ label }) => label);

  const card = (practical: Practical) => (
    <PracticalCard
      key={practical.Subjectid}
      practical={practical}
      marked={marked}
      onMark={setMarked}
      onRemove={() =>
        void changeIfSure(
          practical.SubjectTitle,
          'subject list',
          changes.removeFromSemester(semester, practical.Subjectid),
        )
      }
      onRemoveFaculty={({ Ubid }, { uid, name }) =>
        void changeIfSure(
          name,
          'facultylist',
          changes.removeFaculty(semester, practical.Subjectid, Ubid, uid),
        )
      }
    />
  );

  return (
    <Screen refreshing={practicals.refreshing} onRefresh={() => void practicals.refresh()}>
      <Section title={semesterName}>
        <Loaded load={practicals}>
          {(all) =>
            all.length > 0 ? all.map(card) : <EmptyState icon="flask" text="No subject details Available." />
          }
        </Loaded>
      </Section>
      {marked.length > 0 ? (
        <Choices
          label={`Faculty for ${marked.length} selected ${marked.length > 1 ? 'batches' : 'batch'}`}
          action="Assign"
          selectAll={false}
          emptyText="Faculty details are not available."
          {...listOf(instructors)}
          value={[]}
          onChange={assignFaculty}
        />
      ) : (
        practicals.value && (
          <Button full kind="tint" icon="user-plus" label="Assign Faculty" onPress={sayWhatLacks} />
        )
      )}
      <Choices
        label={`Assign subject to ${semesterName}`}
        note={`If you are not getting desired practical subject in list then Click here to assign subject to ${semesterName}`}
        action="Assign"
        selectAll={false}
        emptyText="No subject details Available."
        {...listOf(ofStream)}
        value={[]}
        onChange={(subjects) => choose(subjects, () => change(changes.assign(semester, subjects)))}
      />
      <Choices
        label="Previous academic year"
        note="Click here to get subject from previous academic year."
        action="Add"
        selectAll={false}
        emptyText="No subject details Available."
        {...listOf(ofYearBefore)}
        value={[]}
        onChange={(subjects) =>
          choose(subjects, () => add(namesBefore(subjects), changes.takeOver(semester, subjects)))
        }
      />
      <Section title="All practical subjects">
        <Loaded load={ofStream} count={1}>
          {(subjects) => (
            <Card>
              {subjects.map((subject) => (
                <View key={subject.value} style={{ flexDirection: 'row', alignItems: 'center' }}>
                  <Text style={{ flex: 1 }}>{subject.label}</Text>
                  <Menu
                    label={`More, ${subject.label}`}
                    items={[
                      { label: 'Edit', icon: 'pen', onPress: () => setNaming(subject) },
                      {
                        label: 'Delete',
                        icon: 'trash',
                        danger: true,
                        onPress: () =>
                          void changeIfSure(
                            subject.label,
                            'subject list',
                            changes.deleteFromStream(subject.value),
                          ),
                      },
                    ]}
                  />
                </View>
              ))}
              <Button kind="tint" icon="plus" label="Add Subject" onPress={() => setNaming({})} />
            </Card>
          )}
        </Loaded>
      </Section>
      {naming && (
        <SubjectName
          name={naming.label}
          saving={running}
          onClose={() => setNaming(undefined)}
          onSave={(name) =>
            naming.value === undefined
              ? add([name], changes.add(semester, name))
              : change(changes.rename(semester, naming.value, name))
          }
        />
      )}
      <ProgressDialog open={running && !naming} text="Please wait..." />
    </Screen>
  );
}

const listOf = ({ value = [], loading, failed, refresh }: ReturnType<typeof useLoad<Option<Id>[]>>) => ({
  options: value,
  loading,
  failed,
  refresh: () => void refresh(),
});
