/*
 * Serves the events to those who look at them and take part: lists, details, registration and the
 * check of tickets at the door. Both lists run through listOf, which filters, pages and shapes the
 * events it is handed. Requests about a single event go through ofEvent, inside a wrapper from own
 * or only. Registration adds a participant to the event, and markPresent later reads that
 * participant's payment status and records the slots attended.
 */
import { type Asked, failed, type Handler, type Handlers, ok, only, own, refused } from '#portal/handlers';
import { fullName } from '#portal/institute/people';
import { studentById } from '#portal/institute/roll';
import { byId, listed, pageOf, sameId } from '#portal/lists';
import { clockTime, day, readableDay } from '#portal/text';
import type { World } from '#portal/world';
import {
  allEvents,
  eventCategories,
  eventFile,
  type InstituteEvent,
  keepEventFile,
  newEventId,
  newParticipant,
  type Participant,
  participantOf,
  type Slot,
} from './eventData';

/**
 * Gives an empty name when the poster is not among the faculty, so the event can still be shown.
 */
const posterOf = (event: InstituteEvent, world: World) => {
  const poster = byId(world.faculty, event.postedBy);
  return poster ? fullName(poster) : '';
};

/** The two parts of the address of an event's public page. */
const publicPage = (event: InstituteEvent, world: World) => ({
  eventOnWebsite: event.onWebsite ? 'yes' : 'no',
  displayOnWebsite: event.onWebsite ? 'Yes' : 'No',
  eventInstituteUlr: world.institute(event.instituteId)?.shortName.toLowerCase() ?? '',
  eventUrl: event.title.toLowerCase().replace(/[^a-z0-9]+/g, '-'),
});

/**
 * One entry of a list. The user matters only for paymentStatus, which stays empty for someone who
 * has not registered.
 */
const shown = (event: InstituteEvent, userId: unknown, world: World) => ({
  uniqueId: event.id,
  eventTitle: event.title,
  facultyId: event.postedBy,
  facultyName: posterOf(event, world),
  startDate: day(event.start),
  startDateReadable: readableDay(event.start),
  eventLocation: event.place,
  amount: String(event.amount),
  paymentStatus: participantOf(event, userId)?.paymentStatus ?? '',
  bannerImage: event.banner && eventFile(world, event, event.banner),
  eventIid: event.instituteId,
  ...publicPage(event, world),
});

/**
 * Every filter the payload leaves out lets all events through, and those present must all hold.
 * The institute is the exception, being compared in any case.
 */
function listOf({ payload, world }: Asked, events: InstituteEvent[]) {
  // Days are compared as text, so fromDate and toDate must have the same form as the result of
  // day, and text order must be date order. Today's events are not upcoming ones, since that test
  // is strict.
  const today = day(world.now());
  const { fromDate: from, toDate: to, eventType, eventCategory, Payment } = payload;
  // The payload names a category by id, while events carry its name. An id that is not known gives
  // undefined here, and then no event with a category name matches.
  const category = byId(eventCategories(world), eventCategory)?.name;
  const found = events.filter(({ start, ...event }) => {
    const date = day(start);
    return (
      sameId(event.instituteId, payload.iid) &&
      (!payload.today || date === today) &&
      (!payload.upcoming || date > today) &&
      (!from || date >= from) &&
      (!to || date <= to) &&
      event.title.toLowerCase().includes(String(payload.searchTitle ?? '').toLowerCase()) &&
      (!eventType || event.type === eventType) &&
      (!eventCategory || event.category === category) &&
      (!Payment || Payment === (event.amount > 0 ? 'paid' : 'free'))
    );
  });
  const user = payload.userId ?? payload.facultyId;
  // Paging comes after filtering, and totalCount below takes found rather than page, so the caller
  // learns how many matches there are across all pages.
  const page = pageOf(found, payload.pageIndex, payload.limitPerPage);
  return ok({
    ...listed(
      page.map((event) => shown(event, user, world)),
      'uniqueId',
    ),
    totalCount: found.length,
  });
}

/**
 * Midday in India stands in for the time of the slot's date, far from either midnight. An empty
 * start or end time is passed on as it is, without clockTime. Guests go out twice: the array holds
 * their order, the object their data by id.
 */
