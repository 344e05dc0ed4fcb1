import { useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import {
  colors,
  corners,
  type FieldProps,
  Icon,
  Labelled,
  Picture,
  pressedState,
  SideScroller,
  Spinner,
  space,
  Text,
} from '@/components';
import { type NewPicture, pickPicture, pictureOf } from '../newPicture';
import { courseThumbnails } from './courseThumbnails';

/** One that the portal holds already has only its address. */
export type CoursePicture = Partial<NewPicture> & Pick<NewPicture, 'preview'>;

/** What the cards of courses draw. */
const photos = ['image/jpeg', 'image/png'];

interface Props extends Omit<FieldProps, 'disabled'> {
  value?: CoursePicture;
  onChange: (value: CoursePicture) => void;
}

/** The picture of a course: one of those that come with the application, or one of this device. */
export function ThumbnailField({ value, onChange, ...around }: Props) {
  const [opening, setOpening] = useState(false);
  const choose = async () => {
    setOpening(true);
    const picture = await pickPicture(photos);
    setOpening(false);
    if (picture) onChange(picture);
  };
  return (
    <Labelled {...around}>
      <Picture
        source={value?.preview}
        width="100%"
        height={180}
        radius={corners.control}
        label="Course picture"
      />
      <SideScroller contentContainerStyle={styles.row}>
        <Pressable
          role="button"
          disabled={opening}
          onPress={() => void choose()}
          style={[styles.small, styles.own]}
        >
          {opening ? <Spinner /> : <Icon name="camera" size={18} color={colors.blue} />}
          <Text kind="note" tone="blue">
            My picture
          </Text>
        </Pressable>
        {courseThumbnails.map(({ name, data }) => {
          const chosen = data === value?.preview;
          return (
            <Pressable
              key={name}
              role="button"
              aria-label={name}
              {...pressedState(chosen)}
              onPress={() => onChange(pictureOf(data))}
              style={[styles.small, chosen && styles.chosen]}
            >
              <Picture source={data} width="100%" height="100%" radius={corners.status} />
            </Pressable>
          );
        })}
      </SideScroller>
    </Labelled>
  );
}

const styles = StyleSheet.create({
  row: { gap: space.small, paddingVertical: space.tiny },
  small: { width: 104, height: 64, padding: 3, borderRadius: corners.control },
  own: { alignItems: 'center', justifyContent: 'center', gap: 2, backgroundColor: colors.blueTint },
  chosen: { backgroundColor: colors.blue },
});
