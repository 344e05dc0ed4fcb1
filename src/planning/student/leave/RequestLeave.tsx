import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { show, toast } from '@/basics';
import {
  Button,
  Choice,
  DateField,
  FilesField,
  ProgressDialog,
  RadioButton,
  Screen,
  space,
  TextField,
  TimeField,
} from '@/components';
import { useKeptForm, useParams } from '@/navigation';
import { durations, errorsOf, formOf, hasTimes, isOneDay, timeProblem } from './leaveForm';
import { useLeaveTypes } from './useLeaveTypes';
import { useSaveLeave } from './useSaveLeave';

/** Raises a leave request, or changes the one that it is given. */
export default function RequestLeave() {
  const opened = useParams<'RequestLeave'>()?.requestDetails;
  const [request, setRequest] = useState(opened);
  const types = useLeaveTypes();
  const form = useKeptForm({
    name: `leave.${opened?.uid ?? 'new'}`,
    keep: ({ files: _, ...texts }) => texts,
    start: formOf(request, types.options),
    check: errorsOf,
    question: {
      title: 'Discard this request?',
      message: 'What you have entered has not been sent and will be lost.',
      yes: 'Discard',
      no: 'Stay',
    },
  });
  const save = useSaveLeave(form, {
    request,
    onFound: setRequest,
    types: types.options,
    // A changed request is opened from its details, which show it as it was.
    depth: opened ? 2 : 1,
  });
  const raiseRequest = () => form.submit(save.run, (problem) => show(toast(problem)));

  const timeField = (name: 'startTime' | 'endTime') => ({
    ...form.field(name),
    required: true,
    placeholder: 'Select',
    onChange(time: string) {
      const problem = timeProblem({ ...form.values, [name]: time }, name);
      if (problem) show(toast(problem));
      else form.change({ [name]: time });
    },
  });

  return (
    <Screen footer={<Button full label={request ? 'Save' : 'Raise Request'} onPress={raiseRequest} />}>
      <View style={styles.pair}>
        <View style={styles.half}>
          <DateField required label="From Date" to={form.values.toDate} {...form.field('fromDate')} />
        </View>
        <View style={styles.half}>
          <DateField required label="To Date" from={form.values.fromDate} {...form.field('toDate')} />
        </View>
      </View>
      <Choice required label="Leave Type" {...types} {...form.field('leaveTypeId')} />
      {isOneDay(form.values) && (
        <RadioButton
          required
          label="Leave Duration"
          options={durations.map((value) => ({ value, label: value }))}
          {...form.field('leaveDuration')}
        />
      )}
      {hasTimes(form.values) && (
        <View style={styles.pair}>
          <View style={styles.half}>
            <TimeField label="Start Time" {...timeField('startTime')} />
          </View>
          <View style={styles.half}>
            <TimeField label="End Time" {...timeField('endTime')} />
          </View>
        </View>
      )}
      <TextField multiline label="Reason" {...form.field('reason')} />
      <FilesField note="Up to 5 pictures or PDF files of 10 MB each." {...form.field('files')} />
      <ProgressDialog open={save.running} text="Saving..." percent={save.percent} callOff={save.callOff} />
    </Screen>
  );
}

const styles = StyleSheet.create({
  // On a narrow phone a date doesn't fit half a line.
  pair: { flexDirection: 'row', flexWrap: 'wrap', gap: space.medium },
  half: { flexGrow: 1, flexBasis: 145 },
});
