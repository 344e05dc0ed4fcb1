import { useRoute } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { show, toast } from '@/basics';
import { whenConnected } from './connectivity';
import { type Answer, openHome } from './openHome';

/** Opens the home in the place of this screen; offline it says so and goes on once the device is connected. */
export function useOpenHome(then: () => unknown = () => {}) {
  const { key } = useRoute();
  const screen = useRef({ open: true, stopWaiting: () => {} });
  useEffect(() => {
    const { current } = screen;
    current.open = true;
    return () => {
      current.open = false;
      current.stopWaiting();
    };
  }, []);

  return async function open(asked?: Promise<Answer>): Promise<void> {
    const { current } = screen;
    current.stopWaiting();
    const outcome = await openHome(key, asked);
    if (outcome === 'home') then();
    if (outcome !== 'offline' || !current.open) return;
    // What was asked a while ago may have an answer by now.
    if (asked) return open();
    show(toast('Please check your Internet connection!'));
    current.stopWaiting = whenConnected(open);
  };
}
