import { type ReactNode, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Card, colors, Icon, space, Text, touchSize } from '@/components';
import type { CourseUnit } from './content';
import { storedTime, unitTime } from './learningTime';

interface Props {
  unit: CourseUnit;
  /** Its place in the course, counted from 1. */
  place: number;
  /** Stands above its name. */
  status?: ReactNode;
  /** Draws its name in another way, such as with a box to tick. */
  renderName?: (name: string) => ReactNode;
  /** Stands under the unit, and under each thing in it, given the key of its `CourseItem`. */
  renderNote?: (key: string) => ReactNode;
}

/** A unit of a course with what is in it. */
export function UnitCard({ unit, place, status, renderName, renderNote }: Props) {
  const [open, setOpen] = useState(true);
  const { subUnits } = unit;
  const minutes = unitTime(unit);
  const name = `${place}. ${unit.unitName}`;
  return (
    <Card style={[styles.card, !!status && styles.withStatus]}>
      {status}
      {renderName?.(name) ?? <Text kind="heading">{name}</Text>}
      {renderNote?.(unit.unitId)}
      <Pressable
        role="button"
        aria-expanded={open}
        disabled={subUnits.length === 0}
        onPress={() => setOpen(!open)}
        style={[styles.line, styles.opener]}
      >
        <Text tone="quiet" style={styles.fill}>{`Subunit ${subUnits.length}`}</Text>
        {minutes > 0 && <Text tone="quiet">{`${minutes} Min`}</Text>}
        {subUnits.length > 0 && (
          <Icon name={open ? 'chevron-up' : 'chevron-down'} size={14} color={colors.quiet} />
        )}
      </Pressable>
      {open &&
        subUnits.map((subUnit, at) => {
          const time = storedTime(subUnit);
          return (
            <View key={subUnit.subUnitId} style={[styles.line, styles.subUnit]}>
              <View style={styles.fill}>
                <Text>{`${at + 1}. ${subUnit.Name}`}</Text>
                {renderNote?.(`${unit.unitId}/${subUnit.subUnitId}`)}
              </View>
              {time !== '' && <Text tone="quiet">{`${time} Min`}</Text>}
            </View>
          );
        })}
    </Card>
  );
}

const styles = StyleSheet.create({
  // The state above and the line below are pressed in more room than they show.
  card: { gap: 0, paddingBottom: space.small },
  withStatus: { paddingTop: space.tiny },
  fill: { flex: 1 },
  line: { flexDirection: 'row', alignItems: 'center', gap: space.medium },
  opener: { minHeight: touchSize },
  subUnit: {
    alignItems: 'baseline',
    paddingVertical: space.small,
    borderTopWidth: 1,
    borderColor: colors.line,
  },
});
