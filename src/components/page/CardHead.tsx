import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { Status } from '../text/Status';
import { Text } from '../text/Text';
import { space } from '../theme';

interface Props {
  title?: string | number;
  status?: ComponentProps<typeof Status> | false;
}

/** What a card is about, and beside it how that stands. */
export const CardHead = ({ title, status }: Props) => (
  <View style={styles.head}>
    <Text kind="heading" style={styles.title}>
      {title}
    </Text>
    {status && <Status {...status} />}
  </View>
);

const styles = StyleSheet.create({
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-start', gap: space.small },
  // With large letters the state goes below it, or its words would break.
  title: { flex: 1, minWidth: 96 },
});
