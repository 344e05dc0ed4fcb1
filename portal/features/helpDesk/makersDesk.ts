/*
 * Runs the help desk: tickets with their correspondence, bookings of demo hours, and a list of
 * updates by module. Tickets and demos live together in `helpBook`, which also holds the counter
 * their ids come from. A posted query becomes a ticket, and comments from the user and replies
 * through `answerTicket` go to the front of its messages. Booking a demo takes one of the hours
 * that `freeHours` offers, so the list of slots and the booking follow the same rule. The updates
 * are not stored but worked out on each request.
 */
import { type Asked, failed, type Handlers, ok, only, own, refused } from '#portal/handlers';
import { fullName } from '#portal/institute/people';
import { employees } from '#portal/institute/staff';
import { byId, listed, pageOf, sameId } from '#portal/lists';
import { clockTime, day, dayAndTime, readableDay, time } from '#portal/text';
import { part, type World } from '#portal/world';

const folder = 'files/helpdesk';
/**
 * The position of a module matters as well as its id: the list of updates goes through this array
 * in turn.
 */
const modules = [
  { id: '1', name: 'Fees', parts: ['Installments', 'Receipts'] },
  { id: '2', name: 'Library', parts: [] },
  { id: '3', name: 'Academic Planning', parts: ['Lectures', 'Attendance'] },
];

interface Message {
  by: string;
  on: Date;
  text: string;
  files: string[];
}

interface Ticket {
  id: string;
  userId: string;
  /**
   * The payload as posted. `tickets` and `ticket` read the subject, description, module and place
   * of occurrence from here, so those keys must keep the names the application sends.
   */
  fields: Record<string, unknown>;
  files: string[];
  status: string;
  on: Date;
  /** The newest first. */
  messages: Message[];
}

interface Demo {
  id: string;
  name: string;
  moduleIds: string[];
  attendeeIds: string[];
  /**
   * Kept as text, year first, so that days can be compared with `===` and `>=`. `start` must be
   * written exactly as in `hours` for a slot to count as taken.
   */
  day: string;
  start: string;
  end: string;
}

/**
 * The counter starts at 7000, above the ids of the samples, so new ids don't collide with them.
 * The sample messages run from 4 down to 1 to keep the newest first: number 4 falls two days ago
 * and number 1 five days ago.
 */
export const helpBook = part((world): { tickets: Ticket[]; demos: Demo[]; count: number } => ({
  tickets: [
    {
      id: '5001',
      userId: '311',
      fields: {
        querySubject: 'A receipt shows the wrong year',
        queryDescription: 'It says 2025-26 for a payment of this week.',
        moduleName: 'Fees',
        moduleId: '1',
        Query_occurred_in_array: ['Web Portal'],
      },
      files: [],
      status: 'in-progress',
      on: world.inDays(-6, '10:20'),
      messages: [4, 3, 2, 1].map((number) => ({
        by: number % 2 ? 'orvastine project team' : 'Vikram Joshi',
        on: world.inDays(-6 + number, '12:00'),
        text: number % 2 ? `<p>We look into it (<b>${number}</b>).</p>` : 'Thank you.',
        files: [],
      })),
    },
  ],
  demos: [
    {
      id: '6001',
      name: 'New fee dashboard',
      moduleIds: ['1'],
      attendeeIds: ['311', '312'],
      day: day(world.inDays(3)),
      start: '10:00:00',
      end: '11:00:00',
    },
  ],
  count: 7000,
}));

/**
 * Returns the current count and then raises it, so the first call gives '7000' and the second
 * '7001'. Tickets and demos share the counter, so their ids never coincide.
 */
const nextId = (world: World) => String(helpBook(world).count++);
/**
 * Holds each file without the folder and its slash, because the answers send the folder separately
 * as the attachment path.
 */
const keep = (world: World, files: Asked['files']) =>
  files.map((file) => world.keepFile(file, folder).slice(folder.length + 1));

/** The makers write back. */
export function answerTicket(world: World, id: string, text: string) {
  // An id that matches no ticket does nothing. `unshift` keeps the newest message first, an order
  // `ticket` depends on when it cuts pages.
  byId(helpBook(world).tickets, id)?.messages.unshift({
    by: 'orvastine project team',
    on: world.now(),
    text,
    files: [],
  });
}

