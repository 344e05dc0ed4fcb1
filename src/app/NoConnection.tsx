import { InFront, NoConnectionView } from '@/components';

export const NoConnection = () => (
  <InFront>
    <NoConnectionView />
  </InFront>
);
