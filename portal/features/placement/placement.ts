/*
 * Serves a learner's view of training and placement: openings, trainings, interviews,
 * organizations and the placement profile. The table at the end ties each action to its handler,
 * and own is given the payload field that names the person. The handlers share
 * placementBook(world) and change its records in place, so a later request sees what an earlier
 * one did. Openings and trainings keep their files in sets under the id of the learner who added
 * them, and entries without an ownerId count as the institute's. The two main lists build the
 * outgoing record first and filter largely on that, then cut out a page.
 */
import { type Asked, failed, type Handlers, notAllowed, ok, own, refused } from '#portal/handlers';
import { byId, listed, pageOf, sameId } from '#portal/lists';
import { clockTime, day, dayAndTime, readableDay } from '#portal/text';
import type { World } from '#portal/world';
import {
  addSets,
  categories,
  type FileSet,
  folder,
  nextId,
  type Opening,
  placementBook,
  profileSections,
  type Step,
  type Training,
  withoutFiles,
} from './placementData';

/**
 * The steps are keyed by their place, counted from 1, so the oldest step stands under 1.
 */
const history = (steps: Step[]) =>
  Object.fromEntries(
    steps.map(({ by, status, comment, on }, at) => [
      at + 1,
      { userName: by, status, comment, added_on: dayAndTime(on) },
    ]),
  );

/**
 * The default lets callers pass the sets of a learner who has none, which count as 0.
 */
const countFiles = (sets: FileSet[] = []) =>
  sets.reduce((sum, { attachmentArray }) => sum + attachmentArray.length, 0);

const organizationOf = (world: World, { organizationId }: Opening) =>
  byId(placementBook(world).organizations, organizationId);

/**
 * The last step of an application decides. Without one, the learner's own opening reads 'Self
 * Added' and any other gives an empty text. The filter in openings takes that empty text to mean
 * not applied, so it must stay empty.
 */
const lastStatus = (opening: Opening, learnerId: string) =>
  opening.applications[learnerId]?.steps.at(-1)?.status ??
  (opening.ownerId === learnerId ? 'Self Added' : '');

/**
 * Used both to filter and to show, so the type is in lower case here and filterType has to be so
 * too. A missing deadline goes out as a date of zeros.
 */
const openingRow = (world: World, learnerId: string, opening: Opening) => ({
  unique_id: opening.id,
  title: opening.fields.position,
  organisationName: organizationOf(world, opening)?.name,
  type: String(opening.fields.type).toLowerCase(),
  job_location: opening.fields.jobLocation,
  offered_ctc: opening.fields.offered_CTC,
  application_deadline: opening.fields.to_date || '0000-00-00',
  added_by_role: opening.ownerId ? 'learner' : 'institute',
  applicantsStatus: lastStatus(opening, learnerId),
  attachmentsCount: 0,
  applicantsAttachmentCount: countFiles(opening.sets[learnerId]),
});

function openings({ payload, world }: Asked) {
  const id = String(payload.student_id);
  // An opening that another learner added is left out before any filter counts. An empty filter
  // lets everything pass. A filterStatus other than 'applied' picks the openings without a status,
  // and self-added ones count as applied because theirs is not empty.
  const found = placementBook(world).openings.filter((opening) => {
    const row = openingRow(world, id, opening);
    // Text that is no number becomes NaN, which fails both comparisons, so such an opening drops
    // out as soon as a minimum or maximum is given.
    const ctc = Number(opening.fields.offered_CTC);
    return (
      (!opening.ownerId || opening.ownerId === id) &&
      `${row.title} ${row.organisationName}`.toLowerCase().includes(payload.filterSearch.toLowerCase()) &&
      (!payload.filterType || row.type === payload.filterType) &&
      (!payload.addedByRole || row.added_by_role === payload.addedByRole) &&
      (!payload.filterStatus || (payload.filterStatus === 'applied') === (row.applicantsStatus !== '')) &&
      (!payload.ctc_min || ctc >= Number(payload.ctc_min)) &&
      (!payload.ctc_max || ctc <= Number(payload.ctc_max))
    );
  });
  // New openings are pushed to the end, so the reversal puts the newest first. An offset of 20 and
  // a limit of 10 give the 21st to the 30th. Both must be numbers: with texts the plus would join
  // them. The total below still counts all that was found.
  const page = found.toReversed().slice(payload.offset, payload.offset + payload.limit);
  return ok({
    ...listed(
      page.map((opening) => openingRow(world, id, opening)),
      'unique_id',
    ),
    totalOpenings: found.length,
  });
}

