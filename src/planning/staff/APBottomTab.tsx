import { useState } from 'react';
import { WithoutRecord } from '@/account';
import { BottomTabs, type Tab, takeFlag } from '@/navigation';
import { useSignedIn } from '@/storage';

const tabs: Tab[] = [
  { name: 'Lectures', label: 'Lectures', icon: 'calendar-alt', load: () => import('./LectureScreen') },
  {
    name: 'TransferSession',
    label: 'Transfer',
    icon: 'exchange-alt',
    title: 'Transfer Session',
    load: () => import('./transfers/TransferSessionNavigator'),
  },
  {
    name: 'Course',
    label: 'Course',
    icon: 'graduation-cap',
    load: () => import('./courses/SubjectListScreen'),
  },
  {
    name: 'StudentLeave',
    label: 'Student Leave',
    icon: 'suitcase',
    load: () => import('./leave/StudentLeaveApprovalList'),
  },
];

/** From a module's card one comes to the day, from an opened message to what it is about. */
function firstTab() {
  const wanted = takeFlag('screen');
  if (takeFlag('leaveNotificationClick')) return 'StudentLeave';
  return wanted === 'Lecture' ? 'Lectures' : 'TransferSession';
}

/** A teacher's academic planning. */
export default function APBottomTab() {
  const [first] = useState(firstTab);
  if (!useSignedIn()) return <WithoutRecord />;
  return <BottomTabs tabs={tabs} title="Academic Planning" first={first} />;
}
