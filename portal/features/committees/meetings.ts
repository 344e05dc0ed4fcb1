/*
 * Answers the requests about committee meetings, from planning and moving them to attendance,
 * minutes, attachments and reminder mails. A request enters through the handler table at the end,
 * where only admits faculty and managed also finds the meeting and checks the right manage_meeting
 * before the handler proper runs. The handlers share the book that committeeBook gives for the
 * world and change its meetings, mails and templates in place. Times stay text and are turned into
 * minutes just to compare or subtract them. Changes of day or time go through move, which writes
 * the history that GetMeetingHistory reads.
 */
import { type Asked, type Handlers, notAllowed, ok, only, refused } from '#portal/handlers';
import { fullName } from '#portal/institute/people';
import { byId, listed, pageOf, sameId } from '#portal/lists';
import { clockTime, day, dayAndTime, readableDay, time } from '#portal/text';
import type { World } from '#portal/world';
import { committeeBook, keep, type Meeting, membersOf, nextId, rightsIn } from './committeeData';

/** "02:30:00 pm" gives minutes since midnight. */
function minutesOf(text: string) {
  // Without am or pm the hour is read on the 24-hour clock. With it, hour % 12 turns 12 into 0
  // before pm adds 12, so "12:05 am" gives 5, "12:05 pm" gives 725 and "02:30:00 pm" gives (2 +
  // 12) * 60 + 30 = 870. Text that doesn't match counts as 0.
  const [, hours = '0', minutes = '0', half = ''] = /^(\d+):(\d+)(?::\d+)?\s*([ap]m)?/i.exec(text) ?? [];
  return ((Number(hours) % (half ? 12 : 24)) + (half.toLowerCase() === 'pm' ? 12 : 0)) * 60 + Number(minutes);
}

/**
 * Days are compared as text, which works while they are written year first with padded months and
 * days. Today's meeting stays Upcoming while it runs and through its last minute: with an end at
 * 15:00, 900 > 900 is false, and 15:01 makes it Completed.
 */
function stateOf(world: World, meeting: Meeting) {
  const today = day(world.now());
  if (meeting.day !== today) return meeting.day < today ? 'Completed' : 'Upcoming';
  return minutesOf(time(world.now())) > minutesOf(meeting.to) ? 'Completed' : 'Upcoming';
}

const labels: Record<string, string> = { manage_meeting: 'Manage Meeting', manage_member: 'Manage Members' };

/**
 * Names, member count, status and access are worked out at each call, so they follow later changes
 * in the committee. The duration is in minutes: 02:30 pm to 03:15 pm gives 915 - 870 = 45.
 */
function record(world: World, userId: unknown, meeting: Meeting) {
  const { fields } = meeting;
  const organizer = byId(committeeBook(world).members, fields.organizedBy);
  return {
    meetingId: meeting.id,
    title: fields.title,
    committeeId: meeting.committeeId,
    committeeName: byId(committeeBook(world).committees, meeting.committeeId)?.title,
    startDateRaw: meeting.day,
    startTime: meeting.from,
    endTime: meeting.to,
    duration: minutesOf(meeting.to) - minutesOf(meeting.from),
    totalMembersCount: membersOf(world, meeting.committeeId).length,
    status: stateOf(world, meeting),
    memberStatus: meeting.answers[String(userId)] ?? '',
    access: rightsIn(world, meeting.committeeId, userId).map((right) => labels[right]),
    meetingAgenda: fields.agenda,
    meetingType: fields.meeting_type,
    meetingMode: fields.meeting_mode,
    location: fields.location,
    meetingLink: fields.link_to_join,
    meetingPassword: fields.password,
    organizedById: fields.organizedBy,
    organizedBy: organizer?.name,
    attachment_file_name_array: meeting.storedFiles,
    repeat: fields.repeat,
    repeat_data: fields.repeat_data,
    display_meeting_info_on_website: fields.display_meeting_info_on_website,
  };
}

