import { formatDate, listIn, readRupees, readTime, textIn } from '@/basics';
import { type AddressRules, type ShownFile, toTyped } from '@/components';
import type { Errors } from '@/navigation';
import { filled, type Id } from '@/storage';
import type { EventRecord, ScheduleEntry } from '../requests';

/** One day of an event, as it is sent. */
export interface Slot {
  /** "2027-01-31" */
  date: string;
  /** "14:05:00" */
  startTime: string;
  endTime: string;
  scheduleDescription: string;
  /** Of an entry that the portal holds already. */
  dateTimeUid?: Id;
}

export interface Coordinator {
  name: string;
  number: string;
  email: string;
  committee: string;
}

export interface EventForm {
  title: string;
  /** As the portal holds it, with its looks. */
  storedDescription?: string;
  description: string;
  type: string;
  category: string;
  yearId: Id;
  entry: 'free' | 'paid';
  /** In rupees. */
  fee: string;
  location: string;
  hasAccommodation: boolean;
  accommodation: string;
  slots: Slot[];
  coordinators: Coordinator[];
  terms: string;
  /** At most one. */
  banner: ShownFile[];
  pictures: ShownFile[];
}

/** In events "example.com" becomes a link too. */
export const addressRules: AddressRules = { short: true };

export const noSlot: Slot = { date: '', startTime: '', endTime: '', scheduleDescription: '' };
export const nobody: Coordinator = { name: '', number: '', email: '', committee: '' };

export const emptyEvent: EventForm = {
  title: '',
  description: '',
  type: '',
  category: '',
  yearId: '',
  entry: 'free',
  fee: '',
  location: '',
  hasAccommodation: false,
  accommodation: '',
  slots: [noSlot],
  coordinators: [nobody],
  terms: '',
  banner: [],
  pictures: [],
};

export const eventTypes = ['Extracurricular', 'Curricular', 'CoCurricular'];

/** Offered for an event that is there already. */
export const usualCategories = [
  'Conference',
  'Seminar/Presentation',
  'Workshop',
  'Competition',
  'Guest Lecture',
  'Sports',
  'Professional Activity',
  'Placement Drive',
  'Exhibition',
  'Job Fair',
  'Alumni Meet',
  'Parent Meet',
  'Corporate Event',
  'Achievement',
  'NSS',
  'NCC',
  'Social Activities',
  'Extension Activities',
  'Examination',
  'Cultural',
  'Hospital Visit',
  'Industrial Visit',
  'Farewell',
  'Induction Programme',
];

const email =
  /^(?:[^<>()[\]\\.,;:\s@"]+(?:\.[^<>()[\]\\.,;:\s@"]+)*|".+")@(?:\[\d{1,3}(?:\.\d{1,3}){3}\]|(?:[a-z\d-]+\.)+[a-z]{2,})$/;

export function slotProblem({ date, startTime, endTime, scheduleDescription }: Slot) {
  if (!date || !startTime || !endTime) return 'Event schedule date/time cannot be empty.';
  const { length } = scheduleDescription.trim();
  if (length > 0 && length < 10) return 'Event schedule description should be between 10 to 250 characters.';
  return undefined;
}

export function coordinatorProblem(person: Coordinator) {
  if (person.number && person.number.length < 10) return 'Event coordinator number should be 10 characters.';
  if (person.email && !email.test(person.email.toLowerCase()))
    return 'Event coordinator email should be valid email Id.';
  return undefined;
}

const firstOf = <Item>(items: Item[], problem: (item: Item) => string | undefined) =>
  items.map(problem).find(Boolean);

