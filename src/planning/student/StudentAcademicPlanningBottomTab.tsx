/*
 * Offers lectures, courses and leave requests as bottom tabs to a signed-in user, and
 * WithoutRecord otherwise.
 */
import { useState } from 'react';
import { WithoutRecord } from '@/account';
import { BottomTabs, type Tab, takeFlag } from '@/navigation';
import { useSignedIn } from '@/storage';
import { coursesTab, lecturesTab } from './tabs';

const tabs: Tab[] = [
  lecturesTab,
  coursesTab,
  {
    name: 'leave-request',
    label: 'Leave Request',
    icon: 'suitcase',
    load: () => import('./leave/LeaveRequests'),
  },
];

/** An opened message about a leave request leads to the requests. */
export default function StudentAcademicPlanningBottomTab() {
  // Read in the state initializer, so the tab to open first is settled at mount and later renders
  // don't ask for the flag again.
  const [asksForLeave] = useState(() => takeFlag('leaveNotificationClick'));
  if (!useSignedIn()) return <WithoutRecord />;
  return (
    <BottomTabs tabs={tabs} title="Academic Planning" first={asksForLeave ? 'leave-request' : 'Lectures'} />
  );
}
