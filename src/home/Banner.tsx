import type { ReactNode } from 'react';
import { Image, type ImageSourcePropType, StyleSheet, View } from 'react-native';
import { Card, space, Text } from '@/components';

interface Props {
  title: string;
  text: string;
  picture: ImageSourcePropType;
  /** Makes the whole banner one button. */
  onPress?: () => void;
  children?: ReactNode;
}

/** Words on the left, a picture on the right. */
export function Banner({ title, text, picture, onPress, children }: Props) {
  return (
    <Card onPress={onPress}>
      <View style={styles.row}>
        <View style={styles.words}>
          <Text kind="heading">{title}</Text>
          <Text tone="quiet">{text}</Text>
          {children && <View style={styles.button}>{children}</View>}
        </View>
        <Image source={picture} resizeMode="contain" style={styles.picture} />
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.medium },
  // With large letters the picture goes below them.
  words: { flex: 1, minWidth: 120, gap: space.tiny },
  button: { marginTop: space.small },
  picture: { width: '36%', minWidth: 92, maxWidth: 108, height: 90 },
});
