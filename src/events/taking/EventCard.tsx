import { StyleSheet, View } from 'react-native';
import { appConfig, personName, plainText, shareLink } from '@/basics';
import {
  Card,
  colors,
  corners,
  HeaderButton,
  Icon,
  type IconName,
  Picture,
  Status,
  space,
  Text,
  touchSize,
} from '@/components';
import defaultBanner from '@/images/defaultImageEvent.png';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import { type EventItem, feeOf, isPaid, isPublic } from '../records';
import { daysUntil } from './days';
import { members } from './members';
import type { EventList } from './requests';

export const shareEvent = (eventUrl = '', eventInstituteUlr = '') =>
  shareLink(`${appConfig.URL}public/event/#/eventList/${eventInstituteUlr}/${eventUrl}`);

interface Props {
  event: EventItem;
  /** The list in which it stands. */
  list: EventList;
  width?: number;
}

/** An event among others; a press opens its page. */
export function EventCard({ event, list, width }: Props) {
  const { details } = members[useAccount().kind];
  const { uniqueId, eventTitle, facultyId, eventInstituteUlr, eventUrl, eventIid } = event;
  const title = plainText(eventTitle ?? '');
  const onWebsite = isPublic(event);
  const days = daysUntil(event.startDate);
  const place = plainText(event.eventLocation || event.location || '');
  const poster = personName(event.facultyName || event.addedByName);
  const { fee: known = 1 } = feeOf(event.amount);
  const fee = known > 0 ? event.amount : undefined;

  const open = () =>
    void go(details, {
      eventId: uniqueId,
      facultyId,
      eventInstituteUrl: (onWebsite && eventInstituteUlr) || '',
      eventUrl: (onWebsite && eventUrl) || '',
      instituteId: eventIid,
    });

  return (
    <View style={{ width }}>
      <Card onPress={open} style={styles.card}>
        <View>
          <Picture source={event.bannerImage} fallback={defaultBanner} width="100%" height={160} />
          {days !== undefined && <DayBadge days={days} />}
        </View>
        <View style={styles.words}>
          <Text kind="heading" numberOfLines={1}>
            {title}
          </Text>
          {!!poster && (
            <Text tone="quiet" numberOfLines={1}>
              {`Created by ${poster}`}
            </Text>
          )}
          <Line
            icon="calendar-alt"
            text={days === 0 ? 'Today' : event.eventDate || event.startDateReadable}
          />
          <Line icon="map-marker-alt" text={place} />
          <View style={styles.fee}>
            <Line icon="rupee-sign" label="₹" text={fee === undefined ? 'Free' : String(fee)} strong />
            {list === 'registered' && fee !== undefined && (
              <Status
                word={isPaid(event.paymentStatus) ? 'Paid' : 'Payment Pending'}
                tone={isPaid(event.paymentStatus) ? 'green' : 'amber'}
              />
            )}
          </View>
        </View>
      </Card>
      {/* Beside the card's own press, so that each does only its own. */}
      {onWebsite && (
        <View style={styles.share}>
          <HeaderButton
            icon="share-alt"
            label={`Share ${title}`}
            onPress={() => shareEvent(eventUrl, eventInstituteUlr)}
          />
        </View>
      )}
    </View>
  );
}

/** "3 days to go", "1 day ago" */
function DayBadge({ days }: { days: number }) {
  const count = Math.abs(days);
  return (
    <View style={styles.badge}>
      <Text kind="note">
        <Text kind="strong" tone="blue">
          {count}
        </Text>
        {` day${count > 1 ? 's' : ''} ${days >= 0 ? 'to go' : 'ago'}`}
      </Text>
    </View>
  );
}

interface LineProps {
  icon: IconName;
  /** Where the icon is part of what is said. */
  label?: string;
  text?: string;
  strong?: boolean;
}

export const Line = ({ icon, label, text, strong }: LineProps) =>
  text ? (
    <View style={styles.line}>
      <View style={styles.icon}>
        <Icon name={icon} size={14} color={colors.quiet} label={label} />
      </View>
      <Text kind={strong ? 'strong' : 'text'} style={{ flexShrink: 1 }}>
        {text}
      </Text>
    </View>
  ) : null;

const styles = StyleSheet.create({
  card: { padding: 0, gap: 0, overflow: 'hidden' },
  badge: {
    position: 'absolute',
    left: space.medium,
    bottom: space.medium,
    paddingHorizontal: space.small + 2,
    paddingVertical: 3,
    borderRadius: corners.status,
    backgroundColor: colors.card,
  },
  words: { padding: space.page, gap: space.small },
  line: { flexDirection: 'row', alignItems: 'flex-start', gap: space.small },
  icon: { width: 16, height: 21, alignItems: 'center', justifyContent: 'center' },
  fee: {
    minHeight: 32,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: space.medium,
    paddingRight: touchSize,
  },
  share: { position: 'absolute', right: space.small, bottom: space.small },
});
