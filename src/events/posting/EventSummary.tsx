/*
 * Loads one event by the id in the route params and lays it out from top to bottom. The loaded
 * event feeds the page in two ways: plain fields are read from it directly, while readEvent turns
 * it into the form's shape for the banner, coordinators, slots and pictures. Parts without content
 * are mostly left out, heading included, so a sparse event gives a short page.
 */
import { useState } from 'react';
import { Pressable } from 'react-native';
import { useLoad } from '@/api';
import { dateText, formatDate, personName } from '@/basics';
import {
  Amount,
  Card,
  FilePreview,
  Html,
  Loaded,
  Picture,
  Row,
  Screen,
  Section,
  type ShownFile,
  Strip,
  Text,
} from '@/components';
import defaultBanner from '@/images/defaultImageEvent.png';
import { useParams } from '@/navigation';
import { type EventForm, isFree, readEvent } from './form/eventForm';
import { getPostedEvent } from './requests';

/** All that was told of an event when it was posted. */
export default function EventSummary() {
  // The poster's name is known only from the params; a caller that leaves it out gets a page
  // without the "Posted by" row.
  const { eventId, postedByName } = useParams<'EventDetailsScreen'>();
  const load = useLoad(getPostedEvent(eventId));
  return (
    <Screen refreshing={load.refreshing} onRefresh={() => void load.refresh()}>
      <Loaded load={load} count={3} height={200}>
        {(event) => {
          // These are lists, the banner too: its first entry is shown, and an empty list gives an
          // undefined source, so that the default banner appears.
          const { banner, coordinators, slots, pictures } = readEvent(event);
          return (
            <>
              <Picture
                source={banner[0]?.uri}
                fallback={defaultBanner}
                resizeMode="contain"
                width="100%"
                height={200}
              />
              <Text kind="title" role="heading">
                {event.Title}
              </Text>
              <Card>
                {!!postedByName && <Row label="Posted by" value={personName(postedByName)} />}
                <Row label="Date" value={dateText(event.StartDate)} />
                {!!event.Location && <Row label="Place" value={event.Location} />}
                <Row label="Fee" value={isFree(event.Payment) ? 'Free' : <Amount value={event.Payment} />} />
                {!!event.TypeOfEvent && <Row label="Type" value={event.TypeOfEvent} />}
                {!!event.Categories && <Row label="Category" value={event.Categories} />}
              </Card>
              <Coordinators people={coordinators} />
              {slots.length > 0 && <Schedule slots={slots} />}
              {pictures.length > 0 && <MorePictures pictures={pictures} />}
              <Html html={event.Description} />
              {!!event.TANDC && (
                <Section title="T & C">
                  <Text>{event.TANDC}</Text>
                </Section>
              )}
            </>
          );
        }}
      </Loaded>
    </Screen>
  );
}

/** Whatever their names end with: they are all pictures. */
function MorePictures({ pictures }: Pick<EventForm, 'pictures'>) {
  // Holds the tapped picture and decides by itself whether the preview has something to show;
  // closing sets it back to undefined.
  const [shown, setShown] = useState<ShownFile>();
  return (
    <>
      <Strip
        items={pictures}
        width={150}
        render={({ uri }) => (
          <Pressable
            role="button"
            aria-label="Picture of the event"
            onPress={() => setShown({ name: '', uri })}
          >
            <Picture source={uri} resizeMode="contain" width={150} height={150} />
          </Pressable>
        )}
      />
      <FilePreview file={shown} onClose={() => setShown(undefined)} />
    </>
  );
}

function Coordinators({ people }: { people: EventForm['coordinators'] }) {
  // One filled field is enough to keep a person. An entry with four empty strings is dropped,
  // while one with just a number stays and gets a card with a "Mobile" row.
  const known = people.filter((person) => Object.values(person).some(Boolean));
  // Checked after the filter, since a list of nothing but blank entries would otherwise leave a
  // heading with no cards below it.
  if (known.length === 0) return null;
  return (
    <Section title="Event Coordinator">
      {known.map(({ name, committee, number, email }, at) => (
        <Card key={at}>
          <Text kind="strong">{committee ? `${name} (${committee})` : name}</Text>
          {!!number && <Row label="Mobile" value={number} />}
          {!!email && <Row label="E-mail" value={email} />}
        </Card>
      ))}
    </Section>
  );
}

/**
 * Counts from one, so the slot at index 0 is headed "1)". The time line needs both ends: a slot
 * with a start but no end shows its date alone. The caller renders this only when there are slots,
 * so the heading has at least one card.
 */
const Schedule = ({ slots }: { slots: EventForm['slots'] }) => (
  <Section title="Schedule">
    {slots.map(({ date, startTime, endTime, scheduleDescription }, at) => (
      <Card key={at}>
        <Text kind="strong">{`${at + 1}) ${formatDate(date, 'dddd Do MMM, YYYY')}`}</Text>
        {!!startTime && !!endTime && (
          <Text>{`${formatDate(startTime, 'hh:mm A')} to ${formatDate(endTime, 'hh:mm A')}`}</Text>
        )}
        {!!scheduleDescription && <Text>{scheduleDescription}</Text>}
      </Card>
    ))}
  </Section>
);
