import { useEffect } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { WithoutRecord } from '@/account';
import { noConnection } from '@/api';
import { CheckPermissions, commonFunction, decodedName, plainText } from '@/basics';
import { Screen, space } from '@/components';
import footer from '@/images/bottomBar.png';
import { type Account, useSignedIn, useStored } from '@/storage';
import { useAccountLock } from '../accountLock';
import { InstituteStrip } from '../InstituteStrip';
import { UpdatePrompt } from '../update/UpdatePrompt';
import { useExitPrompt } from '../useExitPrompt';
import { Assignments } from './Assignments';
import { CertificateBanner } from './CertificateBanner';
import { mustChoose } from './defaultSemester';
import { Events } from './Events';
import { FeeCard } from './FeeCard';
import { FeedbackBanner } from './FeedbackBanner';
import { LeaderboardPoints } from './LeaderboardPoints';
import { LearnerBanner } from './LearnerBanner';
import { LearningTiles } from './LearningTiles';
import { Mentoring } from './Mentoring';
import { ModuleStrip } from './ModuleStrip';
import { Notices } from './Notices';
import { Notifications } from './Notifications';
import { PlanningBanner } from './PlanningBanner';
import { Scoreboard } from './Scoreboard';
import { SemesterPrompt } from './SemesterPrompt';
import { SemesterStrip } from './SemesterStrip';
import { useHomeData } from './useHomeData';

export default function StudentHomeScreen() {
  const account = useSignedIn();
  return account ? <Home account={account} /> : <WithoutRecord />;
}

function Home({ account }: { account: Account }) {
  const home = useHomeData(account);
  const checkUserAccess = useAccountLock({ offline: noConnection.retryToast });
  useExitPrompt();
  useEffect(() => {
    CheckPermissions.checkAndRequestPermissions().catch(commonFunction.log);
  }, []);
  const stored = useStored();
  const semesterMissing = mustChoose(stored);
  const refresh = () => {
    void checkUserAccess();
    void home.handleRefresh();
  };
  return (
    <>
      <View aria-hidden={semesterMissing} style={styles.page}>
        <Screen refreshing={home.refreshing} onRefresh={refresh}>
          <InstituteStrip
            name={plainText(decodedName(stored.InstituteName))}
            logo={stored.studentData?.instituteLogo}
          />
          <LearnerBanner />
          <SemesterStrip />
          <Scoreboard {...home} />
          <ModuleStrip {...home} />
          <Assignments {...home} />
          <PlanningBanner />
          <LearningTiles {...home} />
          <FeeCard {...home} />
          <Notifications {...home} />
          <Events {...home} />
          <Mentoring {...home} />
          <FeedbackBanner />
          <CertificateBanner />
          <LeaderboardPoints {...home} />
          <Notices {...home} />
          <View style={styles.footer}>
            <Image source={footer} style={styles.skyline} />
          </View>
        </Screen>
      </View>
      {semesterMissing ? <SemesterPrompt /> : <UpdatePrompt audience="learnermessage" />}
    </>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  footer: { marginHorizontal: -space.page },
  skyline: { width: '100%', height: undefined, aspectRatio: 8 },
});
