import { makeApiCall, noConnection, recordsWithId, toList, toLoad, type Words } from '@/api';
import { encodeToBase64, toast } from '@/basics';
import type { Account, Id } from '@/storage';

/** The service through which staff organise events. */
export const postingScript = 'api-app/instructor/events.php';

const wrong = 'Something went wrong, please try again after some time.';

export const words: Words = {
  offline: noConnection.wrongToast,
  failed: toast(wrong),
};

/** The same, but with the portal's own reason when it gives one. */
export const reasonOr = (text: string): Words => ({
  ...words,
  failed: (message) => toast(message ?? text, 'long'),
});
export const reasons = reasonOr(wrong);

/** How long a result stays, in milliseconds. */
export const timeToRead = (text = '') => Math.max(2000, text.length * 60);

/** An event as the lists of this service show it. */
export interface EventRow {
  eventId: Id;
  Title?: string;
  /** "Monday 4th Mar,2024" */
  StartDate?: string;
  /** File name of the picture; empty when there is none, whatever its address says. */
  BannerImage?: string;
  BannerImageFile?: string;
  postedByName?: string;
  postedById?: Id;
  TypeOfEvent?: string;
  Categories?: string;
  streamId?: Id;
  aca_yr?: Id;
}

const pageSize = 25;
export const postedEvents = 'getEventsListToDisplay';
const postedEvent = 'getIndividualEventDetails';

/** All events of the institute. */
export const getPostedEvents = ({ kind, instituteId }: Account) =>
  toList<EventRow>(
    makeApiCall[kind],
    postingScript,
    postedEvents,
    (page) => ({ iid: instituteId, offset: page * pageSize, limit: pageSize }),
    {
      rows: (reply) => recordsWithId<EventRow, 'eventId'>(reply, 'eventId', 'sequenceIdArray'),
      keyOf: ({ eventId }) => String(eventId),
      pageSize,
      words,
    },
  );

/** One event as this service knows it. */
export interface EventRecord {
  Title?: string;
  StartDate?: string;
  Location?: string;
  /** In rupees; empty or "NA" is free. */
  Payment?: Id;
  TypeOfEvent?: string;
  Categories?: string;
  /** JSON: a list of [name, number, e-mail, committee]. */
  Coordinator?: string;
  scheduleDetails?: Record<string, ScheduleEntry>;
  OtherImages?: string[];
  /** HTML */
  Description?: string;
  TANDC?: string;
  BannerImage?: string;
  Accommodation?: string;
}

export interface ScheduleEntry {
  /** "Monday 4th Mar,2024" */
  Date?: string;
  /** "02:05:00 PM" */
  Starttime?: string;
  Endtime?: string;
  scheduleDescription?: string;
}

export const getPostedEvent = (eventId: Id) =>
  toLoad(
    makeApiCall.faculty,
    postingScript,
    postedEvent,
    { event_id: eventId },
    ({ data }): EventRecord => data,
    {
      accept: ({ success, data }) => success === 'true' && Object.keys(data ?? {}).length > 0,
      words: {
        ...words,
        failed: (_, { success }) =>
          toast(success === 'true' ? 'Something went wrong, could not find data for the event.' : wrong),
      },
    },
  );

export const deleteEvent = ({ userId, instituteId }: Account, event: EventRow) =>
  makeApiCall.faculty(postingScript, 'DeleteEvent', {
    streamid: event.streamId ?? '',
    acyid: event.aca_yr ?? '',
    eventid: event.eventId,
    bannerImage: event.BannerImage ? encodeToBase64(event.BannerImage) : '',
    facultyId: userId,
    iid: instituteId,
  });
