/*
 * Draws an empty state whose picture is fitted whole into a fixed box above the caller's text.
 */
import { Image, type ImageSourcePropType } from 'react-native';
import { EmptyState } from '@/components';

export const EmptyPoll = ({ picture, text }: { picture: ImageSourcePropType; text: string }) => (
  <EmptyState
    picture={<Image source={picture} resizeMode="contain" style={{ width: 216, height: 180 }} />}
    text={text}
  />
);
