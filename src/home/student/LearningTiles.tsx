import type { ReactNode } from 'react';
import { Image, type ImageSourcePropType, StyleSheet, View } from 'react-native';
import { Button, colors, corners, Figure, Section, space, Text } from '@/components';
import courseBackground from '@/images/LMS/group1.png';
import skillBackground from '@/images/LMS/group2.png';
import { go } from '@/navigation';
import type { HomeData } from './useHomeData';

export const LearningTiles = ({ courses }: Pick<HomeData, 'courses'>) => (
  <Section title="Learning Management System(LMS)">
    <View style={styles.tiles}>
      <Tile background={skillBackground} color={colors.amberTint} text="Enhance your Skills">
        <View style={styles.button}>
          <Button
            kind="plain"
            arrow
            label="Get Certified"
            onPress={() => void go('DashboardLearnerScreen')}
          />
        </View>
      </Tile>
      <Tile background={courseBackground} color={colors.blueTint} text="Access all Courses">
        <Figure value={courses.value} failed={courses.failed} />
      </Tile>
    </View>
  </Section>
);

interface TileProps {
  background: ImageSourcePropType;
  color: string;
  text: string;
  children: ReactNode;
}

const Tile = ({ background, color, text, children }: TileProps) => (
  <View style={[styles.tile, { backgroundColor: color }]}>
    <Image source={background} resizeMode="cover" style={styles.background} />
    <Text kind="heading">{text}</Text>
    {children}
  </View>
);

const styles = StyleSheet.create({
  tiles: { flexDirection: 'row', gap: space.medium },
  tile: {
    flex: 1,
    minHeight: 176,
    padding: space.medium,
    // Room for what the picture shows in its corner.
    paddingBottom: 56,
    gap: space.small,
    borderRadius: corners.card,
    overflow: 'hidden',
  },
  // Its words line up with the text above; on a narrow phone only its empty edge leaves the tile.
  button: { marginLeft: -space.page, marginRight: -space.page - space.medium },
  background: {
    position: 'absolute',
    left: 0,
    bottom: 0,
    width: '100%',
    height: undefined,
    aspectRatio: 9 / 8,
  },
});
