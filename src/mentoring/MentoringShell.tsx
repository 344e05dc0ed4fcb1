import { useState } from 'react';
import { toLoad, useLoad } from '@/api';
import { BottomTabs, type Tab, takeFlag } from '@/navigation';
import { type Account, type Id, store, useAccount } from '@/storage';
import { asTeacher } from './asMentor';

const meetings = { label: 'Meetings', icon: 'comments', load: () => import('./meetings/Meetings') } as const;

const mentorTabs: Tab[] = [
  { name: 'Dashboard', label: 'Dashboard', icon: 'th-large', load: () => import('./MentorDashboard') },
  { name: 'Mentee', label: 'My Mentees', icon: 'users', load: () => import('./mentees/Mentees') },
  { name: 'Meetings', ...meetings },
];

const menteeTabs: Tab[] = [
  { name: 'MeetingsScreen', ...meetings },
  {
    name: 'MentorsScreen',
    label: 'Mentors',
    icon: 'chalkboard-teacher',
    load: () => import('./mentors/Mentors'),
  },
];

const getInstitutes = ({ userId }: Account) =>
  toLoad(
    asTeacher,
    'api-app/management/management.php',
    'GetInstructorAssignedInstituteList',
    { facultyId: userId },
    ({ data }) => data && Object.values<{ iid: Id }>(data).map(({ iid }) => iid),
    {
      name: 'institutes of the mentor',
      done: async (ids?: Id[]) => {
        if (ids) await store.setAll({ InstructorAssignedInstituteList: ids });
      },
      onReturn: false,
    },
  );

/** Mentoring, for those who mentor and for those who are mentored. */
export default function MentoringShell() {
  const account = useAccount();
  const isMentor = account.kind === 'faculty';
  const [first] = useState(() => takeFlag('mentorAtiveTab'));
  // Every list of the mentor names the institutes.
  const institutes = useLoad({ ...getInstitutes(account), when: isMentor && !first });
  const ready = !isMentor || first || institutes.endedAt > 0 || institutes.failed;
  return (
    <BottomTabs
      tabs={ready ? (isMentor ? mentorTabs : menteeTabs) : undefined}
      title="Mentoring"
      first={first}
    />
  );
}
