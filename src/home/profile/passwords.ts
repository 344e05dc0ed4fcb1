/**
 * Judges a change of password in two passes over the same three fields. `messagesWhileTyping`
 * applies the rule in `messageOf` to each typed field and can report several faults at once.
 * `messageBeforeSending` stops at the first obstacle and gives undefined when there is none.
 */
export interface Passwords {
  oldPassword: string;
  newPassword: string;
  comfirmPassword: string;
}

/** What is wrong, by field. */
export type Messages = Partial<Record<keyof Passwords, string>>;

/**
 * Each lookahead asks for one kind of character anywhere in the text. `Strong#1` passes with
 * exactly eight characters.
 */
const strong = /^(?=.*[A-Z])(?=.*[a-z])(?=.*\d)(?=.*[!@#$%^&*(),.?":{}|<>]).{8,}$/;
const validatePassword = (text: string) => strong.test(text);

const blank = (text: string) => !text.trim();

const messageOf: Record<keyof Passwords, (typed: Passwords) => string | undefined> = {
  oldPassword({ oldPassword }) {
    if (blank(oldPassword)) return 'Old password is required.';
  },
  newPassword({ oldPassword, newPassword }) {
    if (blank(newPassword)) return 'New password is required.';
    if (!validatePassword(newPassword))
      return 'Password must be at least 8 characters, with uppercase, lowercase, number, and special character.';
    if (newPassword === oldPassword) return 'New password cannot be the same as the old password.';
  },
  comfirmPassword({ newPassword, comfirmPassword }) {
    if (blank(comfirmPassword)) return 'Confirm password is required.';
    if (comfirmPassword !== newPassword) return 'Confirm password does not match the new password.';
  },
};

/** While typing, only the fields that were typed in are judged. */
export function messagesWhileTyping(typed: Partial<Passwords>): Messages {
  // Untyped fields count as empty, so a rule that compares two fields finds both.
  const all = { oldPassword: '', newPassword: '', comfirmPassword: '', ...typed };
  const fields = Object.keys(typed) as (keyof Passwords)[];
  // A field without a fault keeps its key, with undefined as the message.
  return Object.fromEntries(fields.map((field) => [field, messageOf[field](all)]));
}

/** What keeps the passwords from being sent, one thing at a time; the portal judges the rest. */
export function messageBeforeSending({
  oldPassword,
  newPassword,
  comfirmPassword,
}: Passwords): Messages | undefined {
  const empty = 'Field should not be empty';
  if (!oldPassword) return { oldPassword: empty };
  if (!newPassword) return { newPassword: empty };
  if (!comfirmPassword) return { comfirmPassword: empty };
  // Comes before the confirmation check: old `demo`, new `demo` and confirmation `x` blame the new
  // password.
  if (newPassword === oldPassword) return { newPassword: 'New password cannot be the same as the old one' };
  if (newPassword !== comfirmPassword) return { comfirmPassword: 'New and confirm passwords not match.' };
}
