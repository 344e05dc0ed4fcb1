import { Image, StyleSheet, View } from 'react-native';
import { go } from '@/app/navigation';
import { Card } from '@/components/Card';
import { Figure } from '@/components/Figure';
import { Section } from '@/components/Section';
import { Text } from '@/components/Text';
import { space } from '@/components/theme';
import trophy from '@/images/trophy.png';
import type { HomeData } from './useHomeData';

export const LeaderboardPoints = ({ credits: { value, failed } }: Pick<HomeData, 'credits'>) => (
  <Section title="Leader Board">
    <Card label={`My Leaderboard Points ${value ?? ''}`} onPress={() => void go('LeaderBoardDashBoard')}>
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

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: space.medium },
  trophy: { width: 48, height: 48 },
  words: { flex: 1 },
});
