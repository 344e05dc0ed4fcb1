/*
 * Shows posted events as tiles, two to a grid row, loaded page by page. The account drives
 * everything that varies: it goes into the request, and its kind decides whether the footer
 * buttons appear, which details screen a tile opens and how the empty list is worded.
 */
import { StyleSheet, View } from 'react-native';
import { usePagedList } from '@/api';
import { personName } from '@/basics';
import { Button, Card, EmptyState, Grid, List, Picture, Screen, space, Text } from '@/components';
import defaultBanner from '@/images/defaultImageEvent.png';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import { type EventRow, getPostedEvents } from './requests';

/**
 * Keeps even positions as the start of a pair and drops odd ones, which the row before has already
 * taken. Rows a, b, c give [a, b] at 0, nothing at 1 and [c, undefined] at 2, which the filter
 * cuts to [c]. A list with no rows gives no pairs.
 */
const pairs = (rows: EventRow[]) =>
  rows.flatMap((row, at) => (at % 2 ? [] : [[row, rows[at + 1]].filter((one) => one !== undefined)]));

/** All events of the institute, whoever may take part; staff organise theirs from here. */
export default function AllEvents() {
  const account = useAccount();
  const events = usePagedList(getPostedEvents(account));
  const organises = account.kind === 'faculty';
  // The poster's name travels along because the summary screen reads it from its params, not from
  // the event it loads.
  const open = ({ eventId, postedByName }: EventRow) =>
    void go(organises ? 'EventDetailsScreen' : 'EventDetailsLearnersScreen', { eventId, postedByName });

  return (
    <Screen
      ownScroll
      footer={
        organises && (
          <>
            <Button full icon="plus" label="Post event" onPress={() => void go('EventsPostFormScreen')} />
            <Button
              full
              kind="tint"
              icon="edit"
              label="Manage events"
              onPress={() => void go('EventsManageScreen')}
            />
          </>
        )
      }
    >
      <List
        {...events}
        rows={pairs(events.rows)}
        keyOf={([first]) => String(first?.eventId)}
        renderRow={(pair) => (
          <Grid>
            {pair.map((event) => (
              <Tile key={event.eventId} {...event} onPress={() => open(event)} />
            ))}
          </Grid>
        )}
        empty={
          <EmptyState
            icon="calendar-times"
            text={
              organises
                ? "Events have not been created yet, click on '+' to Post a new event."
                : 'Events have not been created yet.'
            }
          />
        }
      />
    </Screen>
  );
}

/**
 * The banner file is used only when BannerImage is filled too; otherwise the default picture
 * stands in.
 */
const Tile = ({
  Title,
  StartDate,
  BannerImage,
  BannerImageFile,
  postedByName,
  onPress,
}: EventRow & { onPress: () => void }) => (
  <Card onPress={onPress} style={styles.tile}>
    <Picture
      source={BannerImage ? BannerImageFile : undefined}
      fallback={defaultBanner}
      width="100%"
      height={112}
    />
    <View style={styles.words}>
      <Text kind="note" tone="quiet">
        {StartDate}
      </Text>
      <Text kind="strong" numberOfLines={3}>
        {Title}
      </Text>
      {!!postedByName && (
        <Text kind="note" tone="quiet">
          {personName(postedByName)}
        </Text>
      )}
    </View>
  </Card>
);

/**
 * The card has no padding, so the picture reaches its edges and is clipped to them; the words
 * bring their own.
 */
const styles = StyleSheet.create({
  tile: { flex: 1, padding: 0, gap: 0, overflow: 'hidden' },
  words: { padding: space.medium, gap: space.tiny },
});
