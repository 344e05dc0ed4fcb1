import { StyleSheet, View } from 'react-native';
import { Card, colors, Figure, Icon, type IconName, Strip, space, Text } from '@/components';
import type { AccountFigures } from './requests';

const counts: { name: 'issued' | 'renewed' | 'returned'; label: string; icon: IconName }[] = [
  { name: 'issued', label: 'Total Issued Resources', icon: 'hand-holding' },
  { name: 'renewed', label: 'Renewed Resources', icon: 'sync' },
  { name: 'returned', label: 'Returened Resources', icon: 'undo' },
];

/** How often one has borrowed, renewed and brought back. */
export const Counts = ({ figures, failed }: { figures?: AccountFigures; failed: boolean }) => (
  <Strip
    tabIndex={0}
    items={counts}
    render={({ name, label, icon }) => (
      <Card style={styles.card}>
        <View style={styles.icon}>
          <Icon name={icon} size={18} color={colors.blue} />
        </View>
        <Figure value={figures?.[name]} failed={failed} />
        <Text tone="quiet">{label}</Text>
      </Card>
    )}
  />
);

const styles = StyleSheet.create({
  card: { width: 150, gap: space.small },
  icon: {
    width: 40,
    height: 40,
    borderRadius: 20,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.blueTint,
  },
});
