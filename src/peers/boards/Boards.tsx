import { TopTabs } from '@/navigation';
import type { Community } from '../requests';

const board = (type: Community) => async () => {
  const { QuestionBoard } = await import('./QuestionBoard');
  return { default: () => <QuestionBoard type={type} /> };
};

const tabs = [
  { name: 'GlobalCommunity', label: 'Global', load: board('global') },
  { name: 'LocalCommunity', label: 'Local', load: board('local') },
];

/** The questions of everybody, and those of one's own class. */
export default function Boards() {
  return <TopTabs tabs={tabs} />;
}
