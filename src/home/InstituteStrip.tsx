import { StyleSheet, View } from 'react-native';
import { Picture, space, Text } from '@/components';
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
