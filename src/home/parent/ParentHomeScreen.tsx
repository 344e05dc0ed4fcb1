import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { WithoutRecord } from '@/account';
import { useLoad } from '@/api';
import { CheckPermissions, commonFunction, personName } from '@/basics';
import { Card, colors, Figure, Icon, Screen, space, Text, useNarrow } from '@/components';
import feedbackPicture from '@/images/feedbackPic.png';
import { go, goToTab, type RouteName } from '@/navigation';
import { academicYearLabel, type ParentData, useStored } from '@/storage';
import { Banner } from '../Banner';
import { BannerChip } from '../BannerChip';
import { InstituteStrip } from '../InstituteStrip';
import { PersonBanner } from '../PersonBanner';
import { UpdatePrompt } from '../update/UpdatePrompt';
import { useExitPrompt } from '../useExitPrompt';
import { type Counts, dashboardCounts, kidName } from './requests';
import { useChildRecords } from './useChildRecords';
import { useKids } from './useKids';

const areas: { count: keyof Counts; label: string; icon: string; route: RouteName }[] = [
  { count: 'unreadNoticeCount', label: 'Unread Notices', icon: 'bullhorn', route: 'ParentNotice' },
  { count: 'sessionCount', label: 'Sessions', icon: 'chalkboard-teacher', route: 'ParentsSessionList' },
  { count: 'eventCount', label: 'Events', icon: 'calendar-check', route: 'EventListParent' },
];

export default function ParentHomeScreen() {
  const parent = useStored().ParentDeatils?.parentData;
  return parent ? <Home parent={parent} /> : <WithoutRecord />;
}

function Home({ parent }: { parent: ParentData }) {
  const stored = useStored();
  const counts = useLoad(dashboardCounts(parent));
  const refreshRecords = useChildRecords(parent);
  // For three cards beside each other.
  const stacked = useNarrow(320);
  useExitPrompt();
  useEffect(() => {
    CheckPermissions.checkAndRequestParentPermissions().catch(commonFunction.log);
  }, []);

  const refresh = () => Promise.all([counts.refresh(), refreshRecords()]);
  return (
    <Screen refreshing={counts.refreshing} onRefresh={refresh}>
      <InstituteStrip name={stored.InstituteName} logo={stored.InstituteDp} />
      <ChildBanner parent={parent} />
      <View style={[styles.counts, stacked && styles.stack]}>
        {areas.map(({ count, label, icon, route }) => (
          <Card key={route} onPress={() => void go(route)} style={stacked ? styles.line : styles.count}>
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

/** The child for whom everything here works. */
function ChildBanner({ parent }: { parent: ParentData }) {
  const stored = useStored();
  const { studentFirstName, studentLastName, streamName } = stored.studentDetails ?? {};
  const { value: kids, chosen: kid } = useKids(parent, { onReturn: false });
  const name = personName(studentFirstName, studentLastName) || (kid && kidName(kid));
  const openProfile = () => void goToTab('Profile');
  return (
    <PersonBanner
      // Blank lines keep their place until the names come.
      name={name || ' '}
      lines={[streamName || ' ', academicYearLabel(stored) || ' ']}
      picture={kid?.profile}
      onProfile={openProfile}
    >
      <BannerChip
        text={kids && kids.length > 1 ? 'Change Child' : 'Change'}
        label="Change child or academic year"
        onPress={openProfile}
      />
    </PersonBanner>
  );
}

const styles = StyleSheet.create({
  counts: { flexDirection: 'row', gap: space.medium },
  count: { flex: 1, padding: space.medium, gap: space.tiny },
  stack: { flexDirection: 'column' },
  line: { flexDirection: 'row', alignItems: 'center', padding: space.medium, gap: space.medium },
});