function oneOpening({ payload, world }: Asked) {
  const id = String(payload.student_id);
  const opening = byId(placementBook(world).openings, payload.opening_id);
  // An unknown id is answered with empty data, not with a refusal.
  if (!opening) return ok({ data: {} });
  const { fields } = opening;
  // A learner without files gets an empty text in place of the list of sets, and one who has not
  // applied gets an empty history.
  return ok({
    data: {
      openingId: opening.id,
      type: String(fields.type).toLowerCase(),
      organisationName: organizationOf(world, opening)?.name,
      organisationId: opening.organizationId,
      position: fields.position,
      offeredCtc: fields.offered_CTC,
      jobLocation: fields.jobLocation,
      eligibility: fields.eligibility,
      responsibilities: fields.responsibilities,
      interviewAddress: fields.interview_address,
      applicantsFrom_date: fields.from_date,
      applicantsTo_date: fields.to_date || '0000-00-00',
      attachment: {},
      applicantsAttachmentObj: opening.sets[id]?.length ? opening.sets[id] : '',
      applicantsServerPath: world.url(folder),
      approverHistory: history(opening.applications[id]?.steps ?? []),
      tnp_custom_form_json: fields.questions ?? null,
    },
  });
}

function apply({ payload, world, files }: Asked) {
  const { openings: all, placed } = placementBook(world);
  const id = String(payload.student_id);
  const opening = byId(all, payload.opening_id);
  // Openings that a learner added are only a record of that learner's own, so nobody can apply for
  // them here.
  if (!opening || opening.ownerId) return refused('This opening is not known.');
  // This is an ordinary reply, not a refusal: the id in the array is what tells it from a
  // successful application, where the array is empty.
  if (placed.includes(id))
    return ok({ AlreadyPlacedStudentIdArray: [Number(id)], message: 'You are placed already.' });
  // A second application would overwrite the first together with all its steps.
  if (opening.applications[id]) return refused('You have applied already.');
  // The ids may come as one value or as a list; wrapping and flattening makes a list of either,
  // and empty entries are dropped. The ids '4', '7' and '' thus call for two files, and no ids at
  // all call for none.
  const missing = files.length !== [payload.attachmentComponentIdArray].flat().filter(Boolean).length;
  if (missing) return refused('A file of your application is missing.');
  // This first step is what lastStatus reads from now on, so the opening shows as 'Applied' in the
  // lists.
  opening.applications[id] = {
    answers: payload.custom_registration_form_json,
    steps: [{ by: 'Training and Placement Cell', status: 'Applied', comment: '', on: world.now() }],
  };
  return ok({ AlreadyPlacedStudentIdArray: [], message: 'You have applied successfully.' });
}

/**
 * The names that a learner may set on an opening. Anything else in the payload, such as ids and
 * file lists, is kept out of the fields, both when adding and when changing.
 */
const openingFields = [
  ...['position', 'jobLocation', 'eligibility', 'type', 'interview_address', 'offered_CTC'],
  ...['responsibilities', 'from_date', 'to_date'],
];
/**
 * A name that the payload lacks is left out of the result and not set to undefined. The changing
 * handlers rely on this: Object.assign then keeps the old value.
 */
const only = (payload: Record<string, unknown>, names: string[]) =>
  Object.fromEntries(Object.entries(payload).filter(([name]) => names.includes(name)));

function addOpening({ payload, world, files }: Asked) {
  const ownerId = String(payload.added_by);
  const sets: FileSet[] = [];
  // addSets fills the array it is given, so this has to stand before the opening is stored with it
  // or at least use the same array.
  addSets(world, sets, payload.file_name_object_array, files);
  placementBook(world).openings.push({
    id: nextId(world),
    ownerId,
    organizationId: String(payload.companyId),
    fields: only(payload, openingFields),
    sets: { [ownerId]: sets },
    applications: {},
  });
  return ok({ status: 'success', message: 'Opening added successfully.' });
}

