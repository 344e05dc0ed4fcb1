/*
 * Shows a parent the assigned forms below two counts and a status filter. The chosen status lives
 * in this component and goes into `getFeedbackForms` on each render, so choosing another one hands
 * `FormList` a different list to load. The counts come back with the forms, and `FormList` passes
 * them to the header. An opened form takes the account along, so the next screen keeps to the same
 * child.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Card, Figure, Filters, Icon, space, Text, type Tone, tones } from '@/components';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import { FormList } from '../FormList';
import { Validity } from '../FormStatus';
import { getFeedbackForms } from './requests';

/**
 * The values are the portal's `filter_status` words; the empty one asks for all forms.
 */
const filters = [
  { label: 'All', value: '' },
  { label: 'Pending', value: 'pending' },
  { label: 'Completed', value: 'submit' },
];

/**
 * `counts` is undefined until a reply has come, and `counts && ...` keeps it so for `Count`. Once
 * there is a reply, a missing, null or empty count becomes 0.
 */
export default function FeedbackForParent() {
  const account = useAccount();
  const [filter, setFilter] = useState('');
  return (
    <FormList
      forms={getFeedbackForms(account, filter)}
      header={(counts, failed) => (
        <View style={{ gap: space.small }}>
          <View style={styles.counts}>
            <Count
              label="Pending"
              icon="history"
              tone="amber"
              count={counts && (counts.openPendingFeedbackCount || 0)}
              failed={failed}
            />
            <Count
              label="Completed"
              icon="check-circle"
              tone="green"
              count={counts && (counts.totalSubmittedFeedback || 0)}
              failed={failed}
            />
          </View>
          <Filters label="Status" options={filters} value={filter} onChange={setFilter} />
        </View>
      )}
      details={(form) => <Validity form={form} />}
      submittedWord="Submitted"
      emptyText="No feedback data available."
      endText="No additional feedback entries are available at this time."
      onOpen={(item) => void go('ViewParentFeedback', { item, account })}
    />
  );
}

interface CountProps {
  label: string;
  icon: string;
  tone: Tone;
  /** Nothing while it isn't known. */
  count?: string | number;
  failed: boolean;
}

function Count({ label, icon, tone, count, failed }: CountProps) {
  return (
    <Card style={styles.count}>
      <Icon name={icon} size={20} color={tones[tone].text} />
      <View>
        <Figure value={count} failed={failed} tone={tone} />
        <Text tone="quiet">{label}</Text>
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  counts: { flexDirection: 'row', gap: space.medium },
  count: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: space.medium },
});