function list({ payload, world }: Asked) {
  const { faculty_id: userId, committee_id, from_date, to_date } = payload;
  // With a committee_id, the meetings of that committee are taken; without one, those of
  // committees where the user holds a right or is a member. An empty status or date leaves that
  // filter out, both dates are inclusive, and the status must come in lower case, as 'completed'
  // or 'upcoming'.
  const found = committeeBook(world).meetings.filter(
    (meeting) =>
      (committee_id
        ? sameId(meeting.committeeId, committee_id)
        : rightsIn(world, meeting.committeeId, userId).length > 0 ||
          membersOf(world, meeting.committeeId).some((member) => sameId(member.userId, userId))) &&
      (!payload.status || stateOf(world, meeting).toLowerCase() === payload.status) &&
      (!from_date || from_date <= meeting.day) &&
      (!to_date || meeting.day <= to_date) &&
      String(meeting.fields.title).toLowerCase().includes(String(payload.meetingTitle).toLowerCase()),
  );
  const ordered = found.toSorted((one, other) => (one.day < other.day ? 1 : -1));
  const page = pageOf(ordered, payload.page_index, payload.limit);
  return ok({
    ...listed(
      page.map((meeting) => record(world, userId, meeting)),
      'meetingId',
    ),
    ...(committee_id && { manageMemberAccess: rightsIn(world, committee_id, userId) }),
  });
}

const mayManage = (world: World, meeting: Meeting | undefined, userId: unknown): meeting is Meeting =>
  meeting !== undefined && rightsIn(world, meeting.committeeId, userId).includes('manage_meeting');

/**
 * These parts of a payload don't go into fields. Committee, day and times have their own places on
 * Meeting, and a second copy in fields would go stale when move changes the meeting.
 */
const own = [
  'institute_id',
  'committee_id',
  'meeting_id',
  'start_date',
  'start_time',
  'end_time',
  'added_by',
];
const fieldsOf = ({ payload }: Asked) =>
  Object.fromEntries(Object.entries(payload).filter(([name]) => !own.includes(name)));

function create(asked: Asked) {
  const { payload, world, files, account } = asked;
  if (!rightsIn(world, payload.committee_id, payload.added_by).includes('manage_meeting'))
    return notAllowed();
  if (minutesOf(payload.end_time) <= minutesOf(payload.start_time))
    return ok({ status: 'failed', message: 'The meeting must end after its start.' });
  const { days = [], recurrences = 1 } = payload.repeat_data || {};
  // Noon at +05:30 is 06:30 UTC on the same calendar day, so getUTCDay below gives the weekday of
  // the date itself. Midnight at that offset would still be the day before in UTC.
  const start = new Date(`${payload.start_date}T12:00:00+05:30`);
  const dates = [payload.start_date];
  // The start date counts as the first of the recurrences, whatever its weekday. Weekdays run from
  // '1' for Monday to '7' for Sunday, as 0 || 7 is 7. From a Monday with days ['1', '3'] and 3
  // recurrences, ahead = 2 adds Wednesday and ahead = 7 the next Monday. The search ends after 365
  // days, so fewer dates may come out than were asked for.
  for (let ahead = 1; dates.length < Number(recurrences || 1) && ahead < 366; ahead++) {
    const date = new Date(start.getTime() + ahead * 86_400_000);
    if (days.includes(String(date.getUTCDay() || 7))) dates.push(day(date));
  }
  // The meetings made here share one series, by which rescheduleMeeting finds the linked ones. The
  // files are kept once and the meetings share the storedFiles array, so replace that array, as
  // updateMeetingDetails does, and don't change it in place.
  const series = nextId(world);
  const storedFiles = keep(world, files);
  for (const date of dates)
    committeeBook(world).meetings.push({
      id: nextId(world),
      series,
      committeeId: String(payload.committee_id),
      fields: fieldsOf(asked),
      day: date,
      from: payload.start_time,
      to: payload.end_time,
      attendance: {},
      answers: {},
      minutes: '',
      files: [],
      photos: [],
      storedFiles,
      moves: [{ id: nextId(world), on: world.now(), by: fullName(account), status: 'scheduled' }],
    });
  return ok({ status: 'Completed', message: 'Meeting created successfully.' });
}

/**
 * Nothing is recorded when day and times are unchanged, so saving other details leaves the history
 * as it was. Otherwise the older entries turn to 'rescheduled' and the new one goes in front,
 * which keeps moves newest first with a single 'scheduled' entry.
 */
function move(world: World, meeting: Meeting, by: string, to: Pick<Meeting, 'day' | 'from' | 'to'>) {
  if (meeting.day === to.day && meeting.from === to.from && meeting.to === to.to) return;
  for (const one of meeting.moves) one.status = 'rescheduled';
  meeting.moves.unshift({ id: nextId(world), on: world.now(), by, status: 'scheduled' });
  Object.assign(meeting, to);
}

/** For whoever manages the meetings of its committee. */
const managed = (answer: (meeting: Meeting, asked: Asked) => ReturnType<typeof ok>) =>
  only('faculty', (asked) => {
    const { payload, world, account } = asked;
    const meeting = byId(committeeBook(world).meetings, payload.meeting_id ?? payload.meetingId);
    return mayManage(world, meeting, account.id) ? answer(meeting, asked) : notAllowed();
  });