const slotRecord = (slot: Slot, world: World) => ({
  uniqueId: slot.id,
  redableDate: readableDay(new Date(`${slot.date}T12:00:00+05:30`)),
  readableStartTime: slot.startTime && clockTime(slot.startTime),
  readableEndTime: slot.endTime && clockTime(slot.endTime),
  venue: slot.venue,
  subject: slot.subject,
  event_link: slot.link,
  link_id: slot.linkId,
  link_password: slot.linkPassword,
  event_guest_id_array: slot.guests.map(({ id }) => id),
  event_guest_object: Object.fromEntries(
    slot.guests.map((guest) => [
      guest.id,
      {
        first_name: guest.firstName,
        last_name: guest.lastName,
        profile_pic: guest.picture,
        filePath: world.url('pictures/dp'),
      },
    ]),
  ),
});

/** For the event that the payload names, of whichever institute. */
const ofEvent =
  (answer: (event: InstituteEvent, asked: Asked) => ReturnType<Handler>): Handler =>
  (asked) => {
    // Nothing about the account is checked here; own or only does that around each use below.
    const event = byId(allEvents(asked.world), asked.payload.eventId ?? asked.payload.event_id);
    return event ? answer(event, asked) : refused('This event is not there any more.');
  };

/**
 * What depends on the user comes from participant. Without one, registered is false,
 * transactionCount is 0 and payment_status is empty. Pictures go out as bare names beside a
 * separate path, unlike the full addresses in the lists.
 */
const details = ofEvent((event, { payload, world }) => {
  const participant = participantOf(event, payload.InputUserId);
  const { data, sortedIdArray } = listed(
    event.slots.map((slot) => slotRecord(slot, world)),
    'uniqueId',
  );
  return ok({
    data: {
      UniqueId: event.id,
      Title: event.title,
      Description: event.description,
      TANDC: event.terms,
      TypeOfEvent: event.type,
      Categories: event.category,
      StartDate: day(event.start),
      startDateReadable: readableDay(event.start),
      Location: event.place,
      facultyName: posterOf(event, world),
      FacultyId: event.postedBy,
      amount: String(event.amount),
      payment_status: participant?.paymentStatus ?? '',
      registered: !!participant,
      transactionCount: participant?.attempts.length ?? 0,
      showCertificate: participant?.certificate ?? false,
      BannerFilePath: eventFile(world, event),
      BannerImageName: event.banner,
      otherFilePath: eventFile(world, event),
      imageCaption: event.pictures.map(({ name, caption }) => ({
        AttachmentName: name,
        CaptionText: caption,
      })),
      otherFiles: event.files,
    },
    scheduleDetails: { data, sortedIdArray },
    coordinatorDetails: {
      data: Object.fromEntries(
        event.coordinators.map(({ staffId, access }, at) => [
          String(at + 1),
          { userId: staffId, userAccess: access },
        ]),
      ),
    },
  });
});

/**
 * The unique_id is the key under which register expects the answer to this field. No maximum
 * length gives an empty text, and a field without options gets an empty list.
 */
const fieldRecord = ({ id, type, text, required, maxLength, options }: InstituteEvent['fields'][number]) => ({
  unique_id: id,
  field_type: type,
  configuration: {
    componentText: text,
    required: required ? 'YES' : 'NO',
    maxLength: maxLength ? String(maxLength) : '',
    optionData: options?.map((optionText) => ({ optionText })) ?? [],
  },
});

/**
 * Sends two things together: who has registered, by participant id, and the fields that a new
 * participant has to fill in.
 */
const participants = ofEvent((event) =>
  ok({
    data: Object.fromEntries(
      event.participants.map(({ id, userId }) => [id, { uniqueId: id, uniqueUserId: userId }]),
    ),
    customRegistrationForm: {
      data: Object.fromEntries(event.fields.map((one) => [one.id, fieldRecord(one)])),
    },
  }),
);

