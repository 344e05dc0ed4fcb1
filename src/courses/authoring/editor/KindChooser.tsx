import { Pressable, StyleSheet, View } from 'react-native';
import { colors, corners, Icon, SlidingSheet, space, Text, touchSize } from '@/components';
import type { CourseUnit, SubUnitType } from '../../content';
import { subUnitKinds } from './subUnitKinds';

const kinds = Object.entries(subUnitKinds) as [SubUnitType, (typeof subUnitKinds)[SubUnitType]][];

interface Props {
  /** The unit that is added to; none while nothing is. */
  unit?: CourseUnit;
  onClose: () => void;
  onChoose: (kind: SubUnitType, unit: CourseUnit) => void;
}

/** What can be added to a unit, side by side: one tap. */
export const KindChooser = ({ unit, onClose, onChoose }: Props) => (
  <SlidingSheet open={unit !== undefined} onClose={onClose} closeOnPressMask draggable label="Add to unit">
    <View style={styles.kinds}>
      {kinds.map(([kind, { name, icon }]) => (
        <Pressable
          key={kind}
          role="button"
          aria-label={name}
          onPress={() => {
            onClose();
            if (unit) onChoose(kind, unit);
          }}
          style={({ pressed }) => [styles.kind, pressed && { opacity: 0.6 }]}
        >
          <View style={styles.mark}>
            <Icon name={icon} size={20} color={colors.blue} />
          </View>
          <Text kind="note">{name}</Text>
        </Pressable>
      ))}
    </View>
  </SlidingSheet>
);

const styles = StyleSheet.create({
  kinds: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    paddingHorizontal: space.page,
    paddingBottom: space.large,
  },
  kind: { flex: 1, alignItems: 'center', gap: space.tiny },
  mark: {
    width: touchSize,
    height: touchSize,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: corners.control,
    backgroundColor: colors.blueTint,
  },
});
