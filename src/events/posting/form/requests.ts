import { findRow, makeApiCall, Problem, type Reply, readNow, send, toLoad, type Watched } from '@/api';
import { encodeToBase64, formatDate, listIn, plainText, saysWhatWasSent, toPaise, toRupees } from '@/basics';
import { endingOf, type Option, pickedOf, type ShownFile, toHtml } from '@/components';
import type { PickedFile } from '@/platform/files';
import { pictures } from '@/platform/pictures';
import type { Account, Id } from '@/storage';
import { type EventRow, getPostedEvent, getPostedEvents, postingScript } from '../requests';
import type { PostedEvent } from '../routes';
import { addressRules, type EventForm, readEvent } from './eventForm';

/** The categories in which the member of staff may post, by name. */
export const getCategories = ({ instituteId, userId }: Account) =>
  toLoad(
    makeApiCall.faculty,
    'api-app/event/EventCategory/eventCategory.php',
    'getEventUserAssignedCategoryApproverList',
    { iid: instituteId, userId },
    ({ data }): Option<string>[] =>
      listIn<{ category_name?: string } | null>(data).flatMap((record) =>
        record?.category_name
          ? [{ value: record.category_name, label: plainText(record.category_name) }]
          : [],
      ),
  );

const unreadable =
  'You have denied the storage permission, please go to Setting > App > orvastine and allow the storage permission.';

/** In pixels: all that a screen can show of a photo, at a fraction of what it weighs. */
const longestSide = 2048;

const read = async (picture: PickedFile) => {
  const { base64, type } = await pictures.fitInto(longestSide, picture).catch(() => {
    throw new Problem('refused', { message: unreadable });
  });
  return { file: base64, extension: type.split('/')[1] ?? endingOf(picture.name) };
};

/** Pictures travel inside the payload: on a slow connection that takes its time. */
const sendWithPictures = (action: string, payload: object, watched: Watched) =>
  send({
    account: 'faculty',
    path: postingScript,
    action,
    payload,
    timeout: 600_000,
    traced: true,
    endsSession: true,
    ...watched,
  });

/** In rupees. */
const amountOf = ({ entry, fee }: Pick<EventForm, 'entry' | 'fee'>) =>
  entry === 'paid' ? toRupees(toPaise(fee)) : 0;

/** What posting and changing an event send alike. Of the pictures only those picked now. */
async function recordOf(event: EventForm) {
  const banner = await Promise.all(pickedOf(event.banner).map(read));
  const others = await Promise.all(pickedOf(event.pictures).map(read));
  const ofAll = (name: keyof EventForm['coordinators'][number]) =>
    JSON.stringify(event.coordinators.map((person) => person[name]));
  return {
    type: event.type,
    category: event.category,
    title: event.title,
    description: event.description,
    eventDate: event.slots[0]?.date ?? '',
    feestructure: event.entry,
    eventAmount: amountOf(event),
    location: event.location,
    tandc: event.terms,
    coordinatorName: ofAll('name'),
    coordinatorNumber: ofAll('number'),
    coordinatorEmail: ofAll('email'),
    coordinatorCommittee: ofAll('committee'),
    academicYear: event.yearId,
    allowRegistration: '',
    accomodation: event.hasAccommodation ? event.accommodation : '',
    publicDate: '',
    publicTime: '',
    extension: '',
    file: '',
    ...banner[0],
    otherImages: others.length > 0 ? JSON.stringify(others) : '',
  };
}

export async function postEvent(account: Account, event: EventForm, watched: Watched) {
  const record = await recordOf(event);
  const payload = {
    ...record,
    PublicDate: '',
    PublicTime: '',
    streamId: account.streamId,
    facultyId: account.userId,
    timingData: JSON.stringify(event.slots),
    instituteId: account.instituteId,
  };
  return sendWithPictures('postEvent', payload, watched);
}

/** After a lost answer: the event if it was posted after all. It wasn't among those that there were `before`. */
export async function findPosted(
  account: Account,
  event: EventForm,
  before: EventRow[],
): Promise<Reply | undefined> {
  const old = new Set(before.map(({ eventId }) => String(eventId)));
  const found = await findRow(
    getPostedEvents(account),
    ({ eventId, Title, postedById, StartDate }) =>
      !old.has(String(eventId)) &&
      saysWhatWasSent(
        [Title, event.title],
        [postedById, account.userId],
        [StartDate && formatDate(StartDate, 'YYYY-MM-DD'), event.slots[0]?.date],
      ) === true,
  );
  return found && { found, message: 'The event has been posted.' };
}

export const updateEvent = async (
  { userId, instituteId }: Account,
  { eventId, streamId = '' }: PostedEvent,
  event: EventForm,
  watched: Watched,
) => {
  const slots = event.slots.map((slot) => ({ ...slot, dateTimeUid: slot.dateTimeUid ?? 0 }));
  const payload = {
    ...(await recordOf(event)),
    description: toHtml(event.description, event.storedDescription, addressRules),
    streamId,
    facultyId: userId,
    timingData: JSON.stringify(slots),
    instituteId,
    eventId,
  };
  return sendWithPictures('updateEventDetails', payload, watched);
};

const contentOf = ({ slots, banner, pictures, storedDescription: _, ...event }: EventForm) => ({
  ...event,
  fee: amountOf(event),
  accommodation: event.hasAccommodation ? event.accommodation : '',
  slots: slots.map(({ dateTimeUid, ...slot }) => slot),
  banner: banner.length,
  pictures: pictures.length,
});

/** Whether the portal still holds a day, by its id, or a picture, by its address. */
export async function isStored({ eventId }: PostedEvent, what: string) {
  const { scheduleDetails, BannerImage, OtherImages } = await readNow(getPostedEvent(eventId));
  return [...Object.keys(scheduleDetails ?? {}), BannerImage, ...Object.values(OtherImages ?? {})].includes(
    what,
  );
}

/** After a lost answer: whether the portal holds the event as it was sent. */
export async function findUpdated(
  { eventId, yearId }: PostedEvent,
  event: EventForm,
  bannerBefore?: ShownFile,
) {
  const stored = readEvent(await readNow(getPostedEvent(eventId)), yearId);
  const hasBanner = pickedOf(event.banner).length === 0 || stored.banner[0]?.uri !== bannerBefore?.uri;
  const isSame =
    JSON.stringify(contentOf({ ...stored, yearId: event.yearId })) === JSON.stringify(contentOf(event));
  return hasBanner && isSame ? { message: 'The event has been updated.' } : undefined;
}

export const removeSlot = ({ eventId }: PostedEvent, dateTimeUid: Id) =>
  makeApiCall.faculty(postingScript, 'DeleteEventDateTime', { datetimeUid: dateTimeUid, EventId: eventId });

export const removeBanner = ({ eventId, streamId = '', yearId = '' }: PostedEvent, { name }: ShownFile) =>
  makeApiCall.faculty(postingScript, 'DeleteEventTitleImage', {
    EventId: eventId,
    sid: streamId,
    acyr: yearId,
    BannerImage: encodeToBase64(name),
  });

export const removePicture = ({ eventId, streamId = '' }: PostedEvent, { name }: ShownFile) =>
  makeApiCall.faculty(postingScript, 'DeleteEventOtherImage', {
    EventId: eventId,
    sid: streamId,
    otherImage: encodeToBase64(name),
  });