function changeOpening({ payload, world, files }: Asked) {
  const ownerId = String(payload.updated_by);
  const opening = byId(placementBook(world).openings, payload.opening_id);
  // An opening of the institute has no ownerId and so never equals the text of the id; it is
  // refused along with those of other learners.
  if (!opening || opening.ownerId !== ownerId) return notAllowed();
  // Removed files go first and the new ones are added to what is left, so a removal in the same
  // request is matched against the old files only.
  const sets = withoutFiles(opening.sets[ownerId] ?? [], payload.remove_file_name_object);
  addSets(world, sets, payload.file_name_object_array, files);
  Object.assign(opening.fields, only(payload, openingFields));
  // Unlike the fields, the sets are replaced as a whole, by the list worked out above.
  Object.assign(opening, { organizationId: String(payload.companyId), sets: { [ownerId]: sets } });
  return ok({ status: 'success', message: 'Opening updated successfully.' });
}

/**
 * Noon in India is 06:30 UTC, so the calendar day is the same in both zones, which midnight would
 * not give. The split expects day, month and year with spaces between them, and Number drops a
 * leading zero of the day.
 */
const displayDay = (date: string) => {
  const [number = '', month, year] = readableDay(new Date(`${date}T12:00:00+05:30`)).split(' ');
  return `${Number(number)}th ${month} ${year}`;
};

/**
 * The fields of a training are loosely typed, so the slots are cast to this shape and not checked.
 * The date must be written as 2027-03-05: displayDay appends a time to it, and the filter of
 * trainings compares it as text.
 */
interface Slot {
  topic: string;
  location: string;
  date: string;
  startTime: string;
  endTime: string;
}

function trainingRecord(
  world: World,
  learnerId: string,
  { id, fields, ownerId, sets, applicants }: Training,
) {
  const slots = fields.slots as Slot[];
  // The first slot stands for the whole training in its Date. A training with an empty list of
  // slots has no Date, but still gives a record.
  const [slot] = slots;
  // Within this function the name hides the imported own, which wraps handlers.
  const own = sets[learnerId] ?? [];
  // The owner is looked at before the applicants, so a training that a learner added reads 'Self
  // Added' in any case. The slots are keyed from 1, with their times both formatted and raw.
  // stream_id_array has to be a list, as its first entry is read without a check.
  return {
    TrainingId: id,
    Title: fields.title,
    Category: byId(categories, fields.category_id)?.name ?? '',
    category_id: fields.category_id ?? '',
    organization_name: fields.organization_name,
    Organization: fields.organization_name,
    ResourcePerson: fields.resource_person,
    OverView: fields.overview,
    Date: slot && `${displayDay(slot.date)}|${clockTime(slot.startTime)}`,
    Applied: ownerId ? 'Self Added' : applicants.includes(learnerId) ? 'Applied' : 'Not applied',
    attachmentCount: 0,
    participantsAttachmentCount: countFiles(own),
    Slots: Object.fromEntries(
      slots.map(({ topic, location, date, startTime, endTime }, at) => [
        at + 1,
        {
          Date: displayDay(date),
          slot_title: topic,
          slotType: '',
          start_time: clockTime(startTime),
          end_time: clockTime(endTime),
          rawStartTime: startTime,
          rawEndTime: endTime,
          location,
        },
      ]),
    ),
    participantsAttachment: own,
    participantsAttachmentFilePath: world.url(folder),
    approverHistory: {},
    aca_yr: fields.aca_yr,
    sid: `*${(fields.stream_id_array as string[])[0]}*`,
    groupId: fields.groupId,
  };
}

