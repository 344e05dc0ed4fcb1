import { useNavigation } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAction, useLoad } from '@/api';
import { show, toast } from '@/basics';
import { Button, ErrorState, ProgressDialog, Screen, Skeleton, Status, space, Text } from '@/components';
import { closeScreen, go, useLeaveQuestion, useParams, useStaysInView } from '@/navigation';
import { useAccount } from '@/storage';
import { IconButton } from '../../shared/IconButton';
import { type Class, countText, noMarks } from '../model/attendance';
import type { SessionEditParams } from '../model/sessionRules';
import type { SessionRecord } from '../model/sessions';
import { getSessionRecord, shownLists } from '../requests';
import { ClassList } from './ClassList';
import { lookAgain } from './lookAgain';
import { MarkingTools } from './MarkingTools';
import { getClassList } from './requests';
import { isSureToComplete, type Saving, saveSession, saveWords } from './saveSession';
import { marksToSend, useMarking } from './unsavedMarks';
import { useClass } from './useClass';

/** The students of one session, marked present or absent. */
export default function UpdateAttendence() {
  const params = useParams<'UpdateAttendence'>();
  const account = useAccount();
  const session = useLoad(getSessionRecord(account, params.item));
  const record = session.value;
  const { known, asking, ...students } = useClass(params, record, getClassList(account, params.item.course));
  useStaysInView(known !== undefined);
  if (record && known) return <Marking params={params} record={record} known={known} asking={asking} />;
  const retry = () => void Promise.all([session.refresh(), students.refresh()]);
  const loading = session.loading || students.loading;
  return <Screen>{loading ? <Skeleton count={6} height={64} /> : <ErrorState onRetry={retry} />}</Screen>;
}

interface Props {
  params: SessionEditParams;
  record: SessionRecord;
  known: Class;
  asking: boolean;
}

const leaving = {
  title: 'Leave without saving?',
  message: 'Only this device has your marks. They stay here until you open the class again and save them.',
  yes: 'Leave',
  no: 'Stay',
};

function Marking({ params, record, known, asking }: Props) {
  const { completionStatus, attendance } = record;
  const account = useAccount();
  const { marking, marks, mark, discard, read, isUnsaved } = useMarking(record);
  const unsaved = marks !== undefined;
  useLeaveQuestion(unsaved, leaving, isUnsaved);

  const completed = completionStatus === 'completed';
  const [isEditingAllowedAfterCompletion, setEditing] = useState(false);
  const locked = completed && !isEditingAllowedAfterCompletion && !unsaved;
  const readOnly = !read || locked || known.students.length === 0;
  const edit = () => setEditing(true);

  const navigation = useNavigation();
  const tools = (
    <View style={{ flexDirection: 'row', marginRight: -space.medium }}>
      <MarkingTools
        {...{ known, attendance, mark, unsaved, discard, readOnly }}
        items={locked ? [{ label: 'Edit Attendance', icon: 'edit', onPress: edit }] : []}
      >
        <IconButton
          label="Attendance QR"
          icon="qrcode"
          onPress={() => void go('AttendanceQrScreen', { ...params, item: record })}
        />
      </MarkingTools>
    </View>
  );
  useEffect(() => navigation.setOptions({ headerRight: () => tools }), [navigation, tools]);

  const { run, running } = useAction<Pick<Saving, 'complete'>>({
    async ask({ complete }) {
      // Saving takes the attendance though nobody was marked.
      const marks = { ...((await marksToSend(account, record)) ?? noMarks), taken: true };
      return saveSession(account, record, { marked: { ...known, marks }, complete });
    },
    mayRepeat: true,
    // The class itself closes.
    changes: shownLists,
    done({ marks: saved }) {
      discard();
      void lookAgain(account, record, known.students, saved);
      show(toast('Attendance Updated Successfully!'));
      closeScreen('UpdateAttendence');
    },
    words: saveWords('Something went wrong, please try again later....'),
  });

  const complete = async () => {
    if (await isSureToComplete(record, countText(marking, known))) void run({ complete: true });
  };

  // The code has just saved the attendance: there is nothing to update until a mark is changed.
  const isSaved = params.hideButtons && !unsaved;

  return (
    <Screen
      ownScroll
      footer={
        !readOnly && (
          <>
            <View style={styles.line}>
              <Text kind="strong" style={styles.numbers}>
                {countText(marking, known)}
              </Text>
              {unsaved && <Status word="Not saved yet" tone="amber" />}
            </View>
            <View style={styles.line}>
              {!completed && (
                <View style={styles.button}>
                  <Button
                    full
                    kind="tint"
                    label="Mark as Complete"
                    loading={asking}
                    onPress={() => void complete()}
                  />
                </View>
              )}
              {!isSaved && (
                <View style={styles.button}>
                  <Button full label="Update Attendance" loading={asking} onPress={() => void run({})} />
                </View>
              )}
            </View>
          </>
        )
      }
    >
      <ClassList {...{ known, marking, mark, readOnly }} session={record}>
        {locked && <Button kind="tint" icon="edit" label="Edit" onPress={edit} />}
      </ClassList>
      <ProgressDialog open={running} text="Updating Attendance" />
    </Screen>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.small },
  numbers: { flex: 1, fontVariant: ['tabular-nums'] },
  button: { flexGrow: 1, maxWidth: '100%' },
});
