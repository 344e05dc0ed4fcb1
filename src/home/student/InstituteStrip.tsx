/*
 * Shows the institute's logo and name in a centred row, both read from the store, so the strip
 * follows when they change there. The name is decoded first and then made plain text, as plainText
 * could do nothing useful with the encoded form.
 */
import { StyleSheet, View } from 'react-native';
import { decodedName } from '@/components/base64';
import { Picture } from '@/components/Picture';
import { plainText } from '@/components/plainText';
import { Text } from '@/components/Text';
import { space } from '@/components/theme';
import defaultLogo from '@/images/instiIC.png';
import { useStored } from '@/storage';

export function InstituteStrip() {
  const { studentData, InstituteName } = useStored();
  return (
    <View style={styles.strip}>
      <Picture source={studentData?.instituteLogo} fallback={defaultLogo} size={40} radius={20} />
      <Text kind="heading" tone="quiet" style={styles.name}>
        {plainText(decodedName(InstituteName))}
      </Text>
    </View>
  );
}

/**
 * A long name shrinks and wraps within the row, while a short one stays centred together with the
 * logo.
 */
const styles = StyleSheet.create({
  strip: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: space.medium },
  name: { flexShrink: 1 },
});
