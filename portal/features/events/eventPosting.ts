/*
 * Answers the staff's requests to list, show, post, change and delete events and the parts of an
 * event. Every handler works on the one list that allEvents gives for the world, changing its
 * objects in place. Requests about an existing event pass through ofEvent, which finds it, and
 * changes also pass through ofOwnEvent, which compares the poster with the account. Posting and
 * updating share write, which turns the payload into fields, coordinators, slots and stored
 * pictures.
 */
import { type Asked, failed, type Handler, type Handlers, ok, only, own, refused } from '#portal/handlers';
import { type Faculty, fullName } from '#portal/institute/people';
import { byId, sameId } from '#portal/lists';
import { day } from '#portal/text';
import type { World } from '#portal/world';
import {
  allEvents,
  eventCategories,
  eventFile,
  type InstituteEvent,
  keepEventFile,
  newEvent,
  newEventId,
  newSlot,
  type Slot,
} from './eventData';

/**
 * Midday in India keeps the calendar day the same when partOf reads it back in the Asia/Kolkata
 * zone.
 */
const noon = (date: string) => new Date(`${date}T12:00:00+05:30`);
const partOf = (date: Date, options: Intl.DateTimeFormatOptions) =>
  new Intl.DateTimeFormat('en-GB', { timeZone: 'Asia/Kolkata', ...options }).format(date);

/** "Monday 4th Mar,2024" */
export function longDay(date: Date) {
  // The tens digit is tested first, so 11, 12 and 13 get "th", while 21 gives "st" and 22 "nd". A
  // last digit above 3 falls outside the list and gets "th" too.
  const number = Number(partOf(date, { day: 'numeric' }));
  const ending = Math.floor(number / 10) === 1 ? 'th' : (['th', 'st', 'nd', 'rd'][number % 10] ?? 'th');
  // Some English locales shorten September to four letters, so the cut keeps every month at three.
  const month = partOf(date, { month: 'short' }).slice(0, 3);
  return `${partOf(date, { weekday: 'long' })} ${number}${ending} ${month},${partOf(date, { year: 'numeric' })}`;
}

/** "14:05:00" gives "02:05:00 PM". */
function longTime(text: string) {
  if (!text) return '';
  const [hours = '0', ...rest] = text.split(':');
  // Hour 0 and hour 12 both leave the remainder 0, which becomes 12: "00:30:00" gives "12:30:00
  // AM" and "12:30:00" gives "12:30:00 PM".
  const twelve = String(Number(hours) % 12 || 12).padStart(2, '0');
  return `${[twelve, ...rest].join(':')} ${Number(hours) < 12 ? 'AM' : 'PM'}`;
}

const row = (event: InstituteEvent, world: World) => {
  const poster = byId(world.faculty, event.postedBy);
  return {
    Title: event.title,
    StartDate: longDay(event.start),
    BannerImage: event.banner,
    BannerImageFile: event.banner && eventFile(world, event, event.banner),
    postedByName: poster ? fullName(poster) : '',
    postedById: event.postedBy,
    TypeOfEvent: event.type,
    Categories: event.category,
    streamId: event.streamId,
    aca_yr: event.yearId,
  };
};

/** The latest first. */
function list({ payload, world }: Asked) {
  // The filter makes a new array, so the sort below does not reorder the stored events.
  const all = allEvents(world).filter(({ instituteId }) => sameId(instituteId, payload.iid));
  all.sort((one, other) => other.start.getTime() - one.start.getTime());
  // An offset of 20 with a limit of 10 takes the entries 20 to 29; past the end the page is simply
  // shorter or empty. The ids go out as an array as well, because an object with whole numbers as
  // keys is walked in ascending order and would lose the sorting.
  const page = all.slice(payload.offset, payload.offset + payload.limit);
  return ok({
    data: Object.fromEntries(page.map((event) => [event.id, row(event, world)])),
    sequenceIdArray: page.map(({ id }) => Number(id)),
  });
}

type OfEvent = (event: InstituteEvent, asked: Asked<Faculty>) => ReturnType<Handler>;

