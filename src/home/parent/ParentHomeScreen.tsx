import { useEffect } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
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
import { Banner } from '../Banner';
import { Figure } from '../Figure';
import { BlueBand, InstituteStrip } from '../HomeHead';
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
            <Figure value={counts.value && (counts.value[count] ?? 0)} failed={counts.failed} />
            <Text tone="quiet">{label}</Text>
          </Card>
        ))}
      </View>
      <Banner
        title="Feedback"
        text="Tell the institute what goes well and what doesn't."
        picture={feedbackPicture}
        onPress={() => void go('FeedbackForParent')}
      />
      <UpdatePrompt audience="learnermessage" />
    </Screen>
  );
}

/** The institute and the child for whom everything here works; the profile chooses another. */
function Head() {
  const stored = useStored();
  const { studentFirstName, studentLastName, streamName } = stored.studentDetails ?? {};
  const name = [studentFirstName, studentLastName].filter(Boolean).join(' ');
  const year = academicYearLabel(stored) ?? '';
  return (
    <>
      <InstituteStrip name={stored.InstituteName} logo={stored.InstituteDp} />
      <Pressable
        role="button"
        aria-label={`Child ${name}, academic year ${year}. Change`}
        onPress={() => void goToTab('Profile')}
      >
        <BlueBand>
          <Avatar name={name} size={64} />
          <View style={styles.words}>
            <Text kind="title" style={styles.white}>
              {name}
            </Text>
            {streamName && <Text style={styles.white}>{streamName}</Text>}
            {year && <Status word={year} tone="blue" />}
          </View>
          <Icon name="chevron-right" size={16} color={colors.white} />
        </BlueBand>
      </Pressable>
    </>
  );
}

const styles = StyleSheet.create({
  counts: { flexDirection: 'row', gap: space.medium },
  count: { flex: 1, padding: space.medium, gap: space.tiny },
  words: { flex: 1, minHeight: 80, justifyContent: 'center', gap: space.tiny },
  white: { color: colors.white },
});