function trainings({ payload, world }: Asked) {
  const id = String(payload.student_id);
  const found = placementBook(world)
    .trainings.filter(({ ownerId }) => !ownerId || ownerId === id)
    .filter((training) => {
      // The record is built here just for the filter, and again below for the trainings on the
      // page.
      const { Title, Applied, category_id } = trainingRecord(world, id, training);
      // Only the first slot counts for the range of dates. Without slots the text is empty: it
      // fails any fromDate but passes any ToDate.
      const date = (training.fields.slots as Slot[])[0]?.date ?? '';
      // Dates with the year first sort as text in the order of time, so plain comparison is
      // enough, and both ends are included. A filterStatus other than 'applied' picks what is 'Not
      // applied'; self-added trainings fall on the applied side.
      return (
        String(Title).toLowerCase().includes(payload.filterTitle.toLowerCase()) &&
        (!payload.category_id || sameId(category_id, payload.category_id)) &&
        (!payload.filterStatus || (payload.filterStatus === 'applied') === (Applied !== 'Not applied')) &&
        (!payload.filterRole || (payload.filterRole === 'learner') === (training.ownerId !== undefined)) &&
        (!payload.fromDate || payload.fromDate <= date) &&
        (!payload.ToDate || date <= payload.ToDate)
      );
    });
  // Newest first, as in openings, but paged by index and not by offset. The total sent along is
  // that of all matches, not of the page.
  const { data, sortedIdArray } = listed(
    pageOf(found.toReversed(), payload.pageIndex, payload.limitPerPage).map((one) =>
      trainingRecord(world, id, one),
    ),
    'TrainingId',
  );
  return ok({ data: { Trainings: data }, sortedIdArray, totalTrainingCount: found.length });
}

/**
 * The counterpart of openingFields. The slots and the streams are lists and are replaced whole by
 * a change, never merged.
 */
const trainingFields = [
  ...['title', 'resource_person', 'organization_name', 'category_id', 'overview'],
  ...['aca_yr', 'stream_id_array', 'groupId', 'slots'],
];

function addTraining({ payload, world, files }: Asked) {
  const ownerId = String(payload.added_by);
  const sets: FileSet[] = [];
  addSets(world, sets, payload.file_name_object_array, files);
  // The owner is not entered as an applicant; the link is ownerId, which the record and the
  // dashboard count look at separately.
  placementBook(world).trainings.push({
    id: nextId(world),
    ownerId,
    fields: only(payload, trainingFields),
    sets: { [ownerId]: sets },
    applicants: [],
  });
  return ok({ status: 'success', message: 'Training added successfully.' });
}

function changeTraining({ payload, world, files }: Asked) {
  const ownerId = String(payload.updated_by);
  const training = byId(placementBook(world).trainings, payload.training_id);
  // As with openings, this turns away an unknown id, a training of the institute and one of
  // another learner with the same answer.
  if (!training || training.ownerId !== ownerId) return notAllowed();
  const sets = withoutFiles(training.sets[ownerId] ?? [], payload.remove_file_name_object);
  addSets(world, sets, payload.file_name_object_array, files);
  Object.assign(training.fields, only(payload, trainingFields));
  training.sets = { [ownerId]: sets };
  return ok({ status: 'success', message: 'Training updated successfully.' });
}

/**
 * Creates the learner's answers on first use and returns the stored object itself, not a copy.
 * saveProfile depends on that: what it writes into the result is thereby saved.
 */
function answersOf(world: World, learnerId: unknown) {
  const { answers } = placementBook(world);
  answers[String(learnerId)] ??= {};
  return answers[String(learnerId)] as Record<string, unknown>;
}
const components = profileSections.flatMap((section) => section.components);

function profiles({ payload, world }: Asked) {
  const answers = answersOf(world, payload.student_id);
  // An answer counts as filled only if it is truthy, so an empty text leaves its component open.
  const filled = components.filter(({ uniqueId }) => answers[uniqueId]).length;
  // There is a single profile, under a fixed id. mandatoryComponents counts the required
  // components that are still open, so it falls to 0 as they are answered. The percentage covers
  // optional ones too: 3 of 8 filled give 37.5, rounded to 38.
  return ok({
    data: {
      77: {
        profileId: '77',
        profileName: 'Campus Placement 2027',
        profileDescription: 'Employers read it before they invite you.',
        mandatoryComponents: components.filter(({ required, uniqueId }) => required && !answers[uniqueId])
          .length,
        percentage: Math.round((filled / components.length) * 100),
      },
    },
  });
}

/**
 * Sections are keyed from 1 and components by their uniqueId, the same key under which answers are
 * stored. A component without an answer goes out with an empty text.
 */
