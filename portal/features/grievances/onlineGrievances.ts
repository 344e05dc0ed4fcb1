/*
 * Lets users raise grievances and follow them, and lets members of the redressal cell decide on
 * them. All handlers work on one list in the world, where a new grievance starts undecided, is
 * then accepted or declined, and if accepted moves on to in progress or closed. `record` turns an
 * entry into the form both sides receive, though the person who raised it gets it without remarks.
 * Lists are filtered first, then reversed so that the newest comes first, and then cut to a page.
 */
import {
  type Asked,
  failed,
  type Handlers,
  notAllowed,
  ok,
  only,
  own,
  refused,
  type UploadedFile,
} from '#portal/handlers';
import { fullName } from '#portal/institute/people';
import { byId, listed, pageOf, sameId } from '#portal/lists';
import { paper } from '#portal/paper';
import { clockTime, day, dayAndTime, readableDay, time } from '#portal/text';
import { part, type World } from '#portal/world';
import { committeeBook } from '../committees/committeeData';

interface Grievance {
  id: string;
  userId: string;
  subject: string;
  description: string;
  registered: Date;
  /** Paths of the files that came with it. */
  files: { name: string; path: string }[];
  /** "" until the cell has decided; then 1 declined, 2 accepted, 3 in progress, 4 closed. */
  status: '' | '1' | '2' | '3' | '4';
  committeeIds: string[];
  remarks: { on: Date; by: string; text: string }[];
  feedback: string[];
}

export const grievances = part((world): Grievance[] => {
  // `more` is spread last, so whatever a sample gives replaces the default above it.
  const grievance = (id: string, userId: string, subject: string, more: Partial<Grievance>): Grievance => ({
    id,
    userId,
    subject,
    description: 'It has been so for three weeks, and the office has no answer. Please look into it.',
    registered: world.inDays(-9, '11:20'),
    files: [],
    status: '',
    committeeIds: [],
    remarks: [],
    feedback: [],
    ...more,
  });
  const report = world.keepFile({ name: 'report.pdf', type: 'application/pdf', bytes: paper('Report') });
  return [
    grievance('601', '312', 'The projector in room 204 flickers', {
      status: '3',
      committeeIds: ['42'],
      files: [{ name: 'report.pdf', path: report }],
      remarks: [{ on: world.inDays(-6, '10:05'), by: 'Prakash Gaikwad', text: 'A technician is asked for.' }],
    }),
    grievance('602', '311', 'No drinking water on the third floor', {
      status: '4',
      registered: world.inDays(-40, '09:15'),
      remarks: [{ on: world.inDays(-30, '16:40'), by: 'Sunita Rao', text: 'The filter was replaced.' }],
    }),
    grievance('603', '4117', 'Library closes before the evening classes end', {}),
    grievance('604', '312', 'Parking behind the workshop is blocked by a container', {}),
  ];
});

/**
 * An account that can't be found leaves the personal fields undefined and the source 'student', as
 * only the kind 'faculty' gives the other value.
 */
function record(world: World, grievance: Grievance) {
  const raiser = world.accounts.find(({ id }) => id === grievance.userId);
  // Remarks become an object keyed from 1 in the order they were added, not an array.
  const remarks = grievance.remarks.map(({ on, by, text }, at) => [
    at + 1,
    { added_on: `${readableDay(on)} | ${clockTime(time(on))}`, userName: by, remark: text },
  ]);
  // The quotation marks in `AssignedCommittee` are part of the key: committee 42 is sent under
  // "42" with its quotes.
  return {
    Uniqueid: grievance.id,
    Subject: grievance.subject,
    Description: grievance.description,
    DateRegistered: dayAndTime(grievance.registered),
    Status: grievance.status,
    source: raiser?.kind === 'faculty' ? 'faculty_account' : 'student',
    attachmentJson: grievance.files.map(({ name }) => name),
    attachment: grievance.files.map(({ path }) => ({ filepath: world.url(path) })),
    AssignedCommittee: grievance.committeeIds.map((id) => ({
      [`"${id}"`]: byId(committeeBook(world).committees, id)?.title,
    })),
    Firstname: raiser?.firstName,
    Lastname: raiser?.lastName,
    Role: raiser?.role,
    Branch: 'Computer Engineering',
    MobileNumber: raiser?.mobileNumber,
    Emailid: raiser?.email,
    remarkObject: Object.fromEntries(remarks),
  };
}

/**
 * A status missing here reads as 'Pending' in `ownOnes`. That covers the undecided as well as 1
 * and 2, so the person who raised it doesn't learn of the decision from this filter.
 */
const names: Record<string, string> = { 3: 'In Progress', 4: 'Closed' };

function ownOnes({ payload, world }: Asked) {
  // The filter arrives as names joined by commas. 'Pending,Closed' finds the statuses "", 1, 2 and
  // 4, and leaves out 3.
  const wanted = String(payload.status).split(',');
  const found = grievances(world).filter(
    ({ userId, status, subject }) =>
      sameId(userId, payload.userId) &&
      wanted.includes(names[status] ?? 'Pending') &&
      subject.toLowerCase().includes(String(payload.subject).toLowerCase()),
  );
  // `toReversed` makes a copy, so a filtered list or the stored one can be passed without its
  // order changing.
  const page = pageOf(found.toReversed(), payload.page_index, payload.limit);
  // Whoever raised it reads no remarks.
  const { data, sortedIdArray } = listed(
    page.map((one) => ({ ...record(world, one), remarkObject: undefined })),
    'Uniqueid',
  );
  return ok({ data: { ...data, sortedIds: sortedIdArray } });
}

