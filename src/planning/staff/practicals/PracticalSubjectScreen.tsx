import { useState } from 'react';
import { View } from 'react-native';
import { useLoad } from '@/api';
import { confirm, show, toast } from '@/basics';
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
  type Change,
  changes,
  getInstructors,
  getPracticals,
  getStreamSubjects,
  type Practical,
} from './requests';
import { SubjectName } from './SubjectName';
import { useChange } from './useChange';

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

  const { run, running } = useChange(semester, { done: () => setMarked([]) });
  const change = (wanted: Change) => void run(wanted);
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
  const choose = (subjects: Id[], wanted: Change) =>
    subjects.length === 0 ? show(toast('Please select subject from subject list.')) : change(wanted);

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
        onChange={(subjects) => choose(subjects, changes.assign(semester, subjects))}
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
          choose(
            subjects,
            changes.takeOver(
              semester,
              (ofYearBefore.value ?? []).filter(({ value }) => subjects.includes(value)),
            ),
          )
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
      {naming && <SubjectName semester={semester} subject={naming} onClose={() => setNaming(undefined)} />}
      <ProgressDialog open={running} text="Please wait..." />
    </Screen>
  );
}

const listOf = ({ value = [], loading, failed, refresh }: ReturnType<typeof useLoad<Option<Id>[]>>) => ({
  options: value,
  loading,
  failed,
  refresh: () => void refresh(),
});
