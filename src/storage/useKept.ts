import { useEffect, useState } from 'react';
import type { Account } from './accounts';
import { kept } from './kept';

/** What the user is working on, kept on the device with each change until `forget` says that it is done. */
export function useKept<T>(account: Account, name: string, start: T) {
  const [held, setHeld] = useState<{ value: T; read: boolean }>({ value: start, read: false });
  useEffect(() => {
    let here = true;
    void kept
      .read<T>(account, name)
      .catch(() => undefined)
      .then((found) => here && setHeld((now) => (now.read ? now : { value: found ?? start, read: true })));
    return () => {
      here = false;
    };
  }, [name]);
  return {
    value: held.value,
    /** What the device holds has been read; before that nothing should be changed. */
    read: held.read,
    change(value: T) {
      setHeld({ value, read: true });
      kept.write(account, name, value).catch(() => {});
    },
    forget: () => kept.remove(account, name),
  };
}
