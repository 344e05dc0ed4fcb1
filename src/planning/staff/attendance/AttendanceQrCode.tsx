import { useRoute } from '@react-navigation/native';
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { commonWords, useAction, useLoad } from '@/api';
import { commonFunction, confirm, formatDate, show, timeText, toast } from '@/basics';
import { Button, Card, ErrorState, ProgressDialog, QrCode, Screen, Spinner, space, Text } from '@/components';
import {
  closeScreen,
  go,
  isOpen,
  replaceScreen,
  useLeaveQuestion,
  useParams,
  useStaysInView,
} from '@/navigation';
import { useAccount } from '@/storage';
import type { PlanningSession } from '../model/sessions';
import { sessionLists } from '../requests';
import { getClassList } from './requests';
import { type ClassToScan, saveScanned } from './saveScanned';
import { useSources } from './useClass';
import { useSessionCode } from './useSessionCode';

const leaving = {
  title: 'Are You Sure?',
  message: 'Are you sure you want to close the scanner without updating the attendance?',
  yes: 'Yes',
  no: 'No',
};

/** Shows a class the code to scan, and then saves who was there. */
export default function AttendanceQrCode() {
  const params = useParams<'AttendanceQrScreen'>();
  const { key } = useRoute();
  const { item } = params;
  const account = useAccount();
  useStaysInView();
  const saved = useRef(false);
  useLeaveQuestion(true, leaving, () => !saved.current);

  const { code, seconds } = useSessionCode(item);
  const list = useLoad(getClassList(account, item.course));
  const everybody = list.value;
  const { sources, asking, askingDevice } = useSources(params, everybody);

  const { run, running } = useAction<ClassToScan>({
    ask: (known) => saveScanned(account, item, known),
    mayRepeat: true,
    changes: sessionLists,
    done({ message }) {
      saved.current = true;
      show(toast(message || 'Attendance Updated Successfully!'));
    },
    opens() {
      const next = { ...params, hideButtons: true };
      if (!isOpen('UpdateAttendence')) return replaceScreen(key, 'UpdateAttendence', next);
      closeScreen('UpdateSessionScreen');
      return go('UpdateAttendence', next);
    },
    failed: async ({ question }, known) => {
      if (question && (await confirm(question))) void run({ ...known, sure: true });
    },
    words: {
      ...commonWords,
      failed: (_, { question }) => (question ? undefined : toast('Failed to update attendance')),
    },
  });

  if (!code) return <Screen>{<Spinner large />}</Screen>;
  return (
    <Screen
      footer={
        list.failed && !everybody ? (
          <ErrorState text="The students of this class could not be loaded." onRetry={list.refresh} />
        ) : (
          <Button
            full
            label="Update"
            loading={!everybody || asking || askingDevice}
            onPress={() => everybody && void run({ everybody, sources })}
          />
        )
      }
    >
      <Heading {...item} />
      {/* The update takes in who has scanned meanwhile: with the code in view it would never end in a large class. */}
      <Card style={[styles.code, running && { opacity: 0 }]}>
        <QrCode text={code} />
        <Text kind="strong" center>
          Scan the QR code to mark your attendance.
        </Text>
        <Text tone="quiet" center style={{ fontVariant: ['tabular-nums'] }}>
          QR Code re-generating in {seconds} sec.
        </Text>
      </Card>
      <Text kind="note" tone="quiet" center>
        * After scanning the QR code, please click the button to update attendance.
      </Text>
      <ProgressDialog open={running} text="Updating Attendance" />
    </Screen>
  );
}

function Heading({ course, date, start, end }: PlanningSession) {
  const kind = [course.subjectChoice, course.subjectType, course.batchName].filter(Boolean);
  const times = [start, end].filter(Boolean).map((time) => timeText(time));
  return (
    <View style={{ gap: space.tiny }}>
      <Text kind="title" center>
        {course.subjectName}
      </Text>
      <Text tone="quiet" center>
        {kind.map(commonFunction.toCamelCase).join(' | ')}
      </Text>
      <Text center>
        {formatDate(date, 'Do MMM, YYYY')} | {times.join(' to ')}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  code: { alignItems: 'center', gap: space.page, paddingVertical: space.large },
});
