import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Load } from '@/api';
import { Button, Card, Choice, colors, Icon, SlidingSheet, space, Text } from '@/components';
import type { Year } from '@/institute';
import type { Id } from '@/storage';
import type { Institutes } from './requests';

/** Without an institute all of them count; without a year the one of the settings. */
export interface Filter {
  instituteId?: Id;
  yearId?: string;
}

interface Props {
  /** Which figures are filtered. */
  title: string;
  /** What the figures on the screen are for. */
  summary: string;
  institutes: Load<Institutes>;
  years: Load<Year[]>;
  value: Filter;
  /** Given only what was picked just now. */
  onChange: (choice: Filter) => void;
  onApply: () => void;
  onClear: () => void;
}

/** Says what the figures are for, and opens the choice of institute and year. */
export function FilterBar({ title, summary, institutes, years, value, onChange, onApply, onClear }: Props) {
  const [open, setOpen] = useState(false);
  const closing = (action: () => void) => () => {
    setOpen(false);
    action();
  };
  return (
    <>
      <Card onPress={() => setOpen(true)} style={styles.bar}>
        <Text style={{ flex: 1 }}>{summary}</Text>
        <Icon name="filter" size={16} color={colors.blue} label="Filter" />
      </Card>
      <SlidingSheet open={open} onClose={() => setOpen(false)} closeOnPressMask label={title}>
        <View style={styles.sheet}>
          <View style={styles.head}>
            <Text kind="title" role="heading" style={{ flex: 1 }}>
              {title}
            </Text>
            <Button kind="plain" label="Clear all" onPress={closing(onClear)} />
          </View>
          <Choice
            label="Institute"
            placeholder="Select Institute Name"
            options={institutes.value?.options ?? []}
            loading={institutes.asking}
            failed={institutes.failed}
            retry={institutes.refresh}
            value={value.instituteId}
            onChange={(instituteId) => onChange({ instituteId })}
          />
          <Choice
            label="Academic Year"
            placeholder="Select Academic Year"
            options={[...(years.value ?? [])].sort((one, other) => Number(one.value) - Number(other.value))}
            loading={years.asking}
            failed={years.failed}
            retry={years.refresh}
            value={value.yearId}
            onChange={(yearId) => onChange({ yearId })}
          />
          <Button full label="Apply" onPress={closing(onApply)} />
          <Button full kind="tint" label="Close" onPress={closing(onClear)} />
        </View>
      </SlidingSheet>
    </>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', paddingVertical: space.medium },
  sheet: { gap: space.page, padding: space.page },
  head: { flexDirection: 'row', alignItems: 'center' },
});
