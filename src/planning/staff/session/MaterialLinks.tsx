import { StyleSheet, View } from 'react-native';
import { Button, space } from '@/components';
import { links } from '@/platform/links';
import { IconButton } from '../../shared/IconButton';

interface Props {
  /** As the portal sent them. */
  value: unknown;
  onChange: (value: unknown[]) => void;
}

/** Texts, or records that hold the address in a field of their own. */
const addressOf = (link: unknown) =>
  [link, ...Object.values(Object(link))].find(
    (value): value is string => typeof value === 'string' && /^https?:\/\//i.test(value),
  );

/** The stored links to study material. What isn't removed goes back to the portal as it came. */
export function MaterialLinks({ value, onChange }: Props) {
  const all: unknown[] = Array.isArray(value) ? value : [];
  return all.map((link, at) => {
    const address = addressOf(link);
    return (
      address && (
        // Two may be the same.
        <View key={at} style={styles.line}>
          <View style={styles.address}>
            <Button kind="plain" icon="link" label={address} onPress={() => void links.open(address)} />
          </View>
          <IconButton
            label={`Remove ${address}`}
            icon="trash-alt"
            onPress={() => onChange(all.filter((one) => one !== link))}
          />
        </View>
      )
    );
  });
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: space.small },
  address: { flex: 1, minWidth: 0, alignItems: 'flex-start' },
});
