/*
 * Describes the help desk's reading calls to the portal and turns the raw replies into the shapes
 * that the screens use. `toLoad` serves what comes in one reply, `toList` what comes in pages. The
 * app counts pages from 0 and the portal from 1, hence `page + 1` in each list. The action names
 * of tickets and demos are constants, because the forms must name the same ones when they report a
 * change.
 */
import { makeApiCall, type Reply, toList, toLoad } from '@/api';
import { listIn, toast, wordIn } from '@/basics';
import type { Tone } from '@/components';
import type { Account, Id } from '@/storage';

export const call = makeApiCall.faculty;
export const onboarding = 'api-app/helpDesk/employee/Onboarding.php';
export const queries = 'api-app/helpDesk/employee/Queries.php';

const offline = toast('Something went wrong, please check your internet connectivity and try again.');
const failed = 'Something went wrong, please try again after some time.';
/**
 * These texts stay the same whatever the reply says, unlike those of `actionWords`.
 */
export const words = { offline, failed: toast(failed) };
/** What the other side says comes first. */
export const actionWords = {
  offline,
  // Takes `message`, then `error`, then the general text. `||` rather than `??` lets an empty
  // message fall through to the next, and the default `{}` allows a call without a reply.
  failed: (message?: string, { error }: Reply = {}) => toast(message || error || failed, 'long'),
};

export interface HelpModule {
  /**
   * Made into text even where the portal sends a number, because the forms keep the choice as text
   * and compare it with `===`.
   */
  value: string;
  label: string;
}

/** What one can ask about. */
export const getModules = () =>
  toLoad(
    call,
    queries,
    'GetHelpDeskInstituteModuleList',
    {},
    ({ data }): HelpModule[] =>
      listIn<{ unique_id: Id; module_name: string }>(data).map(({ unique_id, module_name }) => ({
        value: String(unique_id),
        label: module_name,
      })),
    { onReturn: false, words },
  );

export interface UpcomingDemo {
  uniqueid: Id;
  demoDate?: string;
  title?: string;
  time?: string;
}

/**
 * A count may come as text or not at all: "12" becomes 12, while a missing one becomes NaN and
 * then 0.
 */
export const getHome = ({ instituteId, userId }: Account) =>
  toLoad(
    call,
    onboarding,
    'getHelpDeskDashboardCount',
    { institute_id: instituteId, employee_id: userId },
    ({ totalTickets, totalDemo, upcomingDemo, completedDemo, data }) => ({
      counts: [
        { label: 'Total Tickets', value: Number(totalTickets) || 0 },
        { label: 'Total Demos', value: Number(totalDemo) || 0 },
        { label: 'Upcoming Demos', value: Number(upcomingDemo) || 0 },
        { label: 'Completed Demos', value: Number(completedDemo) || 0 },
      ],
      upcoming: listIn<UpcomingDemo>(data),
    }),
    { words: actionWords },
  );

export interface DailyUpdate {
  uniqueid: Id;
  date?: string;
  moduleName?: string;
  description?: string;
}

/**
 * `modules` are names here and not ids. The 25 stands twice, as the `limit` that is sent and as
 * the `pageSize` that the list reckons with, so both have to change together; the same holds for
 * the other lists.
 */
export const getUpdates = ({ instituteId }: Account, modules: readonly string[]) =>
  toList<DailyUpdate>(
    call,
    'api-app/dailyUpdates/dailyUpdate.php',
    'getAssistanceTypeUpdatesListForSummaryPage',
    (page) => ({
      page_index: page + 1,
      limit: 25,
      module_name: modules,
      assistance_type: 'Daily Updates',
      institute_id: instituteId,
    }),
    {
      rows: ({ data }) => listIn(data),
      keyOf: ({ uniqueid }) => String(uniqueid),
      total: ({ totalCount }) => Number(totalCount),
      pageSize: 25,
      words: actionWords,
    },
  );

/**
 * The ticket form gives this name in its `changes`, so it has to be the one that the list is
 * loaded with.
 */
export const ticketsAction = 'GetUserQueries';

export interface Ticket {
  uniqueid: Id;
  moduleName?: string;
  userQuery?: string;
  timestamp?: string;
  status?: string;
  query_occurred_in?: string;
}

/**
 * These texts are shown, sent and later compared with `query_occurred_in`, so a new wording would
 * also change what the portal gets.
 */
export const places = ['Web Portal', 'Android Application', 'IOS Application'];

const tones: Record<string, Tone> = { pending: 'amber', 'in-progress': 'green' };
/**
 * A pending ticket is amber and one in progress green; a status that the table does not know, or
 * none, gives blue.
 */
export const toneOf = (status?: string): Tone => tones[wordIn(status)] ?? 'blue';

export const getTickets = (
  { instituteId, userId }: Account,
  modules: readonly string[],
  occurredIn: readonly string[],
) =>
  toList<Ticket>(
    call,
    queries,
    ticketsAction,
    (page) => ({
      iid: instituteId,
      pageIndex: page + 1,
      limitPerPage: 25,
      InstructorId: userId,
      filter_module_array: modules,
      filter_query_error: occurredIn,
    }),
    {
      rows: ({ data }) => listIn(data),
      keyOf: ({ uniqueid }) => String(uniqueid),
      // Tickets are counted under `query_count`, where the other two lists have `totalCount`.
      total: ({ query_count }) => Number(query_count),
      pageSize: 25,
      words,
    },
  );

export interface Demo {
  uniqueid: Id;
  meeting_name?: string;
  demo_date?: string;
  start_time?: string;
  end_time?: string;
  moduleNameArray?: string[];
  ovAttendeesNameArray?: string[];
  meeting_link?: string;
  meeting_password?: string;
  mom?: string;
  mom_attachment_name_array?: string[];
  attachmentPath?: string;
}

export const demosAction = 'GetClientDemoList';

export const getDemos = ({ instituteId }: Account) =>
  toList<Demo>(
    call,
    onboarding,
    demosAction,
    (page) => ({
      iid: instituteId,
      page_index: page + 1,
      limit: 25,
      demoDate: '',
      ov_team_attendees: '',
      module_id_array: [],
    }),
    {
      rows: ({ data }) => listIn(data),
      keyOf: ({ uniqueid }) => String(uniqueid),
      total: ({ totalCount }) => Number(totalCount),
      pageSize: 25,
      words: actionWords,
    },
  );

/**
 * Reads a single demo through the list's action, with `demoId` and a limit of 1, and takes the
 * first row. An empty list gives null, which the page shows as a demo that is gone.
 */
export const getDemo = ({ instituteId }: Account, demoId: Id) =>
  toLoad(
    call,
    onboarding,
    demosAction,
    { iid: instituteId, page_index: 1, limit: 1, demoDate: '', ov_team_attendees: '', demoId },
    ({ data }): Demo | null => listIn<Demo>(data)[0] ?? null,
    { words: actionWords },
  );

/** Under "You have successfully added ..."; the portal may not name an id. */
export const thanks = (what: string, id = '') =>
  [id && `${what} ID- ${id}`, 'Thank you for your cooperation !'].filter(Boolean).join('\n');
