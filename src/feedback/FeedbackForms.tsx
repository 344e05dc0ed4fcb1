import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useReturn } from '@/api';
import { Card, Choice, Figure, FilterRow, Filters, Icon, space, Text, type Tone, tones } from '@/components';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import { FormList } from './FormList';
import { Validity } from './FormStatus';
import { aboutOf } from './forms';
import { kindOf } from './kinds';

const statuses = [
  { label: 'All', value: '' },
  { label: 'Pending', value: 'pending' },
  { label: 'Completed', value: 'submit' },
];

/** What the institution asks a learner or a parent, with what is still to be answered. */
export default function FeedbackForms() {
  const account = useAccount();
  const kind = kindOf(account);
  const [status, setStatus] = useState('');
  const [type, setType] = useState('');
  useReturn(() => {
    if (kind.types) setStatus('');
  });
  const counted = (value: string) => (kind.types ? () => setStatus(value) : undefined);
  return (
    <FormList
      forms={kind.getForms(account, { status, type })}
      header={(counts, loading) => (
        <View style={{ gap: space.small }}>
          <View style={styles.counts}>
            <Count
              label="Pending"
              icon="history"
              tone="amber"
              count={counts && kind.pending(counts)}
              failed={!loading}
              onPress={counted('pending')}
            />
            <Count
              label="Completed"
              icon="check-circle"
              tone="green"
              count={counts && kind.completed(counts)}
              failed={!loading}
              onPress={counted('submit')}
            />
          </View>
          <Filters label="Status" options={statuses} value={status} onChange={setStatus} />
          {kind.types && (
            <FilterRow>
              <Choice
                pill
                label="Select Type"
                placeholder="All"
                options={kind.types}
                value={type}
                onChange={setType}
                onClear={() => setType('')}
              />
            </FilterRow>
          )}
        </View>
      )}
      details={(form) => (
        <>
          {!!aboutOf(form) && <Text tone="quiet">{aboutOf(form)}</Text>}
          {kind.types ? (
            <Text tone="quiet">{`${form.streamName ?? ''}${form.groupName ? ` (${form.groupName})` : ''}`}</Text>
          ) : (
            <Validity form={form} />
          )}
        </>
      )}
      submittedWord={kind.submittedWord}
      emptyText={kind.emptyText}
      endText={kind.endText}
      onOpen={(item) => void go(kind.routes.view, { item, account })}
    />
  );
}

interface CountProps {
  label: string;
  icon: string;
  tone: Tone;
  /** Nothing while it isn't known. */
  count?: string | number | null;
  failed: boolean;
  onPress?: () => void;
}

function Count({ label, icon, tone, count, failed, onPress }: CountProps) {
  return (
    <Card style={styles.count} onPress={onPress}>
      <Icon name={icon} size={20} color={tones[tone].text} />
      <View>
        <Figure value={count ?? undefined} failed={failed} tone={tone} />
        <Text tone="quiet">{label}</Text>
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  counts: { flexDirection: 'row', gap: space.medium },
  count: { flex: 1, flexDirection: 'row', alignItems: 'center', padding: space.medium, gap: space.small },
});
