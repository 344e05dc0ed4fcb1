/*
 * Shows the learner's leaderboard points in a card that opens the leaderboard when pressed. The
 * number is handed in from the home data; until it arrives the trophy and the words already stand,
 * and the Figure has no value.
 */
import { Image, StyleSheet, View } from 'react-native';
import { Card, Figure, Section, space, Text } from '@/components';
import trophy from '@/images/trophy.png';
import { go } from '@/navigation';
import type { HomeData } from './useHomeData';

export const LeaderboardPoints = ({ credits: { value, failed } }: Pick<HomeData, 'credits'>) => (
  <Section title="Leader Board">
    <Card onPress={() => void go('LeaderBoardDashBoard')}>
      <View style={styles.row}>
        <Image source={trophy} resizeMode="contain" style={styles.trophy} />
        <Text kind="strong" style={styles.words}>
          My Leaderboard Points
        </Text>
        <Figure value={value} failed={failed} />
      </View>
    </Card>
  </Section>
);

/**
 * The words take the spare width and so push the points to the right edge.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: space.medium },
  trophy: { width: 48, height: 48 },
  words: { flex: 1 },
});
