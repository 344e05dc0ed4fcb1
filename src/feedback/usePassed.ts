import { useEffect, useState } from 'react';

const longestWait = 2 ** 31 - 1;

/** Whether a moment has come by the device's clock; the screen changes when it does. */
export function usePassed(moment: number): boolean {
  const [now, setNow] = useState(Date.now);
  useEffect(() => {
    if (now >= moment) return;
    const timer = setTimeout(
      () => setNow(Date.now()),
      Math.min(Math.max(0, moment - Date.now()), longestWait),
    );
    return () => clearTimeout(timer);
  }, [moment, now]);
  return now >= moment;
}
