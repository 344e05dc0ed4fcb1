import { useRoute } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { show, toast } from '@/components/notices';
import { whenConnected } from './connectivity';
import { openHome } from './openHome';

/** Opens the home in the place of this screen; offline it says so and goes on once the device is connected. */
export function useOpenHome(then: () => unknown = () => {}) {
  const { key } = useRoute();
  const stopWaiting = useRef(() => {});
  useEffect(() => () => stopWaiting.current(), []);

  return async function open(): Promise<void> {
    stopWaiting.current();
    if (await openHome(key)) return void then();
    show(toast('Please check your Internet connection!'));
    stopWaiting.current = whenConnected(open);
  };
}