const register = own(
  'added_by',
  ofEvent((event, { payload, files, account, world }) => {
    // One registration per account and event. The id comes from the account, not from the payload.
    if (participantOf(event, account.id)) return failed('You have already registered for this event.');
    // The fee the user saw must still be the fee of the event: "500" passes against 500 and fails
    // once it is 600. A payload without an amount gives NaN, which fails even for a free event.
    if (Number(payload.amount) !== event.amount) return failed('The fee of this event is another one.');
    // A copy, so that adding the names of files leaves the payload alone; if no answers were sent,
    // it starts empty.
    const answers = { ...payload.custom_field_response };
    // The files come before the check for missing answers, because a required upload counts as
    // answered through its stored name. The account id in front keeps apart two people's files
    // with the same name.
    for (const { field, name, type, bytes } of files) {
      const kept = `${account.id}-${name}`;
      keepEventFile(world, event, { name: kept, type, bytes });
      answers[field] = kept;
    }
    // Works for texts and lists alike, as both have a length: an empty text, an empty list and no
    // answer all count as missing. Only the first such field is named.
    const missing = event.fields.find(({ id, required }) => required && !answers[id]?.length);
    if (missing) return failed(`"${missing.text}" is missing.`);
    // A paid event starts as "pending", which markPresent turns away; a free one has no status and
    // can be used at once.
    const participant = newParticipant({
      id: newEventId(world),
      userId: account.id,
      answers,
      paymentStatus: event.amount > 0 ? 'pending' : '',
    });
    event.participants.push(participant);
    return ok({
      status: 'success',
      message: 'You have registered for this event.',
      event_participant_UID: participant.id,
    });
  }),
);

/** What the code of a participant's ticket says. */
export const ticketCode = (event: InstituteEvent, { id, customId }: Participant) =>
  `${event.yearId}-${event.id}-${id}-${customId}`;

/** Only organisers mark who is there, and nobody twice in the same slot. */
const markPresent = only(
  'faculty',
  ofEvent((event, { payload, account, world }) => {
    // Being a coordinator is not enough: the access list must include the participants as well.
    // The poster of the event needs neither.
    const helps = event.coordinators.some(
      ({ staffId, access }) => staffId === account.id && access.includes('event participants'),
    );
    if (!helps && event.postedBy !== account.id) return refused('You do not organise this event.');
    // An empty list falls back to an empty id instead of failing on a missing first entry.
    const [{ userParticipantId = '' } = {}] = payload.userDetails;
    const participant = byId(event.participants, userParticipantId);
    const slot = byId(event.slots, payload.sloatId);
    // The ticket's own customId must match besides the participant's id. Unknown slot, unknown
    // participant and wrong code share one message.
    if (!slot || !participant || participant.customId !== payload.customeId)
      return refused('Invalid Ticket!');
    if (participant.paymentStatus === 'pending') return refused('The fee of this ticket is not paid.');
    // Attendance is kept by slot, so the same ticket still works for another slot of the event.
    if (participant.present.has(slot.id)) return refused('This ticket has been used already.');
    // Marked only after all the checks, so a refused attempt does not use up the ticket.
    participant.present.add(slot.id);
    // A participant without an account may still be on the roll; if found in neither, the names
    // are empty and the mark stands.
    const person =
      world.accounts.find(({ id }) => id === participant.userId) ??
      studentById(world, participant.userId)?.student;
    return ok({ data: { userFirstName: person?.firstName ?? '', userLastName: person?.lastName ?? '' } });
  }),
);

/** Events, and taking part in them. */
export const events: Handlers = {
  'api-app/event/postEvent.php': {
    // Both lists take the same filters and paging from listOf; the registered one merely hands in
    // fewer events.
    getEventDashboardList: (asked) => listOf(asked, allEvents(asked.world)),
    getRegisteredEventList: own(
      'facultyId',
      (asked) =>
        listOf(
          asked,
          allEvents(asked.world).filter((event) => participantOf(event, asked.payload.facultyId)),
        ),
      'parents',
    ),
  },
  'api-app/event/EventCategory/eventCategory.php': {
    // Here the categories are keyed by their own id with the order sent separately, whereas the
    // staff's list in eventPosting is keyed by position.
    GetEventCategoryManagementGrantAccess({ payload, world }) {
      const found = eventCategories(world).filter(({ instituteId }) => sameId(instituteId, payload.iid));
      const { data, sortedIdArray } = listed(
        found.map(({ id, name }) => ({ categoryId: id, category_name: name })),
        'categoryId',
      );
      return ok({ data, sequenceIdArray: sortedIdArray, totalCount: found.length });
    },
  },
  'api-app/management/management.php': {
    GetInstructorAssignedInstituteIdArray: only('faculty', ({ account }) =>
      ok({ data: [account.instituteId] }),
    ),
  },
  'api-app/eventPost/eventPost.php': {
    getEventIndividualEventDetails: own('InputUserId', details, 'parents'),
    eventDetailGetParticipantList: own('userId', participants, 'parents'),
    eventAddParticipantList: register,
    eventAddUpdateParticipantAttendanceStatus: markPresent,
  },
};
