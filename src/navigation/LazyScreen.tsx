import { HeaderBar, Later } from '@/components';
import { canGoBack, goBack } from './go';
import type { LoadScreen } from './routes';

interface Props {
  load: LoadScreen;
  /** The screen draws its own head, which has its place before. */
  ownHead?: boolean;
}

/** A screen whose code comes when it is first opened. */
export const LazyScreen = ({ load, ownHead }: Props) => (
  <Later page load={load} head={ownHead && <HeaderBar title="" onBack={canGoBack() ? goBack : undefined} />}>
    {({ default: Screen }) => <Screen />}
  </Later>
);
