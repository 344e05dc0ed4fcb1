import { Pressable, StyleSheet, View } from 'react-native';
import { space, Text, touchSize } from '@/components';
import { links } from '@/platform/links';
import { IconButton } from '../../shared/IconButton';

interface Props {
  /** As the portal sent them. */
  value: unknown[];
  onChange: (value: unknown[]) => void;
}

/** Texts, or records that hold the address in a field of their own. */
const addressOf = (link: unknown) =>
  [link, ...Object.values(Object(link))].find(
    (value): value is string => typeof value === 'string' && /^https?:\/\//i.test(value),
  );

/** The stored links to study material. What isn't removed goes back to the portal as it came. */
export function MaterialLinks({ value, onChange }: Props) {
  return value.map((link, at) => {
    const address = addressOf(link);
    return (
      address && (
        // Two may be the same.
        <View key={at} style={styles.line}>
          <Pressable role="link" onPress={() => void links.open(address)} style={styles.address}>
            <Text tone="blue" numberOfLines={1}>
              {address}
            </Text>
          </Pressable>
          <IconButton
            label={`Remove ${address}`}
            icon="trash-alt"
            onPress={() => onChange(value.filter((_, place) => place !== at))}
          />
        </View>
      )
    );
  });
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: space.small },
  address: { flex: 1, minWidth: 0, minHeight: touchSize, justifyContent: 'center' },
});
