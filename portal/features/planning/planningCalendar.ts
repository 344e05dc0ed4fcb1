/*
 * Gives faculty the planning events that touch a span of dates and concern their department.
 * `planningEvents` holds the list for a world, and the handler filters it, then renames the fields
 * to those the client reads.
 */
import { type Handlers, ok, only } from '#portal/handlers';
import { listed, sameId } from '#portal/lists';
import { day } from '#portal/text';
import { part } from '#portal/world';

interface PlanningEvent {
  id: string;
  /** Who entered it: the institute's office, a teacher, or the calendar of holidays. */
  by: 'custom' | 'Faculty_post' | 'holiday';
  /** One stream's, or everybody's. */
  streamId?: string;
  /**
   * First and last day, both part of the event; they are equal when it takes one day.
   */
  from: string;
  to: string;
  title: string;
  description: string;
  noLectures: boolean;
}

export const planningEvents = part((world): PlanningEvent[] => {
  // The two numbers go through `world.inDays`, so the dates follow the world's calendar instead of
  // being fixed. The pair [2, 4] covers three days, as both ends count.
  const event = (
    id: string,
    by: PlanningEvent['by'],
    [first, last]: [number, number],
    title: string,
    description = '',
    streamId?: string,
  ) => ({
    id,
    by,
    streamId,
    from: day(world.inDays(first)),
    to: day(world.inDays(last)),
    title,
    description,
    noLectures: by === 'holiday',
  });
  // Events without a stream id reach every department; those with `'51'` only that one.
  return [
    event('1', 'custom', [-20, -18], 'First internal test'),
    event(
      '2',
      'Faculty_post',
      [-3, -3],
      'Guest lecture: storage engines',
      'In the seminar hall, at three.',
      '51',
    ),
    event(
      '3',
      'custom',
      [2, 4],
      'Industrial visit of the third year to the data centre and the automation laboratory',
      'Buses leave at half past seven from the main gate. Bring your identity cards and wear closed shoes; lectures of the third year are made up on the two Saturdays after it.',
      '51',
    ),
    event('4', 'holiday', [6, 6], 'Founder’s Day'),
    event('5', 'custom', [24, 28], 'Second internal test'),
  ];
});

/** The institute's dates that matter for teaching. */
export const planningCalendar: Handlers = {
  'api-app/academicPlanning/V1/academicPlanningEvents.php': {
    academicPlanningGetEvents: only('faculty', ({ payload, world }) => {
      // An event is found when it overlaps the span, even by a day: one from the 2nd to the 4th
      // matches a span from the 4th to the 10th, but not one starting on the 5th.
      const found = planningEvents(world).filter(
        ({ from, to, streamId }) =>
          from <= payload.endDate &&
          to >= payload.startDate &&
          (!streamId || sameId(streamId, payload.departmentId)),
      );
      // A one-day event is sent with an empty `endDate`, not its start repeated.
      const { data } = listed(
        found.map(({ id, by, from, to, title, description }) => ({
          id,
          EventOf: by,
          startDate: from,
          endDate: to === from ? '' : to,
          EventTitle: title,
          EventDescription: description,
        })),
        'id',
      );
      return ok({ data });
    }),
  },
};
