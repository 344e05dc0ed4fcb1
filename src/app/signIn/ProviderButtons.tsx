import { Image, type ImageSourcePropType, Pressable, StyleSheet, View } from 'react-native';
import { colors, corners, space, Text, touchSize } from '@/components';
import apple from '@/images/apple.png';
import google from '@/images/google.png';

function ProviderButton({
  provider,
  mark,
  onPress,
}: {
  provider: string;
  mark: ImageSourcePropType;
  onPress: () => void;
}) {
  return (
    <Pressable role="button" aria-label={`Sign in with ${provider}`} onPress={onPress} style={styles.button}>
      <Image source={mark} resizeMode="contain" style={styles.mark} />
      <Text kind="strong">Sign in</Text>
    </Pressable>
  );
}

export function ProviderButtons({ onGoogle, onApple }: { onGoogle: () => void; onApple: () => void }) {
  return (
    <View style={styles.row}>
      <ProviderButton provider="Google" mark={google} onPress={onGoogle} />
      <ProviderButton provider="Apple" mark={apple} onPress={onApple} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: space.medium },
  button: {
    flex: 1,
    minHeight: touchSize,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.small,
    borderWidth: 1,
    borderColor: colors.line,
    borderRadius: corners.control,
    backgroundColor: colors.card,
  },
  mark: { width: 20, height: 20 },
});
