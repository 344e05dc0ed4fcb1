import type { ComponentProps } from 'react';
import { View } from 'react-native';
import { Status } from '../text/Status';
import { Text } from '../text/Text';
import { space } from '../theme';

interface Props {
  title?: string | number;
  status?: ComponentProps<typeof Status> | false;
}

/** What a card is about, and beside it how that stands. */
export const CardHead = ({ title, status }: Props) => (
  <View style={{ flexDirection: 'row', alignItems: 'flex-start', gap: space.small }}>
    <Text kind="heading" style={{ flex: 1 }}>
      {title}
    </Text>
    {status && <Status {...status} />}
  </View>
);
