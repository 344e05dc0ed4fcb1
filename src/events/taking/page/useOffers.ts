/*
 * Takes the user from an event's page to the screen behind an offer. Registering and marking
 * attendance need just the event, while the other offers also need the participant id. Payment
 * opens no screen: it sets a state that the caller shows and later ends.
 */
import { useState } from 'react';
import type { Load } from '@/api';
import { plainText, show, toast } from '@/basics';
import { go } from '@/navigation';
import { type Id, useAccount } from '@/storage';
import { type EventDetails, type EventScheduleSlot, type Participation, standingOf } from '../../records';
import { members } from '../members';
import type { Offer } from './offers';

interface Opened {
  eventId: Id;
  instituteId: Id;
  /**
   * Undefined until the event has loaded; till then taking an offer does nothing.
   */
  page?: { event: EventDetails; slots: EventScheduleSlot[] };
  participant: Pick<Load<Id>, 'value' | 'refresh'>;
}

/** Leads from an event's page to whatever it offers; `paying` is what the fee is about to be paid for. */
export function useOffers({ eventId, instituteId, page, participant }: Opened) {
  const member = members[useAccount().kind];
  const [paying, setPaying] = useState<Participation>();

  const open = (offer: Offer, participation: Participation) => {
    if (offer === 'pay') return setPaying(participation);
    // Receipt and transactions share the payments screen. Where the kind of account has no screen
    // for an offer, nothing happens.
    const screen = offer === 'ticket' || offer === 'certificate' ? member[offer] : member.payments;
    if (screen) void go(screen, participation);
  };

  // Registering and attendance are handled before the participant id is looked at, because someone
  // who still has to register has none.
  const take = (offer: Offer) => {
    if (!page) return;
    const { event, slots } = page;
    const { free, paid, certificate } = standingOf(event);
    const about = { instituteId, eventTitle: plainText(event.Title ?? ''), amount: event.amount ?? 0 };
    if (offer === 'register') {
      if (member.register) void go(member.register, { eventId, ...about });
    } else if (offer === 'attendance') {
      void go('MarkAttendance', { eventId, instituteId, eventTitile: about.eventTitle, slots });
    } else if (participant.value) {
      // A free event counts as paid for the screens that follow. With a certificate at hand,
      // 'ticket' passes showCertificate as true and 'receipt' passes it as false.
      open(offer, {
        ...about,
        uniqueid: eventId,
        participantId: participant.value,
        paymentStatus: event.payment_status ?? '',
        isPaid: paid || free,
        // Its page is titled by what it was opened for.
        showCertificate: certificate && offer !== 'receipt',
      });
    } else {
      // An empty id and one that hasn't loaded both end here. The refresh fetches it again, but
      // the offer isn't resumed: the user has to press once more.
      show(toast('Your registration could not be read yet. Please try again.', 'long'));
      void participant.refresh();
    }
  };

  return { take, paying, endPaying: () => setPaying(undefined) };
}
