import { Image, type ImageSourcePropType, StyleSheet, View } from 'react-native';
import { Card, Section, space, Text, useNarrow } from '@/components';
import planning from '@/images/facultyHomeScreen/AcademicPlanning.png';
import committee from '@/images/facultyHomeScreen/CommitteeMeetings.png';
import leave from '@/images/facultyHomeScreen/Leave.png';
import notices from '@/images/facultyHomeScreen/noticeBoard.png';
import students from '@/images/facultyHomeScreen/StudentDetails.png';
import rewards from '@/images/refer_and_earn/rewards.png';
import type { RouteName } from '@/navigation';
import { openModule } from '../openModule';

const tasks: { label: string; picture: ImageSourcePropType; screenName: RouteName }[] = [
  { label: 'Academic Planning', picture: planning, screenName: 'AcademicPlanning' },
  { label: 'Student Details', picture: students, screenName: 'StudentDetails' },
  { label: 'Notice Board', picture: notices, screenName: 'NoticeDashboardScreen' },
  { label: 'Leave', picture: leave, screenName: 'LeaveManagement' },
  { label: 'Committee & Meeting', picture: committee, screenName: 'CommiteeAndMeetingBottomNavigator' },
  { label: 'Refer & Earn', picture: rewards, screenName: 'ReferralDashboard' },
];

/** What staff do every day, without a search through the modules. */
export function QuickAccess() {
  const narrow = useNarrow();
  return (
    <Section title="Quick Access">
      <View style={styles.tiles}>
        {tasks.map(({ label, picture, screenName }) => (
          <Card
            key={label}
            onPress={() => openModule(screenName)}
            style={[styles.tile, narrow && { flexBasis: '100%' }]}
          >
            <Image source={picture} style={styles.picture} />
            <Text center>{label}</Text>
          </Card>
        ))}
      </View>
    </Section>
  );
}

const styles = StyleSheet.create({
  tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: space.medium },
  tile: {
    flexGrow: 1,
    flexBasis: '28%',
    alignItems: 'center',
    paddingHorizontal: space.small,
    paddingVertical: space.medium,
  },
  picture: { width: 72, height: 72 },
});