export const ofEvent = (answer: OfEvent) =>
  only('faculty', (asked) => {
    // Callers spell the key in four ways. The first that is neither null nor undefined counts.
    const { event_id, eventid, EventId, eventId } = asked.payload;
    const event = byId(allEvents(asked.world), event_id ?? eventid ?? EventId ?? eventId);
    return event ? answer(event, asked) : refused('This event is not there any more.');
  });

/** Only who has posted an event changes it. */
export const ofOwnEvent = (answer: OfEvent) =>
  ofEvent((event, asked) =>
    event.postedBy === asked.account.id ? answer(event, asked) : failed('This is not your event.'),
  );

/**
 * Coordinators go out as JSON text of plain arrays, so the order name, number, email, committee is
 * part of the format. An amount of 0 shows as "NA".
 */
const details = ofEvent((event, { world }) =>
  ok({
    data: {
      Title: event.title,
      StartDate: day(event.start),
      Location: event.place,
      Payment: event.amount ? String(event.amount) : 'NA',
      TypeOfEvent: event.type,
      Categories: event.category,
      Coordinator: event.coordinators.length
        ? JSON.stringify(
            event.coordinators.map(({ name, number, email, committee }) => [name, number, email, committee]),
          )
        : '',
      scheduleDetails: Object.fromEntries(
        event.slots.map((slot) => [
          slot.id,
          {
            Date: longDay(noon(slot.date)),
            Starttime: longTime(slot.startTime),
            Endtime: longTime(slot.endTime),
            scheduleDescription: slot.description,
          },
        ]),
      ),
      OtherImages: event.pictures.map(({ name }) => eventFile(world, event, name)),
      Description: event.description,
      TANDC: event.terms,
      BannerImage: event.banner && eventFile(world, event, event.banner),
      Accommodation: event.accommodation,
    },
  }),
);

/**
 * The keys must cover the characters in the pattern of asHtml. One pass replaces them all, so the
 * "&" of a new "&lt;" is not escaped again: "a<b" gives "a&lt;b".
 */
const signs: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '\n': '<br>' };
const asHtml = (text: string) => text.replace(/[&<>\n]/g, (sign) => signs[sign] ?? sign);

/**
 * A list that was not sent counts as empty, but malformed JSON throws.
 */
const read = (json: unknown) => (json ? JSON.parse(String(json)) : []);

/**
 * Stores the decoded picture under a fresh id, so two uploads do not share a name, and returns the
 * name for the event to remember.
 */
function keepPicture(world: World, event: InstituteEvent, file: string, extension: string) {
  const name = `${newEventId(world)}.${extension}`;
  keepEventFile(world, event, { name, type: `image/${extension}`, bytes: Buffer.from(file, 'base64') });
  return name;
}

/**
 * One row of the schedule as sent; dateTimeUid is there to point at a slot the event already has.
 */
interface Timing extends Pick<Slot, 'date' | 'startTime' | 'endTime'> {
  scheduleDescription: string;
  dateTimeUid?: string | number;
}

/** What posting and updating have in common. */
function write(event: InstituteEvent, { payload, world }: Asked) {
  // The four coordinator lists run in parallel: position 2 in each belongs to the same person, and
  // the names decide how many there are.
  const timings: Timing[] = read(payload.timingData);
  const numbers: string[] = read(payload.coordinatorNumber);
  const emails: string[] = read(payload.coordinatorEmail);
  const committees: string[] = read(payload.coordinatorCommittee);
  const names: string[] = read(payload.coordinatorName);
  // The whole new object is built before anything is assigned, so the reads of event.coordinators
  // and event.slots below still see the old values. That is how staffId and access, which the
  // payload lacks, carry over by position.
  Object.assign(event, {
    title: payload.title,
    type: payload.type,
    category: payload.category,
    start: noon(payload.eventDate),
    amount: Number(payload.eventAmount) || 0,
    place: payload.location,
    terms: payload.tandc,
    accommodation: payload.accomodation,
    yearId: payload.academicYear,
    streamId: payload.streamId ?? '',
    coordinators: names.map((name, at) => ({
      name,
      number: numbers[at],
      email: emails[at],
      committee: committees[at],
      staffId: event.coordinators[at]?.staffId ?? '',
      access: event.coordinators[at]?.access ?? [],
    })),
    slots: timings.map(({ scheduleDescription: description, dateTimeUid, ...times }) => {
      // A known slot keeps its id and whatever the form does not send, as the spread of known
      // comes first. Slots absent from the timings drop out.
      const known = byId(event.slots, dateTimeUid);
      return known
        ? { ...known, ...times, description }
        : newSlot({ id: newEventId(world), ...times, description });
    }),
  });
  // Without a new file the old banner stays, and other images are added to those already there.
  if (payload.file) event.banner = keepPicture(world, event, payload.file, payload.extension);
  for (const { file, extension } of read(payload.otherImages))
    event.pictures.push({ name: keepPicture(world, event, file, extension), caption: '' });
}