function tickets({ payload, world }: Asked) {
  // An empty filter array lets everything through. Module ids are compared as text, so 1 and '1'
  // both match. Only the first place of occurrence is looked at, which means a ticket must have
  // that array.
  const found = helpBook(world).tickets.filter(
    ({ userId, fields }) =>
      sameId(userId, payload.InstructorId) &&
      (payload.filter_module_array.length === 0 ||
        payload.filter_module_array.map(String).includes(String(fields.moduleId))) &&
      (payload.filter_query_error.length === 0 ||
        payload.filter_query_error.includes((fields.Query_occurred_in_array as string[])[0])),
  );
  const page = pageOf(found.toReversed(), payload.pageIndex, payload.limitPerPage);
  const rows = page.map(({ id, fields, status, on }, at) => [
    at + 1,
    {
      uniqueid: id,
      moduleName: fields.moduleName,
      userQuery: fields.querySubject,
      timestamp: dayAndTime(on),
      status,
      query_occurred_in: (fields.Query_occurred_in_array as string[])[0],
    },
  ]);
  // The count is taken before paging, so it covers all the pages.
  return ok({ query_count: found.length, data: Object.fromEntries(rows) });
}

function ticket({ payload, world }: Asked) {
  const found = byId(helpBook(world).tickets, payload.queryId);
  if (!found) return ok({ data: {} });
  const path = world.url(folder);
  // The messages are stored newest first already, so unlike the tickets they are not reversed
  // here.
  const page = pageOf(found.messages, payload.pageIndex, payload.limitPerPage);
  return ok({
    data: {
      queryDetails: {
        [found.id]: {
          uniqueid: found.id,
          current_status: found.status,
          userQuery: found.fields.querySubject,
          description: found.fields.queryDescription,
          attachment_file_name_array: found.files,
          attachment_file_path: path,
        },
      },
      correspondence: {
        comment_count: found.messages.length,
        data: Object.fromEntries(
          page.map(({ by, on, text, files }, at) => [
            at + 1,
            {
              name: by,
              added_on: `${readableDay(on)}, ${clockTime(time(on))}`,
              comment: text,
              attachment_array: files,
              attachment_file_path: path,
            },
          ]),
        ),
      },
    },
  });
}

const hours = ['10:00:00', '11:00:00', '15:00:00'];
/**
 * Adds one hour to the first two digits, so '10:00:00' gives '11:00:00'. No zero is put in front,
 * so a start before nine would give an end like '9:00:00'; keep that in mind when adding to
 * `hours`.
 */
const endOf = (start: string) => `${Number(start.slice(0, 2)) + 1}:00:00`;

/** Nobody shows anything on Sundays. */
const freeHours = (world: World, date: string) =>
  new Date(`${date}T12:00:00+05:30`).getUTCDay() === 0
    ? []
    : hours.filter(
        (start) => !helpBook(world).demos.some((demo) => demo.day === date && demo.start === start),
      );

/**
 * A name that can't be looked up doesn't stop the record: an unknown attendee is shown by id, and
 * an unknown module leaves an undefined entry.
 */
function demoRecord(world: World, demo: Demo) {
  return {
    uniqueid: demo.id,
    meeting_name: demo.name,
    demo_date: demo.day,
    start_time: demo.start,
    end_time: demo.end,
    moduleNameArray: demo.moduleIds.map((id) => byId(modules, id)?.name),
    ovAttendeesNameArray: demo.attendeeIds.map((id) => {
      const employee = byId(employees(world), id);
      return employee ? fullName(employee) : id;
    }),
    meeting_link: `https://meet.example.org/${demo.id}`,
    meeting_password: 'demo',
    mom: '',
    mom_attachment_name_array: [],
    attachmentPath: world.url(folder),
  };
}

const staff = (answer: (asked: Asked) => ReturnType<typeof ok>) => only('faculty', answer);

