import { createAudioPlayer, setAudioModeAsync } from 'expo-audio';
import type { Sound, SoundState } from './sound';

/** Plays also while the phone is set to silent, and stops other music. */
const asMedia = () =>
  setAudioModeAsync({ playsInSilentMode: true, interruptionMode: 'doNotMix' }).catch(() => {});

export function openSound(address: string, tell: (state: SoundState) => void): Sound {
  void asMedia();
  const player = createAudioPlayer({ uri: address }, { updateInterval: 500 });
  const events = player.addListener('playbackStatusUpdate', ({ playing, currentTime, duration, ...status }) =>
    tell({
      playing: playing && !status.error,
      position: currentTime,
      length: duration || 0,
      failed: !!status.error,
    }),
  );
  return {
    play() {
      // A sound that has ended starts again.
      if (player.duration > 0 && player.currentTime >= player.duration) void player.seekTo(0);
      player.play();
    },
    pause: () => player.pause(),
    seek: (seconds) => void player.seekTo(seconds),
    release() {
      events.remove();
      player.remove();
    },
  };
}
