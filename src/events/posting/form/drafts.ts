import { isSameData } from '@/basics';
import { type Account, drafts, type Id } from '@/storage';
import type { EventForm } from './eventForm';

/** The form of an event that is changed, as the device keeps it. */
export const draftOf = (eventId: Id) => ({
  name: `event ${eventId}`,
  // A day that has arrived meanwhile would be added a second time.
  keep: ({ banner, pictures, slots, ...typed }: Partial<EventForm>) => typed,
});

/** For an event that was posted though its answer got lost: what was typed since goes on in the form that changes it. */
export function keepChanges(account: Account, eventId: Id, typed: Partial<EventForm>, sent: EventForm) {
  const { name, keep } = draftOf(eventId);
  const news = Object.entries(keep(typed)).filter(
    ([field, value]) => !isSameData(value, sent[field as keyof EventForm]),
  );
  return drafts.write(account, name, { typed: Object.fromEntries(news), stood: keep(sent) });
}