const attendees = (world: World, meeting: Meeting) =>
  membersOf(world, meeting.committeeId).map(({ userId, name, role }) => {
    const [firstName = '', ...rest] = name.split(' ');
    const { status = '', excused = '', late_joined = '', remark = '' } = meeting.attendance[userId] ?? {};
    return {
      userId,
      firstName,
      lastName: rest.join(' '),
      role,
      attendanceStatus: status,
      isExcused: excused,
      lateJoined: late_joined,
      remarks: remark,
    };
  });

const fill = (text: string, world: World, meeting: Meeting) => {
  // None of the four values taken here depends on the user id, so record needs no real one.
  const { title, committeeName, organizedBy, meetingLink } = record(world, '', meeting);
  const values: Record<string, unknown> = {
    Meeting_name: title,
    Committee_name: committeeName,
    Meeting_date: meeting.day,
    Meeting_start_time: meeting.from,
    Meeting_link: meetingLink,
    Meeting_organizer: organizedBy,
  };
  // A placeholder without a value stays as written: for a meeting titled Budget, '{Meeting_name}
  // {Room}' becomes 'Budget {Room}'.
  return text.replace(/\{(\w+)\}/g, (whole, name) => String(values[name] ?? whole));
};

const decoded = (text: string) => Buffer.from(text, 'base64').toString('utf8');

function remind(meeting: Meeting, { payload, world, account }: Asked) {
  // 'custom' takes the members picked in memberIdArray, 'all' takes everyone, and another
  // sendToType takes those without an answer. Filtering starts from the committee, so a picked id
  // outside it gets no mail.
  const members = membersOf(world, meeting.committeeId).filter(({ userId }) =>
    payload.sendToType === 'custom'
      ? payload.memberIdArray.includes(userId)
      : payload.sendToType === 'all' || !meeting.answers[userId],
  );
  if (members.length === 0) return ok({ status: 'failed', message: 'Nobody would get this mail.' });
  const { mails, templates } = committeeBook(world);
  const [subject, content] = [decoded(payload.subject), decoded(payload.content)];
  mails.push({
    id: nextId(world),
    meetingId: meeting.id,
    on: world.now(),
    by: fullName(account),
    to: members.map(({ name }) => `${name.toLowerCase().replaceAll(' ', '.')}@example.org`),
    subject: fill(subject, world, meeting),
    content: fill(content, world, meeting),
  });
  // The template keeps the text from before fill, so its placeholders can serve another meeting.
  if (payload.isSavedAsTemplate)
    templates.push({ id: nextId(world), name: payload.templateName, subject, content });
  return ok({ status: 'success', message: 'Reminder sent successfully.' });
}

const files = (records: { id: string; path: string }[]) =>
  Object.fromEntries(
    records.map(({ id, path }) => [
      id,
      { attachment_id: id, attachment_name: path.split('/').at(-1), attachment_path: path },
    ]),
  );

/**
 * Decodes base64 into a kept file and gives back its URL, which the caller stores as path. An
 * extension other than pdf is taken as an image type: 'png' gives 'image/png'.
 */
const keepText = (world: World, content: string, extension: string) =>
  world.url(
    world.keepFile({
      name: `minutes.${extension}`,
      type: extension === 'pdf' ? 'application/pdf' : `image/${extension}`,
      bytes: new Uint8Array(Buffer.from(content, 'base64')),
    }),
  );