function profile({ payload, world }: Asked) {
  const answers = answersOf(world, payload.student_id);
  const sections = profileSections.map((section, at) => [
    at + 1,
    {
      componentConfiguration: { componentText: section.title },
      configuredComponents: Object.fromEntries(
        section.components.map(({ uniqueId, type, label, required = false, optionData }) => [
          uniqueId,
          {
            uniqueId,
            type,
            value: answers[uniqueId] ?? '',
            componentConfiguration: { componentText: label, requiredValue: required, optionData },
          },
        ]),
      ),
    },
  ]);
  return ok({ data: Object.fromEntries(sections) });
}

function saveProfile({ payload, world, files }: Asked) {
  const entries = payload.custom_form_response_json as { componentId: string; value: unknown }[];
  const answers = answersOf(world, payload.student_id);
  for (const { componentId, value } of entries) {
    // A file belongs to a component if its field is the component's id with brackets behind it,
    // such as '12[]' for 12. It then takes precedence over the value sent, and the answer is the
    // address of the kept file. Components not among the entries keep their old answers.
    const file = files.find(({ field }) => field === `${componentId}[]`);
    answers[componentId] = file ? world.url(world.keepFile(file)) : value;
  }
  return ok({ status: 'success', message: 'Your profile has been saved successfully.' });
}

/**
 * Builds one handler for openings and trainings alike, since both keep sets by learner id; the
 * function passed in only has to find the target.
 */
function addAttachments(find: (asked: Asked) => Opening | Training | undefined) {
  return own('user_id', (asked) => {
    const { payload, world, files } = asked;
    const target = find(asked);
    if (!target) return refused('This is not known.');
    const id = String(payload.user_id);
    const sets = target.sets[id] ?? [];
    addSets(world, sets, payload.file_name_object_array, files);
    // Needed for a learner's first files, when the list above is new and not yet part of the
    // target.
    target.sets[id] = sets;
    return ok({ status: 'success', message: 'Attachments added successfully.' });
  });
}

