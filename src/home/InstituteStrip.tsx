import { StyleSheet, View } from 'react-native';
import { Picture } from '@/components/Picture';
import { Text } from '@/components/Text';
import { space } from '@/components/theme';
import defaultLogo from '@/images/instiIC.png';

export const InstituteStrip = ({ name, logo }: { name?: string; logo?: string }) => (
  <View style={styles.strip}>
    <Picture source={logo} fallback={defaultLogo} size={40} radius={20} />
    <Text kind="heading" tone="quiet" style={styles.name}>
      {name}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  strip: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: space.medium },
  name: { flexShrink: 1 },
});
