import { Tabs } from '@/components';
import { AssignmentList } from './AssignmentList';

export default function AssignmentTabView() {
  return (
    <Tabs
      tabs={(['Pending', 'Completed'] as const).map((type) => ({
        name: type,
        label: type,
        render: () => <AssignmentList type={type} />,
      }))}
    />
  );
}
