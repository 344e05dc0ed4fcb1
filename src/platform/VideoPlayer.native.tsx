import { useVideoPlayer, VideoView } from 'expo-video';
import { useEffect, useEffectEvent } from 'react';
import type { VideoPlayerProps } from './VideoPlayer';

export function VideoPlayer({ address, label, onError, style }: VideoPlayerProps) {
  const player = useVideoPlayer(address);
  const fail = useEffectEvent(() => onError?.());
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
