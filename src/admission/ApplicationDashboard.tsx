import { StyleSheet, View } from 'react-native';
import { usePagedList } from '@/api';
import { show, snackbar, textIn } from '@/basics';
import {
  Button,
  Card,
  colors,
  EmptyState,
  gradient,
  Icon,
  List,
  Screen,
  Status,
  space,
  Text,
  type Tone,
} from '@/components';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import { type AssignedForm, isStarted, isSubmitted } from './records';
import { getForms } from './requests';

interface State {
  word: string;
  tone: Tone;
  /** The first form's card, from top left to bottom right. */
  ground: [string, string];
  heading: string;
  line: string;
}

const submitted: State = {
  word: 'Submitted',
  tone: 'blue',
  ground: ['#33C390', '#008D7C'],
  heading: 'Final Step!',
  line: 'Current Form is successfully submitted',
};
const notStarted: State = {
  word: 'Not Yet Started',
  tone: 'amber',
  ground: ['#5F78FF', '#0069FF'],
  heading: 'New Application Form Alert!',
  line: 'Fill out the application form by clicking here',
};
const saved: State = {
  word: 'Saved',
  tone: 'green',
  ground: ['#FD8900', '#FFB800'],
  heading: "You're Almost Done!",
  line: 'Complete your pending form today by clicking here',
};

function stateOf(form: AssignedForm) {
  if (isSubmitted(form)) return submitted;
  return isStarted(form) ? saved : notStarted;
}

function open(form: AssignedForm) {
  if (stateOf(form) === submitted) show(snackbar('Application Form Already Submitted'));
  else void go('ApplicationForm', form);
}

/** The admission forms that the institute has assigned to the learner. */
export default function ApplicationDashboard() {
  const forms = usePagedList(getForms(useAccount()));
  return (
    <Screen ownScroll>
      <List
        {...forms}
        renderRow={(form, at) => (at === 0 ? <MainCard form={form} /> : <StatusCard form={form} />)}
        empty={
          <EmptyState
            icon="file-alt"
            title="No Active Form Available"
            text="There are currently no active forms assigned to you."
          />
        }
      />
    </Screen>
  );
}

function MainCard({ form }: { form: AssignedForm }) {
  const { ground, heading, line } = stateOf(form);
  return (
    <Card onPress={() => open(form)} style={gradient(...ground)}>
      <View style={styles.title}>
        <Icon name="file-invoice" size={24} color={colors.white} />
        <Text kind="strong" style={styles.white} numberOfLines={2}>
          {textIn(form.firstComponentName)}
        </Text>
      </View>
      <Text kind="title" style={styles.white}>
        {heading}
      </Text>
      <Text style={styles.white}>{line}</Text>
    </Card>
  );
}

function StatusCard({ form }: { form: AssignedForm }) {
  const { word, tone } = stateOf(form);
  return (
    <Card>
      <Text kind="strong">{textIn(form.firstComponentName)}</Text>
      <View style={styles.state}>
        <View>
          <Status word={word} tone={tone} />
        </View>
        <Button kind="tint" label="View Application" onPress={() => open(form)} />
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  title: { flexDirection: 'row', alignItems: 'center', gap: space.medium },
  white: { color: colors.white, flexShrink: 1 },
  state: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: space.small,
  },
});
