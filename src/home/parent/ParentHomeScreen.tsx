import { useEffect } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { useLoad } from '@/api';
import { go, goToTab, type RouteName } from '@/app/navigation';
import { UpdatePrompt } from '@/app/update/UpdatePrompt';
import { Avatar } from '@/components/Avatar';
import { Card } from '@/components/Card';
import { CheckPermissions } from '@/components/checkPermissions';
import { commonFunction } from '@/components/commonFunction';
import { Icon } from '@/components/Icon';
import { Screen } from '@/components/Screen';
import { Status } from '@/components/Status';
import { Text } from '@/components/Text';
import { colors, space } from '@/components/theme';
import feedbackPicture from '@/images/feedbackPic.png';
import { academicYearLabel, type ParentData, useStored } from '@/storage';
import { InstituteLine, PersonBanner } from '../HomeHead';
import { useExitPrompt } from '../useExitPrompt';
import { type Counts, dashboardCounts } from './requests';

const areas: { count: keyof Counts; label: string; icon: string; route: RouteName }[] = [
  { count: 'unreadNoticeCount', label: 'Unread Notices', icon: 'bullhorn', route: 'ParentNotice' },
  { count: 'sessionCount', label: 'Sessions', icon: 'chalkboard-teacher', route: 'ParentsSessionList' },
  { count: 'eventCount', label: 'Events', icon: 'calendar-check', route: 'EventListParent' },
];

export default function ParentHomeScreen() {
  const parent = useStored().ParentDeatils?.parentData;
  return parent ? <Home parent={parent} /> : null;
}

function Home({ parent }: { parent: ParentData }) {
  const counts = useLoad(dashboardCounts(parent));
  useExitPrompt();
  useEffect(() => {
    CheckPermissions.checkAndRequestParentPermissions().catch(commonFunction.log);
  }, []);

  return (
    <Screen refreshing={counts.refreshing} onRefresh={counts.refresh}>
      <Head />
      <View style={styles.counts}>
        {areas.map(({ count, label, icon, route }) => (
          <Card
            key={route}
            label={`${label}, ${counts.value?.[count] ?? 0}`}
            onPress={() => void go(route)}
            style={styles.count}
          >
            <Icon name={icon} size={20} color={colors.blue} />
            <Text kind="amount">{counts.value?.[count] ?? '–'}</Text>
            <Text tone="quiet">{label}</Text>
          </Card>
        ))}
      </View>
      <Card label="Feedback" onPress={() => void go('FeedbackForParent')}>
        <View style={styles.feedback}>
          <View style={styles.words}>
            <Text kind="heading">Feedback</Text>
            <Text tone="quiet">Tell the institute what goes well and what doesn't.</Text>
          </View>
          <Image source={feedbackPicture} resizeMode="contain" style={styles.picture} />
        </View>
      </Card>
      <UpdatePrompt audience="learnermessage" />
    </Screen>
  );
}

/** The institute and the child for whom everything here works; the profile chooses another. */
function Head() {
  const stored = useStored();
  const { studentFirstName, studentLastName, streamName } = stored.studentDetails ?? {};
  const name = [studentFirstName, studentLastName].filter(Boolean).join(' ');
  const year = academicYearLabel(stored);
  return (
    <>
      <InstituteLine name={stored.InstituteName} logo={stored.InstituteDp} />
      <PersonBanner
        picture={<Avatar name={name} size={64} />}
        title={name}
        lines={[streamName]}
        label={`Child ${name}, academic year ${year ?? ''}. Change`}
        onPress={() => void goToTab('Profile')}
      >
        {year && <Status word={year} tone="blue" />}
      </PersonBanner>
    </>
  );
}

const styles = StyleSheet.create({
  counts: { flexDirection: 'row', gap: space.medium },
  count: { flex: 1, padding: space.medium, gap: space.tiny },
  feedback: { flexDirection: 'row', alignItems: 'center', gap: space.medium },
  words: { flex: 1, gap: space.tiny },
  picture: { width: 108, height: 90 },
});
