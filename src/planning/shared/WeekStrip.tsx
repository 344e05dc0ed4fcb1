import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { daysFrom, monthOf, readDay, weekdayOf } from '@/basics';
import { colors, corners, DayPicker, pressedState, space, Text, touchSize, useNarrow } from '@/components';
import { IconButton } from './IconButton';

interface Props {
  /** "YYYY-MM-DD" */
  day: string;
  today: string;
  onChange: (day: string) => void;
}

const dayAndMonth = (day: string) => `${Number(day.slice(-2))} ${monthOf(day)}`;

function weekOf(day: string): string[] {
  const weekday = readDay(day)?.getDay() ?? 0;
  return Array.from({ length: 7 }, (_, at) => daysFrom(day, at - weekday));
}

/** The chosen day with its week, and the way to any other day. */
export function WeekStrip({ day, today, onChange }: Props) {
  const [picking, setPicking] = useState(false);
  const letters = useNarrow() ? 1 : 3;

  return (
    <View style={styles.strip}>
      <View style={[styles.row, { flexWrap: 'wrap' }]}>
        <View style={{ flex: 1, minWidth: 96 }}>
          <Text kind="heading" role="heading">
            {weekdayOf(day)}
          </Text>
          <Text tone="quiet">{`${dayAndMonth(day)} ${day.slice(0, 4)}`}</Text>
        </View>
        <View style={styles.row}>
          <IconButton label="Previous week" icon="chevron-left" onPress={() => onChange(daysFrom(day, -7))} />
          <IconButton label="Next week" icon="chevron-right" onPress={() => onChange(daysFrom(day, 7))} />
          <IconButton label="Select date" icon="calendar-alt" onPress={() => setPicking(true)} />
        </View>
      </View>
      <View style={styles.row}>
        {weekOf(day).map((one) => {
          const chosen = one === day;
          const tone = chosen || one === today ? 'blue' : 'plain';
          return (
            <Pressable
              key={one}
              role="button"
              aria-label={`${weekdayOf(one)?.slice(0, 3)} ${dayAndMonth(one)}`}
              {...pressedState(chosen)}
              onPress={() => onChange(one)}
              style={[styles.day, chosen && styles.chosen]}
            >
              <Text tone={chosen ? 'blue' : 'quiet'}>{weekdayOf(one)?.slice(0, letters)}</Text>
              <Text kind="strong" tone={tone}>
                {Number(one.slice(-2))}
              </Text>
            </Pressable>
          );
        })}
      </View>
      <DayPicker
        open={picking}
        label="Select date"
        value={day}
        onCancel={() => setPicking(false)}
        onPick={(picked) => {
          setPicking(false);
          onChange(picked);
        }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  strip: {
    gap: space.small,
    paddingHorizontal: space.page,
    paddingVertical: space.small,
    backgroundColor: colors.card,
    borderBottomWidth: 1,
    borderColor: colors.line,
  },
  row: { flexDirection: 'row', alignItems: 'center' },
  day: {
    flex: 1,
    minHeight: touchSize + space.small,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: corners.control,
  },
  chosen: { backgroundColor: colors.blueTint },
});
