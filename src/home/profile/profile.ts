import type { Action, ApiCallResult, Reply, ToLoad } from '@/api';
import { dateText, personName, textIn } from '@/basics';
import type { RouteName } from '@/navigation';
import type { PickedFile } from '@/platform/files';
import { filled, type Id, type Stored } from '@/storage';

/** What a user may correct. A text is empty where the institution holds nothing. */
export interface Details {
  firstName: string;
  lastName: string;
  /** "YYYY-MM-DD" */
  dateOfBirth: string;
  mobileNumber: string;
  emailId: string;
}

const detailNames = ['firstName', 'lastName', 'dateOfBirth', 'mobileNumber', 'emailId'] as const;
type DetailName = (typeof detailNames)[number];

/** Makes a text out of each of the details. */
export const mapDetails = (details: Details, change: (text: string, name: DetailName) => string) =>
  Object.fromEntries(detailNames.map((name) => [name, change(details[name], name)])) as unknown as Details;

export interface Profile extends Details {
  photo: string;
  salutation?: string;
  designation?: string;
  /** A learner's numbers by the portal's names for them; only the portal knows them. */
  numbers?: Record<string, string>;
}

/** One line of a profile: a value that isn't known yet is undefined. */
export type Fact = [label: string, value: string | undefined];

export interface PickedPhoto extends PickedFile {
  base64: string;
}

/** Where learners and staff differ; the screens are the same. */
export interface ProfileKind {
  /** What the device knows by itself. */
  known: (stored: Stored) => Profile;
  institute: (stored: Stored) => { name: string; logo?: string };
  /** The lines under the name. */
  about: (profile: Profile, stored: Stored) => (string | undefined)[];
  details: (stored: Stored) => ToLoad<Profile>;
  facts: { title: string; of: (profile: Profile, stored: Stored) => Fact[] }[];

  editor: RouteName;
  required: (keyof Details)[];
  mobileNumber: RegExp;
  save: Pick<Action<Details>, 'ask' | 'accept' | 'words'>;
  savedText: string;
  /** Takes over into the stored record what it holds of the saved details. */
  keep: (details: Details) => Promise<void>;

  photo: {
    /** Asked before the first change, where the institution decides. */
    permission?: Pick<Action<void>, 'ask' | 'accept'>;
    upload: (photo: PickedPhoto) => Promise<ApiCallResult>;
    addressIn: (reply: Reply) => string | undefined;
    note?: string;
    uploadingText: string;
    savedText: string;
  };
  changesPassword: boolean;
  /** The screen on which the academic year is chosen. */
  settings?: RouteName;
}

/** A value that the portal sends, without its words for "none". */
export const plain = (value?: Id | null) => (filled(value) ? String(value) : '');

/** What the portal holds; a member that didn't come stays as the device knows it. */
export const told = (known: Profile, sent: { [Name in keyof Details]: Id | null | undefined }): Details =>
  mapDetails(known, (text, name) => (sent[name] === undefined ? text : plain(sent[name])));

/** "2004-03-05" gives "05 Mar 2004". */
export const birthDate = (day: string) => dateText(day)?.padStart(11, '0') ?? day;

/** "Prof" and "Sunita Rao" give "Prof. Sunita Rao". */
export function fullName({
  salutation,
  firstName,
  lastName,
}: Pick<Profile, 'salutation' | 'firstName' | 'lastName'>) {
  const title = textIn(salutation).replace(/(.)\.?$/, '$1.');
  return personName(title, firstName, lastName);
}

export const bracketed = (designation?: string) => designation && `(${designation})`;
