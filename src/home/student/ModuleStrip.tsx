import { Section, Strip } from '@/components';
import { go } from '@/navigation';
import { ModuleTile, TilePlace } from '../ModuleTile';
import { events, labelOf, modulesData } from './moduleTiles';
import type { HomeData } from './useHomeData';

export function ModuleStrip({ placement }: Pick<HomeData, 'placement'>) {
  const known = placement.value !== undefined;
  const waiting = !known && !placement.failed;
  return (
    <Section title="Modules">
      <Strip
        items={modulesData(waiting || known)}
        render={(module) =>
          waiting && module === events ? (
            <TilePlace />
          ) : (
            <ModuleTile {...module} label={labelOf(module)} onPress={() => void go(module.screenName)} />
          )
        }
      />
    </Section>
  );
}
