/*
 * Describes the requests for the lists of events and for their categories. A list's key selects
 * its title, the server action, the dates and the name of its load. The short preview and the full
 * list share one payload builder, so filters and roles are sent alike; they differ in page size
 * and dates. What differs between kinds of account comes from members and roles.
 */
import {
  instituteNow,
  makeApiCall,
  noConnection,
  orderedEntries,
  orderedRecords,
  toList,
  toLoad,
  type Words,
} from '@/api';
import { plainText, writeDay } from '@/basics';
import type { Option } from '@/components';
import type { Account, Id } from '@/storage';
import type { EventItem } from '../records';
import { listScript, participantUser, roles } from '../service';
import { daysFrom } from './days';
import { members } from './members';

export const offline: Words = {
  offline: noConnection.wrongToast,
};

/**
 * The keys are also built into the names of the loads: 'registered' gives 'first registered
 * events' and 'registered events'. registrationShows repeats these two as text, so a changed key
 * must be changed there too.
 */
export const eventLists = {
  today: { title: 'Today’s events', screenName: 'TodayEventList' },
  upcoming: { title: 'Upcoming events', screenName: 'UpcomingEventList' },
  registered: { title: 'Registered events', screenName: 'RegisteredEventList' },
  completed: { title: 'Completed events', screenName: 'CompletedEventList' },
} as const;

export type EventList = keyof typeof eventLists;

/** For parents the list of completed events holds all. */
export const titleOf = ({ kind }: Account, list: EventList) =>
  list === 'completed' && kind === 'parent' ? 'All events' : eventLists[list].title;

/**
 * Labels on the left, the server's values on the right. The values can't be derived by removing
 * the hyphen, as 'Extracurricular' also loses a capital.
 */
const eventTypes = {
  'Co-Curricular': 'CoCurricular',
  Curricular: 'Curricular',
  'Extra-Curricular': 'Extracurricular',
};
export const typeOptions: Option<string>[] = Object.entries(eventTypes).map(([label, value]) => ({
  label,
  value,
}));

export interface EventFilter {
  search: string;
  /**
   * Empty stands for both free and paid events.
   */
  entry: '' | 'free' | 'paid';
  type: string;
  category: Id;
  /** "YYYY-MM-DD", or empty. */
  from: string;
  to: string;
}

/**
 * Empty texts mean no restriction; the preview lists use this filter as it is.
 */
export const noFilter: EventFilter = { search: '', entry: '', type: '', category: '', from: '', to: '' };

/**
 * Registered events have an action of their own; the other lists share one and are told apart by
 * flags and dates.
 */
const actionOf = (list: EventList) =>
  list === 'registered' ? 'getRegisteredEventList' : 'getEventDashboardList';

/** What is over ends yesterday. */
function datesOf(list: EventList, { from, to }: EventFilter, earliest: string | undefined) {
  // The day is counted by the institute's clock, as given by instituteNow.
  const now = instituteNow();
  const today = writeDay(now);
  // The list of today ignores the dates of the filter.
  if (list === 'today') return { fromDate: today, toDate: today };
  // Without an earliest date for the kind of account, the completed list sends the filter's dates
  // unchanged, as upcoming and registered do.
  if (list !== 'completed' || !earliest) return { fromDate: from, toDate: to };
  // Chosen dates win over the defaults. If today is 2024-03-10 and the filter is empty, the range
  // runs from the earliest date to 2024-03-09, so today's events stay out.
  return { fromDate: from || earliest, toDate: to || writeDay(daysFrom(now, -1)) };
}

/**
 * Pages are counted from 0 in the app and from 1 on the server: page 0 is sent as pageIndex 1. The
 * registered list names the user as facultyId, the others as userId together with a role.
 */
const asked = (account: Account, list: EventList, page: number, limit: number, filter: EventFilter) => ({
  iid: account.instituteId,
  pageIndex: page + 1,
  limitPerPage: limit,
  searchTitle: filter.search,
  eventCategory: filter.category,
  eventType: filter.type,
  today: list === 'today',
  upcoming: list === 'upcoming',
  ...(list === 'registered'
    ? { facultyId: participantUser(account) }
    : { role: roles[account.kind].user, userId: participantUser(account), postedBy: '' }),
  InputUserRole: roles[account.kind].input,
});

/** The first events of a list, and how many there are. */
export const getFirstEvents = (account: Account, list: EventList) =>
  toLoad(
    makeApiCall[account.kind],
    listScript,
    actionOf(list),
    () => ({
      ...asked(account, list, 0, 3, noFilter),
      ...datesOf(list, noFilter, members[account.kind].earliest && '2000-01-01'),
    }),
    (reply) => ({ events: orderedRecords<EventItem>(reply), total: Number(reply.totalCount) || 0 }),
    { name: `first ${list} events`, words: offline, onReturn: false },
  );

export const getEvents = (account: Account, list: EventList, filter: EventFilter) => {
  // The full list starts at the earliest date set for the kind of account, while the preview above
  // uses that setting as a switch for starting at 2000-01-01.
  const { pageSize, earliest } = members[account.kind];
  return toList<EventItem>(
    makeApiCall[account.kind],
    listScript,
    actionOf(list),
    (page) => ({
      ...asked(account, list, page, pageSize, filter),
      ...datesOf(list, filter, earliest),
      Payment: filter.entry,
    }),
    {
      name: `${list} events`,
      rows: (reply) => orderedRecords<EventItem>(reply),
      // Made a text, so an id that comes as a number or as text gives the same key.
      keyOf: ({ uniqueId }) => String(uniqueId),
      total: ({ totalCount }) => Number(totalCount),
      pageSize,
      words: offline,
      onReturn: false,
    },
  );
};

/** Loads and lists that show whether the user is registered and has paid. */
export const registrationShows = ['first registered events', 'registered events'];

interface EventCategory {
  categoryId?: Id;
  category_name?: string;
}

/**
 * The empty paging and name fields are sent along with the institute, so no page or name is
 * chosen.
 */
export const getCategories = ({ kind, instituteId }: Account) =>
  toLoad(
    makeApiCall[kind],
    'api-app/event/EventCategory/eventCategory.php',
    'GetEventCategoryManagementGrantAccess',
    { iid: instituteId, pageIndex: '', limitPerPage: '', filterCategoryName: '' },
    (reply): Option<Id>[] =>
      orderedEntries<EventCategory>(reply, 'sequenceIdArray').flatMap(([id, category]) => {
        // A category whose name is empty is left out, as its option would have no label. One
        // without a categoryId uses the key of its entry as the value.
        const label = plainText(category.category_name ?? '');
        return label ? [{ value: category.categoryId ?? id, label }] : [];
      }),
    { words: offline, onReturn: false },
  );
