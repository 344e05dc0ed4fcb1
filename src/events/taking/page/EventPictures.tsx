/*
 * Shows the pictures of an event at a fixed height: the banner first, then the other images with
 * their captions. The event's records are turned into a flat list of addresses and descriptions,
 * and each entry becomes a pressable page. Pressing a page puts its picture into the state that
 * the preview reads, and closing the preview empties that state again. Without pictures a default
 * image stands in, and nothing can be pressed.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { fileAddress, plainText } from '@/basics';
import { Carousel, colors, corners, FilePreview, Picture, type ShownFile, space, Text } from '@/components';
import defaultBanner from '@/images/defaultImageEvent.png';
import type { EventDetails } from '../../records';

interface EventPicture {
  url: string;
  description: string;
}

/** The banner, then the others with their captions. */
function picturesOf(event: EventDetails): EventPicture[] {
  const { BannerFilePath, BannerImageName, otherFilePath, imageCaption } = event;
  // A missing banner gives an empty list instead of an entry without a file. The empty description
  // later means no caption, and a general label for screen readers.
  const banner = BannerImageName
    ? [{ url: fileAddress(BannerFilePath, BannerImageName), description: '' }]
    : [];
  // Object.values reads a list and a keyed record alike. Entries that are null or have no
  // AttachmentName are dropped here, so the destructuring below can't meet a null.
  const others = Object.values(imageCaption ?? {}).filter((picture) => picture?.AttachmentName);
  return [
    ...banner,
    ...others.map(({ AttachmentName, CaptionText }) => ({
      url: fileAddress(otherFilePath, AttachmentName),
      description: plainText(CaptionText ?? ''),
    })),
  ];
}

export function EventPictures({ event }: { event: EventDetails }) {
  // Undefined while no picture is open.
  const [shown, setShown] = useState<ShownFile>();
  const pictures = picturesOf(event);
  if (pictures.length === 0) return <Picture fallback={defaultBanner} {...place} />;
  const pages = pictures.map((picture) => (
    <Pressable
      key={picture.url}
      role="button"
      aria-label={picture.description || 'Picture of the event'}
      onPress={() => setShown({ name: picture.description, uri: picture.url })}
    >
      <Picture source={picture.url} fallback={defaultBanner} {...place} />
      {!!picture.description && (
        <View style={styles.caption}>
          <Text kind="note" numberOfLines={2}>
            {picture.description}
          </Text>
        </View>
      )}
    </Pressable>
  ));
  // A single picture goes in as it is; the carousel starts at two.
  return (
    <View>
      {pages.length > 1 ? <Carousel>{pages}</Carousel> : pages}
      <FilePreview file={shown} onClose={() => setShown(undefined)} />
    </View>
  );
}

/**
 * Shared by the default image and the pages, so the space taken is the same with and without
 * pictures.
 */
const place = { width: '100%', height: 200, radius: corners.card } as const;

const styles = StyleSheet.create({
  caption: {
    position: 'absolute',
    left: space.medium,
    bottom: space.medium,
    maxWidth: '90%',
    paddingHorizontal: space.small + 2,
    paddingVertical: 3,
    borderRadius: corners.status,
    backgroundColor: colors.card,
  },
});
