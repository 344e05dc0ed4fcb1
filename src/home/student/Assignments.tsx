/*
 * Shows the learner's total and pending assignments as figures, next to a third tile that carries
 * an arrow. Tile gives all three the same frame and the same press, so each of them opens the
 * assignments screen. The counts are handed in from the home data; nothing is loaded here.
 */
import type { ReactNode } from 'react';
import { Image, type ImageSourcePropType, StyleSheet, View } from 'react-native';
import { Card, colors, Figure, Icon, Section, space, Text } from '@/components';
import blue from '@/images/assignment/blue.png';
import white from '@/images/assignment/white.png';
import { go } from '@/navigation';
import type { HomeData } from './useHomeData';

/**
 * Until the counts arrive `value` is undefined and the figures get no number; `failed` lets them
 * tell a failure from a wait.
 */
export const Assignments = ({ assignments: { value, failed } }: Pick<HomeData, 'assignments'>) => (
  <Section title="Assignments">
    <View style={styles.tiles}>
      <Tile which="Total" picture={white}>
        <Figure value={value?.total} failed={failed} />
      </Tile>
      <Tile which="Pending" picture={blue}>
        <Figure value={value?.pending} failed={failed} light />
      </Tile>
      <Tile which="View Your" picture={white}>
        <Icon name="arrow-right" size={18} color={colors.blue} />
      </Tile>
    </View>
  </Section>
);

interface TileProps {
  which: string;
  picture: ImageSourcePropType;
  /** Stands on the picture. */
  children: ReactNode;
}

const Tile = ({ which, picture, children }: TileProps) => (
  <Card onPress={() => void go('StudentAssignments')} style={styles.tile}>
    <View style={styles.mark}>
      <Image source={picture} style={styles.picture} />
      {children}
    </View>
    <Text tone="quiet" center style={styles.label}>
      {`${which}\nAssignments`}
    </Text>
  </Card>
);

/**
 * The picture is taken out of the flow, so the figure or icon is centred on top of it and not
 * beside it; `mark` has the same 56 by 56 to make them coincide. Tiles start from a width of 88,
 * share what is left over and wrap when the row is too narrow.
 */
const styles = StyleSheet.create({
  tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: space.small },
  tile: { flexGrow: 1, flexBasis: 88, alignItems: 'center', paddingHorizontal: 0 },
  label: { fontSize: 14 },
  mark: { width: 56, height: 56, alignItems: 'center', justifyContent: 'center' },
  picture: { position: 'absolute', width: 56, height: 56 },
});
