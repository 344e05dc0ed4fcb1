/*
 * Wraps the calendar and the clock of react-native-paper-dates so that they take and give dates
 * and times as text. Both stand in `Frame`, which gives the library the app's colors and icons.
 * `DatePicker` reports a day as soon as it is pressed, whereas `TimePicker` keeps a draft until
 * "OK". Neither closes itself; that is left to whoever handles `onPick` and `onCancel`.
 */
import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { MD3LightTheme, PaperProvider } from 'react-native-paper';
import { Calendar, TimePicker as Clock, en, registerTranslation } from 'react-native-paper-dates';
import { readDay, readTime, writeDay, writeTime } from '@/basics';
import { Button } from '../buttons/Button';
import { Icon } from '../pictures/Icon';
import { colors, space } from '../theme';

// Runs when the module loads, so the texts for the "en" locale are there before either picker
// renders.
registerTranslation('en', en);

const theme = {
  ...MD3LightTheme,
  colors: {
    ...MD3LightTheme.colors,
    primary: colors.blue,
    primaryContainer: colors.blueTint,
    onPrimaryContainer: colors.blue,
    tertiaryContainer: colors.blueTint,
    onTertiaryContainer: colors.blue,
    surface: colors.card,
    onSurface: colors.ink,
    surfaceVariant: colors.ground,
    onSurfaceVariant: colors.quiet,
    outline: colors.line,
    elevation: { ...MD3LightTheme.colors.elevation, level3: colors.card },
  },
};

/**
 * Icon names the library asks for, mapped to those `Icon` is given; a name that isn't listed
 * passes through unchanged.
 */
const names: Record<string, string> = { 'menu-down': 'chevron-down', 'menu-up': 'chevron-up' };

const settings = {
  // Icons are drawn at 0.7 of the size asked for: 24 becomes 16.8.
  icon: ({ name, color, size }: { name: unknown; color?: string; size: number }) => (
    <Icon name={names[String(name)] ?? String(name)} color={color} size={size * 0.7} />
  ),
};

const Frame = ({ children }: { children: ReactNode }) => (
  <PaperProvider theme={theme} settings={settings}>
    {children}
  </PaperProvider>
);

interface PickerProps {
  value?: string | null;
  onPick: (value: string) => void;
  onCancel: () => void;
}

export function DatePicker({
  value,
  from,
  to,
  onPick,
  onCancel,
}: PickerProps & { from?: string; to?: string }) {
  // Bounds the years on offer: in 2025 they run from 1925 to 2045. `from` and `to` limit the days
  // separately, through `validRange`.
  const year = new Date().getFullYear();
  return (
    <Frame>
      <View style={{ height: 440, paddingTop: space.small }}>
        <Calendar
          mode="single"
          locale="en"
          date={readDay(value)}
          startYear={year - 100}
          endYear={year + 20}
          validRange={{ startDate: readDay(from), endDate: readDay(to) }}
          onChange={({ date }) => date && onPick(writeDay(date))}
        />
      </View>
      <View style={{ padding: space.small }}>
        <Button label="Cancel" kind="plain" full onPress={onCancel} />
      </View>
    </Frame>
  );
}

export function TimePicker({ value, onPick, onCancel }: PickerProps) {
  // Read once, when the picker mounts: a later change of `value` doesn't reach the draft. Without
  // a readable time it starts at 9:00.
  const [time, setTime] = useState(() => readTime(value) ?? { hours: 9, minutes: 0 });
  const [focused, setFocused] = useState<'hours' | 'minutes'>('hours');
  return (
    <Frame>
      <View style={{ padding: space.page, gap: space.page }}>
        <Clock
          locale="en"
          inputType="picker"
          use24HourClock={false}
          focused={focused}
          onFocusInput={setFocused}
          {...time}
          onChange={({ focused: next, ...picked }) => {
            // The clock's change can also say which part is to be set next, hours or minutes. It
            // is split off so that `time` holds nothing but the picked time, and without it the
            // focus stays where it is.
            if (next) setFocused(next);
            setTime(picked);
          }}
        />
        <View>
          <Button label="OK" full onPress={() => onPick(writeTime(time.hours, time.minutes))} />
          <Button label="Cancel" kind="plain" full onPress={onCancel} />
        </View>
      </View>
    </Frame>
  );
}
