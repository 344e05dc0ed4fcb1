import { setFlags } from '@/app/flags';
import { go, type RouteName } from '@/app/navigation';

/** The planner, reached from a module's card, opens on its lectures. */
export function openModule(screenName: RouteName, params?: object) {
  setFlags({ screen: 'Lecture' });
  void go(screenName, params);
}