export const meetings: Handlers = {
  'api-app/CommitteAndMeeting/CommitteeAndMeeting.php': {
    getMeetingList: only('faculty', list),
    createMeeting: only('faculty', create),
    updateMeetingDetails: managed((meeting, asked) => {
      const { payload, world, account } = asked;
      // Names missing from the payload keep their old values. By now managed has checked the right
      // in the old committee; the next line may hand the meeting to another.
      Object.assign(meeting.fields, fieldsOf(asked));
      meeting.committeeId = String(payload.committee_id);
      meeting.storedFiles = [
        ...meeting.storedFiles.filter((file) => !payload.removeAttachmentArray.includes(file)),
        ...keep(world, asked.files),
      ];
      const to = { day: payload.start_date, from: payload.start_time, to: payload.end_time };
      move(world, meeting, fullName(account), to);
      return ok({ message: 'Meeting updated successfully.' });
    }),
    rescheduleMeeting: managed((meeting, { payload, world, account }) => {
      const times = { from: payload.start_time, to: payload.end_time };
      const others = committeeBook(world).meetings.filter(
        (one) => payload.update_time_in_linked_meeting === 'yes' && one.series === meeting.series,
      );
      // Linked meetings take the new times but keep their own days; the new day goes to the named
      // meeting alone. Without 'yes' the list is empty.
      for (const one of others) move(world, one, fullName(account), { day: one.day, ...times });
      move(world, meeting, fullName(account), { day: payload.start_date, ...times });
      return ok();
    }),
    GetMeetingHistory: managed(({ moves }) => {
      const { data, sortedIdArray } = listed(
        moves.map(({ id, on, by, status }) => ({
          uniqueid: id,
          scheduledOn: `${readableDay(on)}, ${clockTime(time(on))}`,
          scheduledBy: by,
          status,
        })),
        'uniqueid',
      );
      return ok({ data, sequenceIDArray: sortedIdArray });
    }),
    getMeetingAttendanceList: only('faculty', ({ payload, world }) => {
      const meeting = byId(committeeBook(world).meetings, payload.meeting_id);
      if (!meeting) return refused('This meeting is not known.');
      const all = attendees(world, meeting);
      const page = pageOf(all, payload.page_index, payload.limit);
      return ok({ data: Object.fromEntries(page.map((one, at) => [at + 1, one])), totalCount: all.length });
    }),
    submitMeetingAttendance: managed((meeting, { payload }) => {
      // Entries are merged by user id: a member who is sent gets a whole new entry, and one who
      // isn't keeps the old. Invalid JSON throws before anything changes.
      Object.assign(meeting.attendance, JSON.parse(payload.attendance_data));
      return ok();
    }),
    getIndividualMeetingDetails: only('faculty', ({ payload, world }) => {
      const meeting = byId(committeeBook(world).meetings, payload.meeting_id);
      if (!meeting) return refused('This meeting is not known.');
      return ok({
        data: {
          momDescription: meeting.minutes,
          attachments: files(meeting.files),
          photos: files(meeting.photos),
        },
      });
    }),
    updateMeetingMOM: managed((meeting, { payload }) => {
      meeting.minutes = decoded(payload.description);
      return ok({ message: 'Minutes saved successfully.' });
    }),
    updateMeetingAttachment: managed((meeting, { payload, world }) => {
      meeting.files.push({ id: nextId(world), path: keepText(world, payload.file, payload.extension) });
      return ok({ message: 'Attachment added successfully.' });
    }),
    uploadMeetingPhotos: managed((meeting, { payload, world }) => {
      for (const { file, extension } of JSON.parse(payload.photos_data))
        meeting.photos.push({ id: nextId(world), path: keepText(world, file, extension) });
      return ok({ message: 'Photo added successfully.' });
    }),
    removeMeetingAttachment: managed((meeting, { payload }) => {
      meeting.files = meeting.files.filter(({ id }) => !sameId(id, payload.attachment_id));
      return ok({ message: 'Attachment removed successfully.' });
    }),
    removeMeetingPhoto: managed((meeting, { payload }) => {
      meeting.photos = meeting.photos.filter(({ path }) => !path.endsWith(payload.attachment_name));
      return ok({ message: 'Photo removed successfully.' });
    }),
    GetMailTemplateList: only('faculty', ({ world }) =>
      ok({
        data: Object.fromEntries(
          committeeBook(world).templates.map(({ id, name, subject, content }) => [
            id,
            { uniqueid: id, template_name: name, subject, content },
          ]),
        ),
      }),
    ),
    UpdateMailTemplate: only('faculty', ({ payload, world }) => {
      const template = byId(committeeBook(world).templates, payload.templateId);
      if (!template) return refused('This template is not known.');
      Object.assign(template, {
        name: payload.template_name,
        subject: payload.subject,
        content: decoded(payload.content),
      });
      return ok();
    }),
    DeleteMailTemplate: only('faculty', ({ payload, world }) => {
      const book = committeeBook(world);
      book.templates = book.templates.filter(({ id }) => !sameId(id, payload.templateId));
      return ok();
    }),
    sendMeetingReminderMail: managed(remind),
    GetMeetingMailHistory: managed((meeting, { world }) => {
      // Mails are pushed in the order of sending, so reversing the filtered copy puts the latest
      // first.
      const { data, sortedIdArray } = listed(
        committeeBook(world)
          .mails.filter(({ meetingId }) => meetingId === meeting.id)
          .toReversed()
          .map(({ id, on, by, to }) => ({
            uniqueid: id,
            mailDateTime: dayAndTime(on),
            senderName: by,
            email_id_array: to,
          })),
        'uniqueid',
      );
      return ok({ data, sequenceIDArray: sortedIdArray });
    }),
  },
};
