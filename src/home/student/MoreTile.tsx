import { Image, type ImageSourcePropType, StyleSheet, View } from 'react-native';
import { Card, colors, Icon, space, Text } from '@/components';

interface Props {
  /** What there is more of, for those who hear the page. */
  of: string;
  picture?: ImageSourcePropType;
  onPress: () => void;
}

/** The last tile of a strip. */
export function MoreTile({ of, picture, onPress }: Props) {
  return (
    <Card onPress={onPress} style={styles.tile}>
      {picture && <Image source={picture} resizeMode="contain" style={styles.picture} />}
      <View style={styles.line}>
        <Text kind="strong" tone="blue">
          View All
        </Text>
        <Icon name="arrow-right" size={14} color={colors.blue} label={of} />
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  tile: { width: 144, alignItems: 'center', justifyContent: 'center' },
  picture: { width: 96, height: 80 },
  line: { flexDirection: 'row', alignItems: 'center', gap: space.small },
});
