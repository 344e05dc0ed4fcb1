/*
 * Shows the learner's events as a strip of tiles that ends in a tile leading to the full list. A
 * press on an event opens its details with the event's id and the name of who posted it. The list
 * is part of the home data, and a skeleton holds its place until it arrives.
 */
import { StyleSheet, View } from 'react-native';
import { Card, Picture, Section, Skeleton, Strip, space, Text } from '@/components';
import defaultBanner from '@/images/defaultImageEvent.png';
import tickets from '@/images/viewImgEvent.png';
import { go } from '@/navigation';
import { DateLine } from './DateLine';
import { MoreTile } from './MoreTile';
import type { Event } from './requests';
import type { HomeData } from './useHomeData';

const openEventDescriptionScreen = (eventId: Event['uniqueId'], postedByName: string) =>
  void go('EventDetailsLearnersScreen', { eventId, postedByName });

/** Without events there is no such section. */
export function Events({ events: { value, failed } }: Pick<HomeData, 'events'>) {
  // A failure hides the section only if there is no list; an earlier one stays on show.
  if (failed && !value) return null;
  // While loading, `value?.length` is undefined and not 0, so this catches just a list that
  // arrived empty.
  if (value?.length === 0) return null;
  return (
    <Section title="Events">
      {value ? (
        <Strip
          items={value}
          render={(event) => <Tile {...event} />}
          end={<MoreTile of="Events" picture={tickets} onPress={() => void go('EventListLearner')} />}
        />
      ) : (
        <Skeleton height={204} />
      )}
    </Section>
  );
}

const Tile = ({ uniqueId, facultyName, bannerImage, eventTitle, startDateReadable }: Event) => (
  <Card onPress={() => openEventDescriptionScreen(uniqueId, facultyName)} style={styles.tile}>
    <Picture source={bannerImage} fallback={defaultBanner} width="100%" height={100} />
    <View style={styles.words}>
      <Text kind="strong" style={styles.title}>
        {eventTitle}
      </Text>
      <DateLine day={startDateReadable} />
    </View>
  </Card>
);

/**
 * Without padding the banner reaches the card's edges, and `overflow` trims it to the card's
 * shape. The title takes the spare height, which keeps the date at the bottom of the tile.
 */
const styles = StyleSheet.create({
  tile: { width: 200, padding: 0, gap: 0, overflow: 'hidden' },
  words: { flex: 1, padding: space.medium, gap: space.small },
  title: { flex: 1 },
});
