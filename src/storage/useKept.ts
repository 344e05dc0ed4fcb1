import { useEffect, useState } from 'react';
import type { Account } from './accounts';
import { drafts } from './kept';

/** What the user is working on, kept on the device with each change until `forget` says that it is done. */
export function useKept<T>(account: Account, name: string, start: T) {
  const unread = { name, value: start, read: false };
  const [latest, setHeld] = useState(unread);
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
      drafts.write(account, name, value).catch(() => {});
    },
    forget: () => drafts.remove(account, name),
  };
}
