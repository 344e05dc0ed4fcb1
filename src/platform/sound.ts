export interface SoundState {
  playing: boolean;
  /** In seconds; the length is 0 until it is known. */
  position: number;
  length: number;
  failed?: boolean;
}

export interface Sound {
  play(): void;
  pause(): void;
  seek(seconds: number): void;
  /** Ends it for good. */
  release(): void;
}

/** For tests, which hear nothing: what was opened, and a way to let it play on. */
export const standInSound = {
  address: '',
  tell: (_state: SoundState) => {},
};

function silentSound(address: string, tell: (state: SoundState) => void): Sound {
  const at = { playing: false, position: 0, length: 60 };
  const change = (more: Partial<SoundState>) => tell(Object.assign(at, more));
  Object.assign(standInSound, { address, tell });
  return {
    play: () => change({ playing: true }),
    pause: () => change({ playing: false }),
    seek: (position) => change({ position }),
    release: () => Object.assign(standInSound, { address: '', tell: () => {} }),
  };
}

/** Opens a sound of the portal; nothing is fetched before it plays. */
export function openSound(address: string, tell: (state: SoundState) => void): Sound {
  if (typeof document === 'undefined') return silentSound(address, tell);
  const element = new Audio();
  element.preload = 'none';
  element.src = address;
  const report = () =>
    tell({
      playing: !element.paused && !element.ended && !element.error,
      position: element.currentTime,
      length: Number.isFinite(element.duration) ? element.duration : 0,
      failed: element.error !== null,
    });
  const events = ['play', 'pause', 'ended', 'timeupdate', 'durationchange', 'error'];
  for (const event of events) element.addEventListener(event, report);
  return {
    // What can't play reports an error by itself.
    play: () => void element.play().catch(() => {}),
    pause: () => element.pause(),
    seek(seconds) {
      element.currentTime = seconds;
    },
    release() {
      for (const event of events) element.removeEventListener(event, report);
      element.pause();
      element.removeAttribute('src');
      element.load();
    },
  };
}
