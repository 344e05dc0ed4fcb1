import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLoad } from '@/api';
import { dateText } from '@/basics';
import { Button, Choice, DateField, Dialog, Text } from '@/components';
import { getYears } from '@/institute';
import { useAccount } from '@/storage';
import type { Period } from './periods';

interface Props<Filter extends Period> {
  value: Filter;
  /** What "Clear" returns to. */
  cleared: Filter;
  onApply: (filter: Filter) => void;
  /** Said before the period, such as "Success". */
  summary?: string;
  /** Further fields, above the others. */
  children?: (draft: Filter, change: (more: Partial<Filter>) => void) => ReactNode;
}

/** Says what is listed, and lets it be changed. */
export function RecordFilter<Filter extends Period>({
  value,
  cleared,
  onApply,
  summary,
  children,
}: Props<Filter>) {
  const account = useAccount();
  const years = useLoad(getYears(account));
  const [draft, setDraft] = useState(value);
  const [open, setOpen] = useState(false);
  const [problems, setProblems] = useState<{ from?: string; to?: string }>({});
  const change = (more: Partial<Filter>) => {
    setDraft({ ...draft, ...more });
    setProblems({});
  };
  const close = (filter: Filter) => {
    setOpen(false);
    onApply(filter);
  };

  const fromDatePickedFunction = (from: string) => {
    const late = draft.to !== '' && from > draft.to;
    setDraft({ ...draft, from: late ? '' : from });
    setProblems(late ? { from: 'To Date cannot be before From Date.' } : {});
  };
  const toDatePickedFunction = (to: string) => {
    const problem = !draft.from
      ? 'Select From Date Before To Date'
      : to < draft.from && 'To Date cannot be before From Date.';
    setDraft({ ...draft, to: problem ? '' : to });
    setProblems(problem ? { to: problem } : {});
  };
  const applyFilters = () => {
    if (!draft.from === !draft.to) return close(draft);
    setDraft({ ...draft, from: '' });
    setProblems({ to: 'Select To Date' });
  };

  const yearId = value.year ?? String(account.yearId ?? '');
  const yearName = years.value?.find((year) => year.value === yearId)?.label;
  const days = value.from && `${dateText(value.from)} to ${dateText(value.to)}`;
  return (
    <View style={styles.row}>
      <Text tone="quiet" style={{ flex: 1, minWidth: 96 }}>
        {[summary, yearName, days].filter(Boolean).join(', ')}
      </Text>
      <Button
        kind="tint"
        icon="filter"
        label="Filter"
        onPress={() => {
          setDraft(value);
          setProblems({});
          setOpen(true);
        }}
      />
      <Dialog open={open} onClose={() => setOpen(false)} title="Filter By">
        {children?.(draft, change)}
        <Choice
          label="Academic Year"
          placeholder="Select Academic Year"
          options={years.value ?? []}
          value={draft.year ?? yearId}
          loading={years.loading}
          failed={years.failed}
          retry={years.refresh}
          onChange={(year) => change({ year } as Partial<Filter>)}
        />
        <DateField
          label="From Date"
          placeholder="YYYY-MM-DD"
          value={draft.from}
          onChange={fromDatePickedFunction}
          error={problems.from}
        />
        <DateField
          label="To Date"
          placeholder="YYYY-MM-DD"
          value={draft.to}
          onChange={toDatePickedFunction}
          error={problems.to}
        />
        <Button full label="Apply" onPress={applyFilters} />
        <Button full kind="plain" label="Clear" onPress={() => close(cleared)} />
      </Dialog>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12 },
});
