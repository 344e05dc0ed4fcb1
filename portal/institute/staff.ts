/*
 * Lists the people who work at the institutes: the faculty with accounts first, then employees who
 * are known only by a short row. Both are brought to one shape, with a single stream each. A
 * helper writes a person's name with the salutation, if there is one.
 */
import { part } from '../world';
import { fullName } from './people';

/** Everybody who works at an institute; those who also use the application carry its account's id and name. */
export interface Employee {
  id: string;
  instituteId: string;
  firstName: string;
  lastName: string;
  textId: string;
  designation: string;
  staffType: 'teaching' | 'nonteaching';
  /**
   * Empty for somebody who belongs to no stream.
   */
  streamId: string;
  picture: string;
}

/**
 * "Assistant" counts only at the end: "Laboratory Assistant" matches, "Assistant Professor"
 * doesn't. An empty designation doesn't match either, and so counts as teaching.
 */
const officeWork = /Superintendent|Assistant$|Librarian/;

/**
 * The bar parts first name from last name, because a first name may itself contain a space. The
 * ids must not occur among the faculty.
 */
const others: [id: string, name: string, designation: string, streamId: string][] = [
  ['318', 'Anthony Venkatanarasimha|Chandrashekharaiah', 'Dean of Academics and Student Affairs', '51'],
  ['320', 'Anjali|Deshpande', 'Assistant Professor', '51'],
  ['321', 'Farhan|Qureshi', 'Assistant Professor', '51'],
  ['322', 'Ramesh|Kale', 'Assistant Professor', '61'],
  ['323', 'Shalini|Menon', 'Associate Professor', '51'],
  ['324', 'Sandeep|Patil', 'Workshop Superintendent', '61'],
  ['325', 'Rekha|Joshi', '', '61'],
  ['326', 'Ashok|Bhosale', 'Laboratory Assistant', '51'],
  ['327', 'Leena|Fernandes', 'Assistant Professor', '61'],
  ['328', 'Harish|Iyer', 'Professor', '51'],
  ['329', 'Nandini|Shah', 'Librarian', ''],
  ['330', 'Yash|Salunkhe', 'Assistant Professor', '51'],
];

/**
 * Faculty keep the staff type from their record; the pattern decides only for the rows above.
 */
export const employees = part(({ faculty }): Employee[] => [
  ...faculty.map((member) => ({ ...member, streamId: member.streamIds[0] ?? '' })),
  ...others.map(([id, name, designation, streamId]) => {
    const [firstName = '', lastName = ''] = name.split('|');
    return {
      id,
      instituteId: '21',
      firstName,
      lastName,
      designation,
      staffType: officeWork.test(designation) ? ('nonteaching' as const) : ('teaching' as const),
      streamId,
      textId: `EMP-0${id}`,
      picture: '',
    };
  }),
]);

/**
 * Without a salutation the text would begin with a space, which the trim removes.
 */
export const nameOf = ({
  salutation = '',
  ...name
}: Parameters<typeof fullName>[0] & { salutation?: string }) => `${salutation} ${fullName(name)}`.trim();
