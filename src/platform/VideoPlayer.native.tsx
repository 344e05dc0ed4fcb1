/*
 * Plays a video with the native player, starting at `from` seconds, and reports the position
 * reached when the player's status turns to an error.
 */
import { useVideoPlayer, VideoView } from 'expo-video';
import { useEffect, useEffectEvent } from 'react';
import type { VideoPlayerProps } from './VideoPlayer';

export function VideoPlayer({ address, label, from = 0, onError, style }: VideoPlayerProps) {
  const player = useVideoPlayer(address, (opened) => {
    if (from > 0) opened.currentTime = from;
  });
  // Calls the `onError` of the latest render without subscribing again at each one.
  const fail = useEffectEvent(() => onError?.(player.currentTime));
  useEffect(() => {
    const events = player.addListener('statusChange', ({ status }) => {
      if (status === 'error') fail();
    });
    return () => events.remove();
  }, [player]);
  return (
    <VideoView
      player={player}
      aria-label={label}
      contentFit="contain"
      fullscreenOptions={{ enable: true }}
      style={[{ backgroundColor: '#000' }, style]}
    />
  );
}
