import { Section, Strip } from '@/components';
import { ModuleTile } from '../ModuleTile';
import { openModule } from '../openModule';
import { moduleCards } from './moduleCards';

/** A shortcut to each feature for staff. */
export const FacultModuleList = () => (
  <Section title="Modules">
    <Strip
      items={moduleCards}
      render={({ screenName, ...card }) => <ModuleTile {...card} onPress={() => openModule(screenName)} />}
    />
  </Section>
);
