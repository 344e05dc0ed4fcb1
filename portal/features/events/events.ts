import { type Handlers, ok } from '#portal/handlers';
import { fullName } from '#portal/institute/people';
import { byId, listed, pageOf, sameId } from '#portal/lists';
import { day, readableDay } from '#portal/text';
import { part, type World } from '#portal/world';

export interface InstituteEvent {
  id: string;
  instituteId: string;
  title: string;
  start: Date;
  place: string;
  amount: number;
  postedBy: string;
  /** Address of the banner; empty when there is none. */
  banner: string;
}

export const allEvents = part<InstituteEvent[]>((world) => {
  const event = (id: string, days: number, title: string, place: string, amount: number, banner = '') => ({
    id,
    instituteId: '21',
    title,
    start: world.inDays(days, '10:00'),
    place,
    amount,
    postedBy: '312',
    banner: banner && world.url(`pictures/events/${banner}.svg`),
  });
  return [
    event('901', 3, 'Coding Marathon', 'Seminar Hall', 150, 'coding-marathon'),
    event('902', 0, 'Talk: Robots on the Shop Floor', 'Auditorium', 0, 'robots-on-the-shop-floor'),
    event('903', 16, 'Annual Day', 'Open Air Theatre', 0),
    event('904', -9, 'Blood Donation Camp', 'Health Centre', 0, 'blood-donation-camp'),
  ];
});

const shown = (event: InstituteEvent, world: World) => {
  const poster = byId(world.faculty, event.postedBy);
  return {
    uniqueId: event.id,
    eventTitle: event.title,
    facultyId: event.postedBy,
    facultyName: poster ? fullName(poster) : '',
    startDate: day(event.start),
    startDateReadable: readableDay(event.start),
    eventLocation: event.place,
    amount: String(event.amount),
    bannerImage: event.banner,
    eventIid: event.instituteId,
  };
};

export const events: Handlers = {
  'api-app/event/postEvent.php': {
    getEventDashboardList: ({ payload, world }) => {
      const today = day(world.now());
      const found = allEvents(world).filter(
        ({ instituteId, start }) =>
          sameId(instituteId, payload.iid) &&
          (!payload.today || day(start) === today) &&
          (!payload.upcoming || day(start) > today),
      );
      const page = pageOf(found, payload.pageIndex, payload.limitPerPage);
      return ok({
        ...listed(
          page.map((event) => shown(event, world)),
          'uniqueId',
        ),
        totalCount: found.length,
      });
    },
  },
};
