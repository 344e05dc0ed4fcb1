import { isValidElement, type ReactElement, useState } from 'react';
import { type ColorValue, type DimensionValue, Image, type ImageProps, View } from 'react-native';
import { settings } from '@/basics';
import { colors } from '../theme';
import { Icon } from './Icon';

export interface PictureProps {
  source?: string | null;
  /** A picture of the application, or something drawn, for when there is none. */
  fallback?: ImageProps['source'] | string | ReactElement;
  /** Width and height alike. */
  size?: number;
  width?: DimensionValue;
  height?: DimensionValue;
  radius?: number;
  /** Behind what stands in for the picture. */
  ground?: ColorValue;
  resizeMode?: ImageProps['resizeMode'];
  label?: string;
}

/** The portal answers with its bare folder address, or an empty list, for "no picture". */
export const hasPicture = (source: unknown): source is string =>
  !!source &&
  typeof source === 'string' &&
  !source.endsWith('/') &&
  !settings.pictureFolders.includes(source);

/** A picture from the server, which keeps its place while it loads. */
export function Picture({
  source,
  fallback,
  size,
  width = size,
  height = size,
  radius = 0,
  ground = colors.blueTint,
  resizeMode = 'cover',
  label,
}: PictureProps) {
  const [failed, setFailed] = useState<string>();
  const box = { width, height, borderRadius: radius };
  const image = (from: ImageProps['source']) => (
    <Image
      source={from}
      style={{ width: '100%', height: '100%' }}
      resizeMode={resizeMode}
      // Android would keep a photo in memory at its full size.
      resizeMethod="resize"
      alt={label}
      aria-label={label}
      onError={() => hasPicture(source) && setFailed(source)}
    />
  );
  let content = fallback;
  if (hasPicture(source) && failed !== source) content = image({ uri: source });
  else if (!fallback) content = <Icon name="image" color={colors.quiet} />;
  else if (!isValidElement(fallback)) {
    content = image(typeof fallback === 'string' ? { uri: fallback } : (fallback as ImageProps['source']));
  }
  return (
    <View
      style={[
        box,
        {
          backgroundColor: ground,
          alignItems: 'center',
          justifyContent: 'center',
          overflow: 'hidden',
        },
      ]}
    >
      {content as ReactElement}
    </View>
  );
}
