import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { show, toast } from '@/basics';
import {
  Attachments,
  Button,
  Choice,
  chooseFiles,
  DateField,
  ProgressDialog,
  Screen,
  space,
  TextField,
  TimeField,
} from '@/components';
import { useParams } from '@/navigation';
import type { PickedFile } from '@/platform/files';
import { LeaveDuration } from './LeaveDuration';
import { errorsOf, formOf, hasTimes, isOneDay, type LeaveForm, timeProblem } from './leaveForm';
import { filesOf } from './leaveRecords';
import { useLeaveTypes } from './useLeaveTypes';
import { useSaveLeave } from './useSaveLeave';

/** Raises a leave request, or changes the one that it is given. */
export default function RequestLeave() {
  const request = useParams<'RequestLeave'>()?.requestDetails;
  const [opened] = useState(() => ({ form: formOf(request), files: request ? filesOf(request) : [] }));
  const [form, setForm] = useState(opened.form);
  const [stored, setStored] = useState(opened.files);
  const [picked, setPicked] = useState<PickedFile[]>([]);
  const [attempted, setAttempted] = useState(false);
  const types = useLeaveTypes();
  const removed = opened.files.filter((file) => !stored.includes(file));
  const hasChanged = form !== opened.form || picked.length + removed.length > 0;
  const save = useSaveLeave(request, hasChanged);

  const errors = attempted ? errorsOf(form) : {};
  const field = <Name extends keyof LeaveForm>(name: Name) => ({
    value: form[name],
    error: errors[name],
    onChange: (value: LeaveForm[Name]) => setForm((now) => ({ ...now, [name]: value })),
  });

  const takeTime = (name: 'startTime' | 'endTime') => (time: string) => {
    const next = { ...form, [name]: time };
    const problem = timeProblem(next, name);
    if (problem) show(toast(problem));
    else setForm(next);
  };

  const addFiles = async () => {
    const files = await chooseFiles({ held: stored.length + picked.length });
    setPicked((now) => [...now, ...files]);
  };
  const removeFile = ({ uri }: { uri: string }) => {
    setStored(stored.filter((file) => file.uri !== uri));
    setPicked(picked.filter((file) => file.uri !== uri));
  };

  const raiseRequest = () => {
    setAttempted(true);
    const [problem] = Object.values(errorsOf(form));
    if (problem) return show(toast(problem));
    void save.run({ form, picked, removed });
  };

  return (
    <Screen footer={<Button full label={request ? 'Save' : 'Raise Request'} onPress={raiseRequest} />}>
      <View style={styles.pair}>
        <View style={styles.half}>
          <DateField required label="From Date" to={form.toDate} {...field('fromDate')} />
        </View>
        <View style={styles.half}>
          <DateField required label="To Date" from={form.fromDate} {...field('toDate')} />
        </View>
      </View>
      <Choice required label="Leave Type" {...types} {...field('leaveTypeId')} />
      {isOneDay(form) && <LeaveDuration {...field('leaveDuration')} />}
      {hasTimes(form) && (
        <View style={styles.pair}>
          <View style={styles.half}>
            <TimeField
              required
              label="Start Time"
              placeholder="Select"
              {...field('startTime')}
              onChange={takeTime('startTime')}
            />
          </View>
          <View style={styles.half}>
            <TimeField
              required
              label="End Time"
              placeholder="Select"
              {...field('endTime')}
              onChange={takeTime('endTime')}
            />
          </View>
        </View>
      )}
      <TextField
        multiline
        label="Reason"
        value={form.reason}
        onChangeText={(reason) => setForm({ ...form, reason })}
      />
      <Attachments
        files={[...stored, ...picked]}
        onRemove={removeFile}
        onAdd={addFiles}
        note="Up to 5 pictures or PDF files of 10 MB each."
      />
      <ProgressDialog open={save.running} text="Saving..." />
    </Screen>
  );
}

const styles = StyleSheet.create({
  // On a narrow phone a date doesn't fit half a line.
  pair: { flexDirection: 'row', flexWrap: 'wrap', gap: space.medium },
  half: { flexGrow: 1, flexBasis: 145 },
});
