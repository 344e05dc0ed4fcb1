import { StyleSheet, View } from 'react-native';
import { Text } from '@/components';

/** The heading of a list with how many rows it has in all. */
export const Entries = ({ title, count = 0 }: { title: string; count?: number }) =>
  count > 0 && (
    <View style={styles.line}>
      <Text kind="heading" role="heading" style={{ flexShrink: 1 }}>
        {title}
      </Text>
      <Text tone="quiet">{`${count} ${count > 1 ? 'Entries' : 'Entry'}`}</Text>
    </View>
  );

const styles = StyleSheet.create({
  line: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'baseline' },
});
