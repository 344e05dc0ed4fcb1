import { TopTabs } from '@/navigation';

/** Who mentors the learner, and who was asked to. */
export default function Mentors() {
  return (
    <TopTabs
      tabs={[
        { name: 'AssignedMentorsScreen', label: 'Assigned Mentors', load: () => import('./AssignedMentor') },
        {
          name: 'RequestedMentorsScreen',
          label: 'Requested Mentors',
          load: () => import('./MentorRequests'),
        },
      ]}
    />
  );
}