const keep = (world: World, files: UploadedFile[]) =>
  files.map((file) => ({ name: file.name, path: world.keepFile(file) }));

function add({ payload, world, files }: Asked) {
  // Checked before anything is stored, so a refused grievance leaves no files behind.
  if (!payload.subject || !payload.description) return failed('Subject and description are needed.');
  // The id follows the length of the list: with the four samples in place the next one is 605.
  // This holds as long as grievances are never removed.
  grievances(world).push({
    id: String(601 + grievances(world).length),
    userId: String(payload.userId),
    subject: payload.subject,
    description: payload.description,
    registered: world.now(),
    files: keep(world, files),
    status: '',
    committeeIds: [],
    remarks: [],
    feedback: [],
  });
  return ok({ status: 'success', message: 'Grievance added successfully.' });
}

/**
 * Membership needs both a faculty account and the 'management' grant. The same test guards the
 * cell's actions and answers `grievance_getAccessDetails`, which sends it as text.
 */
const isMember = ({ account }: Pick<Asked, 'account'>) =>
  account.kind === 'faculty' && account.grants.includes('management');

/** For the members of the redressal cell. */
const cell = (answer: (asked: Asked) => ReturnType<typeof ok>) =>
  only('faculty', (asked) => (isMember(asked) ? answer(asked) : notAllowed()));

/**
 * `Total` counts everything found, before the page is cut. The keys number the rows within the
 * page, so they begin at 1 on each page.
 */
const pageOfAll = ({ payload, world }: Asked, all: Grievance[]) =>
  ok({
    Total: all.length,
    data: Object.fromEntries(
      pageOf(all.toReversed(), payload.page_index, payload.limit).map((one, at) => [
        at + 1,
        record(world, one),
      ]),
    ),
  });

/** "31-01-2027" gives "2027-01-31". */
const readDay = (text: string) => text.split('-').reverse().join('-');

/**
 * Lists decided grievances whose status is among those asked for, such as '2,3'. Dates are
 * compared as text, which works because year, month and day stand in that order: '01-02-2027'
 * becomes '2027-02-01', which sorts after '2027-01-31'. Both ends are included, and a missing one
 * leaves that side open.
 */
function accepted(asked: Asked) {
  const { status, startDate, endDate } = asked.payload;
  return pageOfAll(
    asked,
    grievances(asked.world).filter(
      (one) =>
        one.status !== '' &&
        String(status).split(',').includes(one.status) &&
        (!startDate || readDay(startDate) <= day(one.registered)) &&
        (!endDate || day(one.registered) <= readDay(endDate)),
    ),
  );
}

function update({ payload, world, account }: Asked) {
  const grievance = byId(grievances(world), payload.unique_id);
  if (!grievance) return refused('This grievance is not known.');
  const isDecision = ['1', '2'].includes(String(payload.status));
  // A decision, 1 or 2, is accepted only while the grievance is undecided, and any other status
  // only once it has been decided. So "" to 2 and 2 to 3 pass, while 2 to 1 and "" to 3 fail.
  if (isDecision !== (grievance.status === '')) return failed('This grievance is decided already.');
  // Must come after the check above, which lets 1 to 3 through; this line makes declining final.
  if (grievance.status === '1') return failed('This grievance was declined.');
  grievance.status = payload.status;
  if (payload.remark)
    grievance.remarks.push({ on: world.now(), by: fullName(account), text: payload.remark });
  return ok({ status: 'success' });
}

export const onlineGrievances: Handlers = {
  'api-app/grievance/grievance.php': {
    addMyGrievance: own('userId', add),
    getMyGrievances: own('userId', ownOnes),
    addMyGrievanceFeedback: own('userId', ({ payload, world }) => {
      const grievance = byId(grievances(world), payload.grievanceId);
      // `own` looks at the user named in the payload, so the grievance itself must still be
      // matched to that user. An unknown id gets the same answer as somebody else's grievance.
      if (!grievance || !sameId(grievance.userId, payload.userId)) return notAllowed();
      grievance.feedback.push(payload.feedback);
      return ok();
    }),
    grievance_getAccessDetails: own('facultyId', (asked) => ok({ isAdmin: String(isMember(asked)) })),
    getGrievancesCount: cell(({ world }) => {
      // Counts the grievances in any of the given states. The total is taken over 2, 3 and 4, so
      // undecided and declined ones are in none of the figures. The samples give 2 in total: none
      // pending, one in progress and one closed.
      const count = (...states: string[]) =>
        grievances(world).filter(({ status }) => states.includes(status)).length;
      return ok({
        data: {
          TotalGrievances: count('2', '3', '4'),
          PendingGrievances: count('2'),
          InprogressGrievances: count('3'),
          ClosedGrievances: count('4'),
        },
      });
    }),
    getApprovedGrievances: cell(accepted),
    getNewGrievances: cell((asked) =>
      pageOfAll(
        asked,
        grievances(asked.world).filter(({ status }) => status === ''),
      ),
    ),
    updateGrievanceStatus: cell(update),
    assignCommiteeToGrievance: cell(({ payload, world }) => {
      const grievance = byId(grievances(world), payload.unique_id);
      if (!grievance) return refused('This grievance is not known.');
      // The new list replaces the old one. Splitting an empty text gives one empty entry, which
      // the filter drops, so sending no ids clears the assignment.
      grievance.committeeIds = String(payload.committee_ids).split(',').filter(Boolean);
      return ok();
    }),
  },
};
