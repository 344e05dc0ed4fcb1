import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { WithoutRecord } from '@/account';
import { useLoad } from '@/api';
import { CheckPermissions, plainText } from '@/basics';
import { Screen } from '@/components';
import { goToTab } from '@/navigation';
import { crashReports } from '@/platform/crashReports';
import { type FacultyRecord, useStored } from '@/storage';
import { InstituteStrip } from '../InstituteStrip';
import { PersonBanner } from '../PersonBanner';
import { fullName } from '../profile/profile';
import { UpdatePrompt } from '../update/UpdatePrompt';
import { useExitPrompt } from '../useExitPrompt';
import { FacultModuleList } from './FacultModuleList';
import { LibraryCards } from './LibraryCards';
import { QuickAccess } from './QuickAccess';
import { Ranking } from './Ranking';
import { getFacultyStreamList, getUserMonthlyRankingForLeaderboard } from './requests';

export default function FacultyHomeScreen() {
  const { facultyData } = useStored();
  return facultyData ? <Home member={facultyData} /> : <WithoutRecord />;
}

function Home({ member }: { member: FacultyRecord }) {
  const stream = useStored().facultyStreamDetails?.streamName;
  const ranking = useLoad(getUserMonthlyRankingForLeaderboard(member));
  useExitPrompt();
  useFocusEffect(
    useCallback(() => {
      void getFacultyStreamList();
      CheckPermissions.checkAndRequestPermissions().catch(crashReports.error);
    }, []),
  );
  const refresh = () => {
    void getFacultyStreamList();
    void ranking.refresh();
  };
  return (
    <Screen refreshing={ranking.refreshing} onRefresh={refresh}>
      <InstituteStrip name={plainText(member.instituteName)} logo={member.instituteLogo} />
      <PersonBanner
        name={fullName(member)}
        lines={[member.designation, stream]}
        onProfile={() => void goToTab('Profile')}
      />
      <FacultModuleList />
      <QuickAccess />
      <Ranking load={ranking} />
      <LibraryCards />
      <UpdatePrompt audience="instructormessage" />
    </Screen>
  );
}
