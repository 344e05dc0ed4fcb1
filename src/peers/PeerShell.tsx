import { BottomTabs, type Tab } from '@/navigation';

const tabs: Tab[] = [
  { name: 'users', label: 'Peer Posts', icon: 'users', load: () => import('./boards/Boards') },
  { name: 'user-circle', label: 'My Posts', icon: 'user-circle', load: () => import('./own/OwnPosts') },
  {
    name: 'plus-circle',
    label: 'New Post',
    icon: 'plus-circle',
    load: () => import('./asking/PostQuestion'),
  },
  { name: 'info-circle', label: 'Help', icon: 'info-circle', load: () => import('./Help') },
];

/** Learners and staff ask each other, and answer. */
export default function PeerShell() {
  return <BottomTabs tabs={tabs} title="Peer Learning" />;
}
