import { TopTabs } from '@/navigation';

const tabs = [
  { name: 'MyPostedQuestions', label: 'My Posts', load: () => import('./MyPostedQuestions') },
  { name: 'MyPostedAnswers', label: 'My Answers', load: () => import('./MyPostedAnswers') },
];

/** What one has asked and answered. */
export default function OwnPosts() {
  return <TopTabs tabs={tabs} />;
}