const post = own('facultyId', (asked) => {
  const { payload, account, world } = asked;
  if (String(payload.title).trim().length < 10) return failed('The title is too short.');
  // Title and start are only placeholders until write fills them, but the coordinators and slots
  // must exist already because write reads them.
  const event = newEvent({
    id: newEventId(world),
    instituteId: String(payload.instituteId),
    title: '',
    start: world.now(),
    postedBy: account.id,
    description: asHtml(payload.description),
  });
  write(event, asked);
  // Added last, so an event whose lists cannot be parsed never appears.
  allEvents(world).push(event);
  return ok({ status: 'success', message: 'Event posted successfully.' });
});

const update = ofOwnEvent((event, asked) => {
  write(event, asked);
  event.description = asked.payload.description;
  return ok({ status: 'success', message: 'Event updated successfully.' });
});

/**
 * Removes from the shared array itself; a filtered copy would leave the stored list unchanged.
 */
const remove = ofOwnEvent((event, { world }) => {
  const events = allEvents(world);
  events.splice(events.indexOf(event), 1);
  return ok({ status: 'success', message: 'Event deleted successfully.' });
});

const named = (base64: string) => Buffer.from(base64, 'base64').toString('utf8');

/** Takes one thing out of a list of the event's. */
function take<Item>(items: Item[], at: number, message: string) {
  // A failed findIndex gives -1, and splice(-1, 1) would remove the last item instead.
  if (at < 0) return failed('It is not there any more.');
  items.splice(at, 1);
  return ok({ status: 'success', message });
}

/** Events as the staff's older service keeps them: posted, changed and deleted. */
export const eventPosting: Handlers = {
  'api-app/event/EventCategory/eventCategory.php': {
    getEventUserAssignedCategoryApproverList: only('faculty', ({ payload, world }) =>
      ok({
        data: Object.fromEntries(
          eventCategories(world)
            .filter(({ instituteId }) => sameId(instituteId, payload.iid))
            .map(({ id, name }, at) => [at, { category_name: name, categoryId: id }]),
        ),
      }),
    ),
  },
  'api-app/instructor/events.php': {
    getEventsListToDisplay: list,
    getIndividualEventDetails: details,
    postEvent: post,
    updateEventDetails: update,
    DeleteEvent: remove,
    DeleteEventDateTime: ofOwnEvent(({ slots }, { payload }) =>
      take(
        slots,
        slots.findIndex(({ id }) => sameId(id, payload.datetimeUid)),
        'Schedule entry deleted successfully.',
      ),
    ),
    DeleteEventTitleImage: ofOwnEvent((event, { payload }) => {
      // The name sent must be that of the present banner, so a page opened before the banner was
      // replaced cannot clear the new one.
      if (event.banner !== named(payload.BannerImage)) return failed('It is not there any more.');
      event.banner = '';
      return ok({ status: 'success', message: 'Image deleted successfully.' });
    }),
    DeleteEventOtherImage: ofOwnEvent(({ pictures }, { payload }) =>
      take(
        pictures,
        pictures.findIndex(({ name }) => name === named(payload.otherImage)),
        'Image deleted successfully.',
      ),
    ),
  },
};
