import { StyleSheet, View } from 'react-native';
import { listIn } from '@/basics';
import { Button, space, Text } from '@/components';
import { links } from '@/platform/links';
import type { ChildTrip } from './requests';

/** Who drives, and the way to call them. */
export function Driver({ driver }: Pick<ChildTrip, 'driver'>) {
  const [first] = listIn<{ name?: string; mobileNumber?: string | number }>(driver);
  if (!first) return null;
  const { name = '', mobileNumber } = first;
  return (
    <View style={styles.driver}>
      <View style={{ flex: 1 }}>
        <Text kind="strong">{name}</Text>
        <Text kind="note" tone="quiet">
          Driver / Assistant
        </Text>
      </View>
      {!!mobileNumber && (
        <Button
          kind="tint"
          icon="phone"
          label="Call"
          onPress={() => void links.open(`tel:${mobileNumber}`)}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  driver: { flexDirection: 'row', alignItems: 'center', gap: space.medium },
});
