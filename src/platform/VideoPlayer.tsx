import { type StyleProp, View, type ViewStyle } from 'react-native';

export interface VideoPlayerProps {
  address: string;
  /** Read out in place of the picture. */
  label: string;
  /** In seconds. */
  from?: number;
  /** Told how far it had come. */
  onError?: (at: number) => void;
  style?: StyleProp<ViewStyle>;
}

/** A video of the portal with the device's own controls; it stops when it goes out of view for good. */
export const VideoPlayer = ({ address, label, from = 0, onError, style }: VideoPlayerProps) => (
  <View style={style} aria-label={label}>
    {typeof document !== 'undefined' && (
      // biome-ignore lint/a11y/useMediaCaption: the portal keeps no captions.
      <video
        controls
        playsInline
        preload="metadata"
        src={address}
        aria-label={label}
        onLoadedMetadata={({ currentTarget }) => {
          if (from > 0) currentTarget.currentTime = from;
        }}
        onError={({ currentTarget }) => onError?.(currentTarget.currentTime)}
        style={{ width: '100%', height: '100%', backgroundColor: '#000' }}
      />
    )}
  </View>
);
