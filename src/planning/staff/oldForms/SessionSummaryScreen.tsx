import { EmptyState, Screen } from '@/components';

export default function SessionSummaryScreen() {
  return (
    <Screen>
      <EmptyState text="SessionSummaryScreen" />
    </Screen>
  );
}
