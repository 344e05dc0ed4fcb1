import { TopTabs } from '@/navigation';

const tabs = [
  { name: 'categoryaccess', label: 'Category', load: () => import('./CategoryGrant') },
  { name: 'usersacess', label: 'User', load: () => import('./UserGrant') },
];

/** The categories of notices, and the staff who may post in them. */
export default () => <TopTabs tabs={tabs} />;
