import { StyleSheet, View } from 'react-native';
import { Button, Card, Figure, Picture, Section, space, Text } from '@/components';
import person from '@/images/userdp.png';
import { go } from '@/navigation';
import type { HomeData } from './useHomeData';

export const Mentoring = ({ mentor: { value, failed } }: Pick<HomeData, 'mentor'>) => (
  <Section title="Mentoring">
    <Card style={styles.card}>
      <View style={styles.mentor}>
        <Picture source={value?.displayPic} fallback={person} size={60} radius={30} />
        {value === null ? (
          <Text style={styles.words}>Mentor not assigned.</Text>
        ) : (
          <View style={styles.words}>
            <Text tone="quiet">My mentor</Text>
            <Figure kind="heading" value={value?.mentorName} failed={failed} />
          </View>
        )}
      </View>
      <Button
        full
        kind="tint"
        arrow
        label="View Sessions"
        onPress={() => void go('MentoringBottomNavigator')}
      />
    </Card>
  </Section>
);

const styles = StyleSheet.create({
  card: { gap: space.medium },
  mentor: { flexDirection: 'row', alignItems: 'center', gap: space.medium },
  words: { flex: 1 },
});
