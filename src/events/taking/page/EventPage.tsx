import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { reload, useFront, useLoad } from '@/api';
import { filesIn, personName, plainText } from '@/basics';
import {
  Attachments,
  endingOf,
  HeaderButton,
  Html,
  Loaded,
  Menu,
  Screen,
  Section,
  Status,
  space,
  Text,
} from '@/components';
import { Bell, useParams } from '@/navigation';
import { useWhenPaid } from '@/payments';
import { useAccount } from '@/storage';
import { PayForEvent } from '../../paying/PayForEvent';
import { type EventDetails, type Standing, standingOf } from '../../records';
import { Line, shareEvent } from '../EventCard';
import { registrationShows, typeOptions } from '../requests';
import { EventPictures } from './EventPictures';
import { NextSteps } from './NextSteps';
import { menuOf, offerWords } from './offers';
import { getEvent, getParticipantId, instituteOf } from './requests';
import { Schedule } from './Schedule';
import { useOffers } from './useOffers';

/** One event, and the next step for whoever looks at it. */
export default function EventPage() {
  const params = useParams<'EventDetailsLearnersScreen'>();
  const { eventId, eventInstituteUrl, eventUrl, postedByName } = params;
  const account = useAccount();
  const instituteId = instituteOf(account, params.instituteId);
  const load = useLoad(getEvent(account, eventId, instituteId));
  const participant = useLoad(getParticipantId(account, eventId, instituteId));
  const refresh = () => {
    void load.refresh();
    void participant.refresh();
  };
  useWhenPaid(() => {
    refresh();
    void reload(...registrationShows);
  });

  // It may have been paid for on another device.
  useFront(() => void reload('getEventIndividualEventDetails'));

  const standing = load.value && standingOf(load.value.event);
  const { take, paying, endPaying } = useOffers({ eventId, instituteId, page: load.value, participant });
  const menu = load.value && standing ? menuOf(account.kind, standing, load.value.organises) : [];

  const navigation = useNavigation();
  const end = (
    <View style={styles.end}>
      {!!eventInstituteUrl && (
        <HeaderButton
          icon="share-alt"
          label="Share"
          onPress={() => shareEvent(eventUrl, eventInstituteUrl)}
        />
      )}
      {menu.length > 0 && (
        <Menu
          items={menu.map((offer) => ({
            label: offerWords[offer].label,
            icon: offerWords[offer].icon,
            onPress: () => take(offer),
          }))}
        />
      )}
      <Bell />
    </View>
  );
  useLayoutEffect(() => navigation.setOptions({ headerRight: () => end }), [navigation, end]);

  return (
    <Screen
      refreshing={load.refreshing}
      onRefresh={refresh}
      footer={
        standing &&
        load.value && (
          <NextSteps
            standing={standing}
            amount={load.value.event.amount}
            // Whatever names the participant waits until it is known who that is, and a payment until it is due.
            waits={(offer) =>
              offer !== 'register' &&
              ((participant.asking && !participant.value) || (offer === 'pay' && load.asking))
            }
            onTake={(offer) => (offer === 'pay' && load.failed ? refresh() : take(offer))}
          />
        )
      }
    >
      <Loaded load={load} count={2} height={220}>
        {({ event, slots }) => (
          <>
            <EventPictures event={event} />
            <Heading event={{ facultyName: postedByName, ...event }} standing={standingOf(event)} />
            <Html html={event.Description} />
            {slots.length > 0 && <Schedule slots={slots} />}
            <Files event={event} />
            {!!event.TANDC && (
              <Section title="Terms and Conditions">
                <Text>{event.TANDC}</Text>
              </Section>
            )}
          </>
        )}
      </Loaded>
      <PayForEvent of={paying} onClose={endPaying} />
    </Screen>
  );
}

function Heading({ event, standing }: { event: EventDetails; standing: Standing }) {
  const { registered, owes, paid, free } = standing;
  const type = typeOptions.find(({ value }) => value === event.TypeOfEvent)?.label ?? event.TypeOfEvent;
  const kind = [type, event.Categories].filter(Boolean).join(' · ');
  const poster = personName(event.facultyName);
  return (
    <View style={{ gap: space.small }}>
      <Text kind="title" role="heading">
        {plainText(event.Title ?? '')}
      </Text>
      {owes && <Status word="Payment Pending" tone="amber" />}
      {registered && (paid || free) && <Status word="Registered" tone="green" />}
      <Line icon="calendar-alt" text={event.startDateReadable} />
      <Line icon="map-marker-alt" text={plainText(event.Location ?? '')} />
      <Line icon="tag" text={plainText(kind)} />
      <Line icon="user" text={poster && `Created by ${poster}`} />
    </View>
  );
}

const shownEndings = ['jpeg', 'jpg', 'png', 'pdf', 'xlsx', 'xls'];

function Files({ event: { otherFiles, otherFilePath } }: { event: EventDetails }) {
  const files = filesIn(otherFilePath, otherFiles).filter(({ name }) =>
    shownEndings.includes(endingOf(name)),
  );
  if (files.length === 0) return null;
  return (
    <Section title="Attachments">
      <Attachments files={files} />
    </Section>
  );
}

const styles = StyleSheet.create({
  end: { flexDirection: 'row', alignItems: 'center' },
});