export const placement: Handlers = {
  'api-app/tnp/trainingAndPlacement.php': {
    tnp_getLearnerDashboardCounts: own('student_id', ({ payload, world }) => {
      const id = String(payload.student_id);
      const { openings: all, trainings: offered } = placementBook(world);
      // Only openings with an application count here, so self-added ones do not, while the count
      // of trainings includes those the learner added.
      const applied = all.filter(({ applications }) => applications[id]);
      return ok({
        requestForChangeOpeningCount: 1,
        requestForChangeTrainingCount: 0,
        totalTraining: offered.filter(({ ownerId, applicants }) => ownerId === id || applicants.includes(id))
          .length,
        totalOpenings: applied.length,
        interviewsCount: applied.filter((opening) => lastStatus(opening, id) === 'Approved').length,
      });
    }),
    tnp_getStudentAssignedProfileList: own('student_id', profiles),
    tnp_getUpcomingInterviewList: own('student_id', ({ payload, world }) => {
      const id = String(payload.student_id);
      const approved = placementBook(world).openings.filter(
        (opening) => lastStatus(opening, id) === 'Approved',
      );
      // Interviews are not stored but derived from approved applications. The first one falls four
      // days from now, the second five, and so on, all at the same hour.
      const slots = approved.map((opening, at) => ({
        slotId: Number(opening.id),
        date: day(world.inDays(4 + at)),
        start_time: '10:30:00',
        end_time: '11:00:00',
        openingTitle: opening.fields.position,
        SlotName: 'Round 1',
        organisationName: organizationOf(world, opening)?.name,
        openingLocation: opening.fields.interview_address,
      }));
      // The dates are compared as text, so the limits must be written the way day writes them. An
      // empty limit leaves that side open.
      const found = slots.filter(
        ({ date }) =>
          (!payload.fromDate || payload.fromDate <= date) && (!payload.to_date || date <= payload.to_date),
      );
      const { data, sortedIdArray } = listed(found, 'slotId');
      return ok({ data, sequenceIdArray: sortedIdArray });
    }),
    tnpLearnerGetOpeningList: own('student_id', openings),
    tnpLearnerGetIndividualOpeningDetails: own('student_id', oneOpening),
    tnp_ApplyForOpening: own('student_id', apply),
    tnpLeanerAddOpeningDetails: own('added_by', addOpening),
    tnpLearnerUpdateOpeningDetails: own('updated_by', changeOpening),
    tnp_deleteLearnerAddedOpening: own('user_id', ({ payload, world }) => {
      const book = placementBook(world);
      const opening = byId(book.openings, payload.opening_ids[0]);
      if (!opening || !sameId(opening.ownerId, payload.user_id)) return notAllowed();
      // The request itself is in order, so the reply is ok and the failure stands in its status;
      // the opening is left untouched.
      if (opening.approved) return ok({ status: 'failed', message: 'This opening is approved and stays.' });
      // This puts a new array into the book, which is why the book is held and its list is not
      // taken out of it. A reference to the old array would still contain the opening.
      book.openings = book.openings.filter((one) => one !== opening);
      return ok({ status: 'success' });
    }),
    tnp_getOrganizationList: ({ payload, world }) => {
      // An empty search is contained in every name and so finds all organizations.
      const found = placementBook(world).organizations.filter(({ name }) =>
        name.toLowerCase().includes(String(payload.search).toLowerCase()),
      );
      const page = found.slice(payload.offset, payload.offset + payload.limit);
      // The count covers all matches, not just the page, and the details are keyed by id.
      return ok({
        organization_count: found.length,
        organizationDetails: Object.fromEntries(
          page.map(({ id, ...organization }) => [id, { organizationId: id, ...organization }]),
        ),
      });
    },
    tnp_addOrganizationDetails: own('added_by', ({ payload, world }) => {
      const { organizations } = placementBook(world);
      // Names that differ only in case count as the same organization. A new one is marked
      // 'Pending', yet the list above shows it from the next request on.
      if (organizations.some(({ name }) => name.toLowerCase() === payload.name.toLowerCase()))
        return failed('This organization is on the list already.');
      organizations.push({ id: nextId(world), name: payload.name, city: payload.city, status: 'Pending' });
      return ok({ status: 'success' });
    }),
    tnp_GetTrainingsForLearner: own('student_id', trainings),
    tnpLearnerGetIndividualTraining: own('studentId', ({ payload, world }) => {
      const training = byId(placementBook(world).trainings, payload.training_id);
      // An unknown training leaves the record undefined, and the reply then holds an empty object.
      const record = training && trainingRecord(world, String(payload.studentId), training);
      return ok({ data: { Trainings: record ? { [record.TrainingId]: record } : {} } });
    }),
    tnp_ApplyForTraining: own('student_id', ({ payload, world }) => {
      const training = byId(placementBook(world).trainings, payload.training_id);
      if (!training) return refused('This training is not known.');
      const id = String(payload.student_id);
      // Applying twice leaves a single entry and is answered like the first time, whereas a second
      // application for an opening is refused.
      if (!training.applicants.includes(id)) training.applicants.push(id);
      return ok();
    }),
    tnp_getTrainingCategory: () =>
      ok({
        data: Object.fromEntries(
          categories.map(({ id, name }) => [id, { unique_id: id, category_name: name }]),
        ),
      }),
    tnpLearnerAddTraining: own('added_by', addTraining),
    tnpLearnerUpdateTraining: own('updated_by', changeTraining),
    tnp_deleteLearnerAddedTraining: own('user_id', ({ payload, world }) => {
      const book = placementBook(world);
      const training = byId(book.trainings, payload.training_ids[0]);
      if (!training || !sameId(training.ownerId, payload.user_id)) return notAllowed();
      // As with openings, the list is replaced and not cut in place; the comparison is by
      // identity, so exactly the training found above goes.
      book.trainings = book.trainings.filter((one) => one !== training);
      return ok({ status: 'success' });
    }),
    tnp_GetIndividualStudentData: own('student_id', profile),
    tnp_UpdateLearnerPlacementProfile: own('student_id', saveProfile),
    tnp_addAttachmentForOpeningApplicants: addAttachments(({ payload, world }) =>
      byId(placementBook(world).openings, payload.openingId),
    ),
    tnp_addAttachmentForTrainingParticipants: addAttachments(({ payload, world }) =>
      byId(placementBook(world).trainings, payload.training_id),
    ),
  },
};
