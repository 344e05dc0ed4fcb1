import { useEffect, useRef, useState } from 'react';
import { show, toast } from '@/basics';
import type { Account } from './accounts';
import { drafts, noRoom } from './kept';

/** What the user is working on, kept on the device with each change until `forget` says that it is done. */
export function useKept<T>(account: Account, name: string, start: T) {
  const unread = { name, value: start, read: false };
  const [latest, setHeld] = useState(unread);
  const told = useRef(false);
  // What was written under another name is never shown, or kept, under this one.
  const held = latest.name === name ? latest : unread;
  useEffect(() => {
    let here = true;
    void drafts
      .read<T>(account, name)
      .catch(() => undefined)
      .then(
        (found) =>
          here &&
          setHeld((now) =>
            now.name === name && now.read ? now : { name, value: found ?? start, read: true },
          ),
      );
    return () => {
      here = false;
    };
  }, [name]);
  return {
    value: held.value,
    /** What the device holds has been read; before that nothing should be changed. */
    read: held.read,
    change(value: T) {
      setHeld({ name, value, read: true });
      drafts.write(account, name, value).catch(() => {
        if (!told.current) show(toast(noRoom, 'long'));
        told.current = true;
      });
    },
    forget: () => drafts.remove(account, name),
  };
}
