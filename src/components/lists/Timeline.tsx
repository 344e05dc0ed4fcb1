import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Icon } from '../pictures/Icon';
import type { IconName } from '../pictures/iconNames';
import { Status } from '../text/Status';
import { Text } from '../text/Text';
import { colors, space, type Tone, toneOf } from '../theme';

export interface TimelineEntry {
  title: string;
  /** Quiet, under the title: who, or when. */
  note?: string;
  /** What was decided. */
  status?: { word: string; tone: Tone };
  /** In place of the mark that goes with the status. */
  icon?: IconName;
  children?: ReactNode;
}

const marks: Partial<Record<Tone, IconName>> = { green: 'check', red: 'times', amber: 'clock' };

/** Steps one below the other, joined by a line: decisions by level, remarks, the way of a thing. */
export function Timeline({ entries }: { entries: readonly TimelineEntry[] }) {
  return (
    <View role="list">
      {entries.map(({ title, note, status, icon, children }, at) => {
        const tone = status?.tone ?? 'blue';
        const { text, tint } = toneOf(tone);
        const mark = Object.hasOwn(marks, tone) ? marks[tone] : undefined;
        const isLast = at === entries.length - 1;
        return (
          <View key={at} role="listitem" style={styles.entry}>
            <View style={styles.rail}>
              <View style={[styles.dot, { backgroundColor: tint }]}>
                <Icon name={icon ?? mark ?? 'circle'} size={12} color={text} />
              </View>
              {!isLast && <View style={styles.line} />}
            </View>
            <View style={[styles.content, !isLast && { paddingBottom: space.page }]}>
              <View style={styles.head}>
                <Text kind="strong" style={styles.title}>
                  {title}
                </Text>
                {status && <Status {...status} />}
              </View>
              {!!note && <Text tone="quiet">{note}</Text>}
              {children}
            </View>
          </View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  entry: { flexDirection: 'row', gap: space.medium },
  rail: { alignItems: 'center' },
  dot: { width: 28, height: 28, alignItems: 'center', justifyContent: 'center', borderRadius: 14 },
  line: { flex: 1, width: 2, backgroundColor: colors.line },
  content: { flex: 1, gap: space.tiny, paddingTop: 3 },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-start', columnGap: space.small },
  // With large letters the state goes below it, or names would break.
  title: { flex: 1, minWidth: 96 },
});
