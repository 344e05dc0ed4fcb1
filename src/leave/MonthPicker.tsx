import { StyleSheet, View } from 'react-native';
import { formatDate, writeDay } from '@/basics';
import { HeaderButton, space, Text } from '@/components';

/** The first and the last day of the month in which a day lies, so many months on. */
export function monthOf(day: Date, on = 0) {
  const first = new Date(day.getFullYear(), day.getMonth() + on, 1);
  const last = new Date(day.getFullYear(), day.getMonth() + on + 1, 0);
  return { from: writeDay(first), to: writeDay(last) };
}

interface Props {
  /** Any day of the month, "YYYY-MM-DD". */
  value: string;
  /** Stands in the place of the month where more than that is shown. */
  text?: string;
  onChange: (month: { from: string; to: string }) => void;
}

/** One month, and the way to those beside it. */
export function MonthPicker({ value, text, onChange }: Props) {
  const [year = 0, month = 1] = value.split('-').map(Number);
  const day = new Date(year, month - 1, 1);
  return (
    <View style={styles.line}>
      <HeaderButton icon="chevron-left" label="Previous month" onPress={() => onChange(monthOf(day, -1))} />
      <Text kind="heading" center style={styles.month} aria-live="polite">
        {text ?? formatDate(day, 'MMMM YYYY')}
      </Text>
      <HeaderButton icon="chevron-right" label="Next month" onPress={() => onChange(monthOf(day, 1))} />
    </View>
  );
}

const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    marginHorizontal: -space.small,
  },
  // As wide for each month, so that the buttons stay in their places.
  month: { width: '50%', flexShrink: 1 },
});