/** In the order of the screen. What the portal holds already may owe its length to blanks. */
export function eventProblems(event: EventForm, isStored = false): Errors<EventForm> {
  const lengthOf = (text: string) => (isStored ? text : text.trim()).length;
  const description = event.description.trim().length;
  const paid = event.entry === 'paid';
  return {
    title: lengthOf(event.title) < 10 ? 'Event title should be between 10 to 200 characters.' : undefined,
    description:
      description > 0 && description < 30
        ? 'Event description should be between 30 to 5000 characters.'
        : undefined,
    fee:
      paid && !((readRupees(event.fee) ?? 0) > 0) ? 'Event fee amount should be greater than 0.' : undefined,
    accommodation:
      event.hasAccommodation && lengthOf(event.accommodation) === 0
        ? 'Event accommodation details cannot be empty.'
        : undefined,
    slots:
      event.slots.length > 0
        ? firstOf(event.slots, slotProblem)
        : 'Event schedule date/time cannot be empty.',
    coordinators: firstOf(event.coordinators, coordinatorProblem),
  };
}

const seconds = (time: string) => {
  const { hours, minutes, seconds: rest } = readTime(time) ?? { hours: 0, minutes: 0, seconds: 0 };
  return (hours * 60 + minutes) * 60 + rest;
};
const isBefore = (one: string, other: string) => seconds(one) < seconds(other);

/** A later start takes the end with it: it has to be chosen anew. */
export const withStart = (slot: Slot, startTime: string): Slot => ({
  ...slot,
  startTime,
  endTime: slot.endTime && isBefore(slot.endTime, startTime) ? '' : slot.endTime,
});

/** Why a time can't be the end. */
export function endProblem({ startTime }: Slot, endTime: string) {
  if (!startTime) return 'Please select the start time before selecting end time.';
  return isBefore(endTime, startTime) ? 'End time cannot be before the start time.' : undefined;
}

const readSlot = ([dateTimeUid, entry]: [string, ScheduleEntry | undefined]): Slot => ({
  date: formatDate(entry?.Date, 'YYYY-MM-DD'),
  startTime: formatDate(entry?.Starttime, 'HH:mm:ss'),
  endTime: formatDate(entry?.Endtime, 'HH:mm:ss'),
  scheduleDescription: textIn(entry?.scheduleDescription),
  dateTimeUid,
});

function readCoordinators(json: string | undefined): Coordinator[] {
  try {
    const rows: (string | null | undefined)[][] = Object.values(JSON.parse(json || '[]') ?? []);
    const people = rows.map((row) => {
      const [name, number, mail, committee] = Object.values(row ?? []).map((value) => String(value ?? ''));
      return { name: name ?? '', number: number ?? '', email: mail ?? '', committee: committee ?? '' };
    });
    return people.length > 0 ? people : [nobody];
  } catch {
    return [nobody];
  }
}

const stored = (uri: string): ShownFile => ({ uri, name: uri.slice(uri.lastIndexOf('/') + 1) });

export const isFree = (payment?: Id) => !filled(payment) || readRupees(payment) === 0;

const timesOf = ({ date, startTime }: Slot) => `${date} ${startTime}`;

/** A new day that has arrived though its answer got lost stands there with its id, too. */
export const withoutTwins = (slots: Slot[]) =>
  slots.filter(
    (slot) =>
      slot.dateTimeUid !== undefined ||
      !slots.some((one) => one.dateTimeUid !== undefined && timesOf(one) === timesOf(slot)),
  );

/** A stored event as the form shows it. */
export function readEvent(event: EventRecord, yearId: Id = ''): EventForm {
  const free = isFree(event.Payment);
  return {
    title: textIn(event.Title),
    storedDescription: textIn(event.Description),
    description: toTyped(textIn(event.Description), addressRules),
    type: textIn(event.TypeOfEvent),
    category: textIn(event.Categories),
    yearId,
    entry: free ? 'free' : 'paid',
    fee: free ? '' : String(event.Payment),
    location: textIn(event.Location),
    hasAccommodation: !!event.Accommodation,
    accommodation: textIn(event.Accommodation),
    slots: Object.entries(event.scheduleDetails || {}).map(readSlot),
    coordinators: readCoordinators(event.Coordinator),
    terms: textIn(event.TANDC),
    banner: event.BannerImage ? [stored(event.BannerImage)] : [],
    pictures: listIn<string>(event.OtherImages).filter(Boolean).map(stored),
  };
}
