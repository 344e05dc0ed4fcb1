import type { ReactNode } from 'react';
import { Image, type ImageSourcePropType, StyleSheet, View } from 'react-native';
import { Card, colors, space, Text } from '@/components';

interface Props {
  picture: ImageSourcePropType;
  title: string;
  message: string;
  children: ReactNode;
}

/** The card in the middle of the screen on which a session ends. */
export function EndOfSession({ picture, title, message, children }: Props) {
  return (
    <View style={styles.page}>
      <Card>
        <View style={styles.content}>
          <Image source={picture} resizeMode="contain" style={styles.picture} />
          <Text kind="title" center>
            {title}
          </Text>
          <Text center>{message}</Text>
          <View style={styles.buttons}>{children}</View>
        </View>
      </Card>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, justifyContent: 'center', padding: space.large, backgroundColor: colors.ground },
  content: { alignItems: 'center', gap: space.medium },
  picture: { width: 160, height: 120 },
  buttons: { alignSelf: 'stretch', gap: space.small, marginTop: space.small },
});
