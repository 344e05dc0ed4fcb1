import type { Details, ProfileKind } from './profile';

const email = /^[\w.+-]+@([\w-]+\.)+[a-zA-Z]{2,}$/;
export const isValidEmail = (text: string) => email.test(text);

const emptyTexts: Partial<Details> = {
  firstName: 'First name should not be empty.',
  lastName: 'Lastname should not be empty.',
  mobileNumber: 'Mobile number should not be empty.',
  emailId: 'Email id should not be empty.',
};

/** What is wrong with the details, by field. */
export function messagesFor(
  details: Details,
  { required, mobileNumber }: Pick<ProfileKind, 'required' | 'mobileNumber'>,
): Partial<Details> {
  const messages: Partial<Details> = {};
  if (details.mobileNumber && !mobileNumber.test(details.mobileNumber))
    messages.mobileNumber = 'Invalid Mobile number.';
  if (details.emailId && !isValidEmail(details.emailId)) messages.emailId = 'Invalid Email id.';
  for (const field of required) if (!details[field]) messages[field] = emptyTexts[field];
  return messages;
}