export const makersDesk: Handlers = {
  'api-app/helpDesk/employee/Queries.php': {
    GetHelpDeskInstituteModuleList: staff(() =>
      ok({
        data: Object.fromEntries(modules.map(({ id, name }) => [id, { unique_id: id, module_name: name }])),
      }),
    ),
    getHelpDeskSubModulesList: staff(({ payload }) =>
      ok({
        data: Object.fromEntries(
          (byId(modules, payload.module_id)?.parts ?? []).map((subModuleName, at) => [
            at + 1,
            { unique_id: `${payload.module_id}${at}`, subModuleName },
          ]),
        ),
      }),
    ),
    GetUserQueries: own('InstructorId', tickets),
    GetIndividualQueryDetailsWithCorrespondance: staff(ticket),
    PostCommentToClientCorrespondenceFromHelpDesk: own('useruid', ({ payload, world, account, files }) => {
      const found = byId(helpBook(world).tickets, payload.queryId);
      if (!found) return refused('This ticket is not known.');
      found.messages.unshift({
        by: fullName(account),
        on: world.now(),
        text: payload.comment,
        files: keep(world, files),
      });
      return ok({ status: 'success', message: 'Comment added successfully.' });
    }),
    PostQueryFromHelpDesk: own('useruid', ({ payload, world, files }) => {
      // The id is taken first because it is needed twice, in the ticket and in the answer, and
      // each call to `nextId` uses up a number.
      const id = nextId(world);
      helpBook(world).tickets.push({
        id,
        userId: String(payload.useruid),
        fields: payload,
        files: keep(world, files),
        status: 'pending',
        on: world.now(),
        messages: [],
      });
      return ok({ status: 'success', insertedQueryId: [id] });
    }),
  },
  'api-app/helpDesk/employee/Onboarding.php': {
    getHelpDeskDashboardCount: own('employee_id', ({ payload, world }) => {
      const { tickets: all, demos } = helpBook(world);
      // Days are compared without the hour, so a demo held today counts as upcoming until the day
      // is over. Completed ones are simply the rest, which keeps the two figures adding up to
      // `totalDemo`.
      const upcoming = demos.filter((demo) => demo.day >= day(world.now()));
      // Tickets are counted for this employee, but demos for everyone. The date of a demo is built
      // at noon +05:30, which is 06:30 UTC on the same date, so it can't slip to a neighbouring
      // day; `freeHours` relies on this too when it reads the weekday in UTC.
      return ok({
        totalTickets: all.filter(({ userId }) => sameId(userId, payload.employee_id)).length,
        totalDemo: demos.length,
        upcomingDemo: upcoming.length,
        completedDemo: demos.length - upcoming.length,
        data: Object.fromEntries(
          upcoming.map((demo) => [
            demo.id,
            {
              uniqueid: demo.id,
              demoDate: readableDay(new Date(`${demo.day}T12:00:00+05:30`)),
              title: demo.name,
              time: clockTime(demo.start),
            },
          ]),
        ),
      });
    }),
    GetClientDemoList: staff(({ payload, world }) => {
      const all = helpBook(world).demos.toReversed();
      // With a `demoId` the list narrows to that demo, and `totalCount` follows.
      const found = payload.demoId ? all.filter(({ id }) => sameId(id, payload.demoId)) : all;
      const { data } = listed(
        pageOf(found, payload.page_index, payload.limit).map((demo) => demoRecord(world, demo)),
        'uniqueid',
      );
      return ok({ totalCount: found.length, data });
    }),
    GetTimeSlotList: staff(({ payload, world }) =>
      ok({
        data: {
          1: Object.fromEntries(
            freeHours(world, payload.start_date).map((start, at) => [
              at + 1,
              { start_time: start, end_time: endOf(start) },
            ]),
          ),
        },
      }),
    ),
    AddClientDemoFromHelpDesk: staff(({ payload, world }) => {
      // The date is brought into the same form as the stored days, as otherwise no booking would
      // be recognised as taking the slot.
      const date = day(new Date(payload.demo_date));
      // Checked again at booking, since the slot may have gone after the list was fetched. It also
      // turns down Sundays and any start that isn't in `hours`.
      if (!freeHours(world, date).includes(payload.start_time)) return failed('This time is no longer free.');
      const id = nextId(world);
      helpBook(world).demos.push({
        id,
        name: payload.meeting_name,
        moduleIds: payload.module_id_array.map(String),
        attendeeIds: payload.client_attendees.map(String),
        day: date,
        start: payload.start_time,
        end: payload.end_time,
      });
      return ok({ status: 'success', UID: id });
    }),
  },
  'api-app/dailyUpdates/dailyUpdate.php': {
    getAssistanceTypeUpdatesListForSummaryPage: staff(({ payload, world }) => {
      // Builds thirty updates, one a day going back from today, with the modules taking turns:
      // entry 4 has 4 % 3 = 1 and so belongs to the second module. Filtering comes after, so
      // asking for 'Fees' alone leaves the ten entries 0, 3, 6 and so on up to 27.
      const all = Array.from({ length: 30 }, (_, at) => {
        const module = modules[at % modules.length];
        return {
          uniqueid: String(800 + at),
          date: day(world.inDays(-at)),
          moduleName: module?.name ?? '',
          description: `<p>Lists open <b>faster</b> in ${module?.name}.</p>`,
        };
      }).filter(
        ({ moduleName }) => payload.module_name.length === 0 || payload.module_name.includes(moduleName),
      );
      const page = pageOf(all, payload.page_index, payload.limit);
      // The total is sent as text and counts the filtered updates, '10' in that example, whatever
      // the size of the page.
      return ok({
        totalCount: String(all.length),
        data: Object.fromEntries(page.map((one, at) => [at + 1, one])),
      });
    }),
  },
};
