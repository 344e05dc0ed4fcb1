import { useEffect, useRef, useState } from 'react';
import { openSound, type Sound, type SoundState } from '@/platform/sound';
import type { CourseItem } from './items';

interface Playing extends SoundState {
  item: CourseItem;
}

/** The one sound of a player: a new one takes the place of the one before. */
export function useSound() {
  const [now, setNow] = useState<Playing>();
  const sound = useRef<Sound>(undefined);
  const stop = () => {
    sound.current?.release();
    sound.current = undefined;
    setNow(undefined);
  };
  useEffect(() => stop, []);

  return {
    now,
    stop,
    play(item: CourseItem) {
      const isSame = now?.item.key === item.key;
      if (!isSame || now?.failed) {
        const position = isSame ? (now?.position ?? 0) : 0;
        stop();
        setNow({ item, playing: false, position, length: 0 });
        sound.current = openSound(item.address, (state) => setNow({ item, ...state }));
        // One that broke off goes on from there.
        if (position > 0) sound.current.seek(position);
      }
      sound.current?.play();
    },
    pause: () => sound.current?.pause(),
    seek: (seconds: number) => sound.current?.seek(Math.min(Math.max(0, seconds), now?.length ?? 0)),
  };
}

export type PlayerSound = ReturnType<typeof useSound>;
