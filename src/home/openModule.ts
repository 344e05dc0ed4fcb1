import { go, type RouteName, setFlags } from '@/navigation';

/** The planner, reached from a module's card, opens on its lectures. */
export function openModule(screenName: RouteName, params?: object) {
  setFlags({ screen: 'Lecture' });
  void go(screenName, params);
}
