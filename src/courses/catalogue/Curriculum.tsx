/*
 * Lists the units of a course in one card as an accordion. A press on a unit's row stores its id
 * as the open one, and the next render shows the names of its sub-units beneath it. Since the
 * state holds one id, no second unit can be open at the same time.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Card, colors, Icon, space, Text, touchSize } from '@/components';
import type { CourseUnit } from '../content';

/** The units of a course by their names; one at a time shows what is in it. */
export function Curriculum({ units }: { units: CourseUnit[] }) {
  // Pressing unit B while A is open replaces A's id, which closes A without further code. Pressing
  // the open unit again clears the id.
  const [open, setOpen] = useState('');
  return (
    <Card style={styles.card}>
      {units.map(({ unitId, unitName, subUnits }, at) => {
        // Relies on unit ids being distinct within the course: two units sharing an id would open
        // together.
        const isOpen = unitId === open;
        return (
          <View key={unitId} style={at > 0 && styles.next}>
            <Pressable
              role="button"
              aria-expanded={isOpen}
              onPress={() => setOpen(isOpen ? '' : unitId)}
              style={styles.unit}
            >
              <Text kind="strong" style={styles.fill}>
                {unitName}
              </Text>
              <Icon name={isOpen ? 'minus' : 'plus'} size={14} color={colors.blue} />
            </Pressable>
            {isOpen &&
              subUnits.map(({ subUnitId, Name }) => (
                <View key={subUnitId} style={styles.item}>
                  <View style={styles.dot} />
                  <Text style={styles.fill}>{Name}</Text>
                </View>
              ))}
          </View>
        );
      })}
    </Card>
  );
}

/**
 * The card has no gap, so the rows' own padding does the spacing. The line sits above each unit
 * but the first: three units get two lines.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  card: { gap: 0, paddingVertical: space.tiny },
  next: { borderTopWidth: 1, borderColor: colors.line },
  unit: {
    minHeight: touchSize,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.medium,
    paddingVertical: space.small,
  },
  item: { flexDirection: 'row', alignItems: 'baseline', gap: space.medium, paddingBottom: space.medium },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: colors.quiet },
});
