/*
 * Splits a staff member's own records into three top tabs, each with a screen that is imported
 * when its `load` is called.
 */
import { TopTabs } from '@/navigation';

const tabs = [
  { name: 'LeaveScreen', label: 'Leave', load: () => import('./lists/MyLeaves') },
  { name: 'AttendanceScreen', label: 'Attendance', load: () => import('./attendance/MyAttendance') },
  { name: 'RegularizationScreen', label: 'Regularization', load: () => import('./lists/MyRegularizations') },
];

export default function OwnTabs() {
  return <TopTabs tabs={tabs} />;
}
