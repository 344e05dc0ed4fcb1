import { Tabs } from '@/components';
import { useParams } from '@/navigation';
import { AssignLearners } from './AssignLearners';
import { EnrolledLearners } from './EnrolledLearners';

/** Who takes a course: those who came by themselves, and those to whom it was assigned. */
export default function LearnersTopNavigator() {
  const course = useParams<'LearnersTopNavigatorScreen'>();
  return (
    <Tabs
      tabs={[
        {
          name: 'EnrolledLearners',
          label: 'Self Enrolled',
          render: () => <EnrolledLearners {...course} />,
        },
        { name: 'AssignLearners', label: 'Assigned', render: () => <AssignLearners {...course} /> },
      ]}
    />
  );
}
