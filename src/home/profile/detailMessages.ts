/*
 * Judges the details of a profile by the rules of its kind and gives a text for each.
 */
import { type Details, mapDetails, type ProfileKind } from './profile';

/**
 * `vikram@sahyadri` fails, because the domain needs a dot followed by at least two letters.
 */
const email = /^[\w.+-]+@([\w-]+\.)+[a-zA-Z]{2,}$/;
const isValidEmail = (text: string) => email.test(text);

const emptyTexts: Partial<Details> = {
  firstName: 'First name should not be empty.',
  lastName: 'Lastname should not be empty.',
  mobileNumber: 'Mobile number should not be empty.',
  emailId: 'Email id should not be empty.',
};

/** What is wrong with each of the details; empty where nothing is. */
export const messagesFor = (
  details: Details,
  { required, mobileNumber }: Pick<ProfileKind, 'required' | 'mobileNumber'>,
): Details =>
  mapDetails(details, (text, name) => {
    // An empty text is settled here, so an optional field left blank isn't judged by its format.
    if (!text) return (required.includes(name) && emptyTexts[name]) || '';
    if (name === 'mobileNumber' && !mobileNumber.test(text)) return 'Invalid Mobile number.';
    if (name === 'emailId' && !isValidEmail(text)) return 'Invalid Email id.';
    return '';
  });
