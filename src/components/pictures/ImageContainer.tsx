import { useState } from 'react';
import {
  Image,
  type ImageProps,
  type ImageStyle,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { Spinner } from '../page/Spinner';
import { colors } from '../theme';
import { Icon } from './Icon';

export interface ImageContainerProps {
  source: ImageProps['source'] | string;
  style?: StyleProp<ImageStyle>;
  resizeMode?: ImageProps['resizeMode'];
  label?: string;
}

/** A picture with a spinner until it is there, and a plain mark in its place when it can't be had. */
export function ImageContainer({ source, style, resizeMode, label }: ImageContainerProps) {
  const [state, setState] = useState<'loading' | 'loaded' | 'failed'>('loading');
  const image = typeof source === 'string' ? { uri: source } : source;
  return (
    <View style={style as StyleProp<ViewStyle>}>
      <Image
        source={image}
        style={style}
        resizeMode={resizeMode}
        resizeMethod="resize"
        alt={label}
        aria-label={label}
        onLoad={() => setState('loaded')}
        onError={() => setState('failed')}
      />
      {state !== 'loaded' && (
        <View style={[StyleSheet.absoluteFill, styles.over]}>
          {state === 'loading' ? <Spinner /> : <Icon name="image" size={24} color={colors.quiet} />}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  over: { alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
});
