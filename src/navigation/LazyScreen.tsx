import { Later } from '@/components';
import type { LoadScreen } from './routes';

/** A screen whose code comes when it is first opened. */
export const LazyScreen = ({ load }: { load: LoadScreen }) => (
  <Later page load={load}>
    {({ default: Screen }) => <Screen />}
  </Later>
);
