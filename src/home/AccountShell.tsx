import { BottomTabs, type LoadScreen, type Tab } from '@/navigation';
import { useSignedIn } from '@/storage';

interface Props {
  home: LoadScreen;
  modules: LoadScreen;
  profile: LoadScreen;
}

/** The frame in which a signed-in account works: three tabs under one greeting. */
export function AccountShell({ home, modules, profile }: Props) {
  const firstName = useSignedIn()?.firstName;
  const tabs: Tab[] = [
    { name: 'Home', label: 'Home', icon: 'home', load: home, bell: true, ofLearner: false },
    { name: 'Modules', label: 'Modules', icon: 'th-large', load: modules, bell: true, ofLearner: false },
    { name: 'Profile', label: 'Profile', icon: 'user', load: profile, bell: true, ofLearner: false },
  ];
  return <BottomTabs tabs={tabs} title={firstName ? `Hi ${firstName} !` : undefined} />;
}
