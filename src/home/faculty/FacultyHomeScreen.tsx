import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { UpdatePrompt } from '@/app/update/UpdatePrompt';
import { Screen } from '@/components';
import { CheckPermissions } from '@/components/checkPermissions';
import { crashReports } from '@/platform/crashReports';
import { useStored } from '@/storage';
import { useExitPrompt } from '../useExitPrompt';
import { WithoutRecord } from '../WithoutRecord';
import { FacultModuleList } from './FacultModuleList';
import { LibraryCards } from './LibraryCards';
import { MemberBanner } from './MemberBanner';
import { QuickAccess } from './QuickAccess';
import { Ranking } from './Ranking';
import { getFacultyStreamList, useMonthlyRanking } from './requests';

export default function FacultyHomeScreen() {
  return useStored().facultyData ? <Home /> : <WithoutRecord />;
}

function Home() {
  const ranking = useMonthlyRanking();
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
      <MemberBanner />
      <FacultModuleList />
      <QuickAccess />
      <Ranking load={ranking} />
      <LibraryCards />
      <UpdatePrompt audience="instructormessage" />
    </Screen>
  );
}
