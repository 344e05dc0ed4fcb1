import { type Paise, readIfGiven, wordIn } from '@/basics';
import type { Id } from '@/storage';

/** An event as the lists show it. */
export interface EventItem {
  uniqueId: Id;
  eventTitle?: string;
  /** Who has posted it. */
  facultyId?: Id;
  facultyName?: string;
  addedByName?: string;
  startDate?: string;
  eventDate?: string;
  startDateReadable?: string;
  eventLocation?: string;
  location?: string;
  /** In rupees. */
  amount?: Id;
  paymentStatus?: string;
  bannerImage?: string;
  /** The institute that holds it. */
  eventIid?: Id;
  /** "yes" when it has a public page, of whose address the last two are the parts. */
  eventOnWebsite?: string;
  displayOnWebsite?: string;
  eventInstituteUlr?: string;
  eventUrl?: string;
}

export interface EventGuest {
  first_name?: string;
  last_name?: string;
  /** A file name in the folder `filePath`. */
  profile_pic?: string;
  filePath?: string;
}

/** One entry of an event's programme. */
export interface EventScheduleSlot {
  uniqueId: Id;
  redableDate?: string;
  readableStartTime?: string;
  readableEndTime?: string;
  venue?: string;
  subject?: string;
  event_link?: string;
  link_id?: string;
  link_password?: string;
  event_guest_id_array?: Id[];
  event_guest_object?: Record<string, EventGuest>;
}

/** An event as its own page knows it, with the user's standing in it. */
export interface EventDetails {
  UniqueId: Id;
  Title?: string;
  /** HTML */
  Description?: string;
  TANDC?: string;
  TypeOfEvent?: string;
  Categories?: string;
  startDateReadable?: string;
  Location?: string;
  FacultyId?: Id;
  facultyName?: string;
  /** In rupees. */
  amount?: Id;
  payment_status?: string;
  registered?: unknown;
  transactionCount?: Id;
  showCertificate?: unknown;
  /** A file's address is its folder, followed at once by its name. */
  BannerFilePath?: string;
  BannerImageName?: string;
  otherFilePath?: string;
  otherFiles?: string[];
  imageCaption?: { AttachmentName?: string; CaptionText?: string }[];
}

/** What every screen about the user's part in an event is opened with: ticket, documents, payments. */
export interface Participation {
  /** The event. */
  uniqueid: Id;
  participantId: Id;
  /** The institute that holds the event. */
  instituteId: Id;
  eventTitle: string;
  /** In rupees. */
  amount: Id;
  paymentStatus: string;
  /** Paid, or free. */
  isPaid: boolean;
  showCertificate: boolean;
}

const says = (text: unknown, word: string) => wordIn(text) === word;

export const isPaid = (status?: string) => says(status, 'success');

/** Has a page that anybody can open. */
export const isPublic = ({ eventOnWebsite, displayOnWebsite }: EventItem) =>
  says(eventOnWebsite, 'yes') || says(displayOnWebsite, 'yes');

/** The fee in whole paise: 0 where the portal names none, nothing where it can't be read. */
export function feeOf(amount: unknown) {
  const fee = readIfGiven(amount);
  return { fee, free: fee !== undefined && fee < 100, payable: fee !== undefined && fee >= 100 };
}

export interface Standing {
  fee: Paise | undefined;
  free: boolean;
  registered: boolean;
  paid: boolean;
  /** Registered, but the fee isn't paid yet. */
  owes: boolean;
  ticket: boolean;
  certificate: boolean;
  /** Attempts to pay. */
  transactions: number;
}

/** The portal writes most of its flags as texts. */
const isSet = (flag: unknown) => !!flag && !['false', '0'].includes(String(flag));

/** Where the user stands with an event, from which follows all that can be done about it. */
export function standingOf(event: EventDetails): Standing {
  const { fee, free, payable } = feeOf(event.amount);
  const registered = isSet(event.registered);
  const paid = isPaid(event.payment_status);
  return {
    fee,
    free,
    registered,
    paid,
    owes: registered && payable && (!event.payment_status || says(event.payment_status, 'pending')),
    ticket: registered && (fee === 0 || paid),
    certificate: isSet(event.showCertificate),
    transactions: Number(event.transactionCount) || 0,
  };
}
