import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Avatar, Card, colors, corners, Icon, Picture, Spinner, space, Text, touchSize } from '@/components';
import person from '@/images/userdp.png';
import { type Kid, kidName } from './requests';

interface Props {
  kids: Kid[];
  chosen?: Kid;
  /** The choice is on its way. */
  choosing: boolean;
  onChoose: (kid: Kid) => void;
}

/** The chosen child; pressed, it shows the parent's other children below. */
export function ChildPicker({ kids, chosen, choosing, onChoose }: Props) {
  const [open, setOpen] = useState(false);
  return (
    <Card>
      <Pressable
        role="button"
        aria-expanded={open}
        disabled={choosing}
        onPress={() => setOpen(!open)}
        style={styles.row}
      >
        <Person kid={chosen} size={64} />
        {choosing ? (
          <Spinner />
        ) : (
          <Icon name={open ? 'chevron-up' : 'chevron-down'} size={16} color={colors.blue} />
        )}
      </Pressable>
      {open && (
        <View role="radiogroup" aria-label="Children">
          {kids.map((kid) => (
            <Pressable
              key={kid.userId}
              role="radio"
              aria-checked={kid === chosen}
              onPress={() => {
                setOpen(false);
                onChoose(kid);
              }}
              style={({ pressed }) => [styles.row, styles.kid, (pressed || kid === chosen) && styles.marked]}
            >
              <Person kid={kid} size={40} />
              {kid === chosen && <Icon name="check" size={16} color={colors.blue} />}
            </Pressable>
          ))}
        </View>
      )}
    </Card>
  );
}

function Person({ kid, size }: { kid?: Kid; size: number }) {
  return (
    <>
      {kid ? (
        <Avatar name={kidName(kid)} source={kid.profile} size={size} />
      ) : (
        <Picture fallback={person} size={size} radius={size / 2} />
      )}
      <View style={styles.name}>
        <Text kind="heading">{kid ? kidName(kid) : 'Select Child'}</Text>
        {kid && <Text tone="quiet">{kid.userId}</Text>}
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: touchSize,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: space.medium,
  },
  // With large letters it goes below the photo.
  name: { flex: 1, minWidth: 96 },
  kid: { padding: space.small, borderRadius: corners.control },
  marked: { backgroundColor: colors.ground },
});
