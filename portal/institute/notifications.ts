/*
 * Makes a fixed number of notifications for each account out of a short list of texts for its
 * kind. Nothing is random: the place in the list decides text, sender, age and whether it is read,
 * so the same accounts and time give the same result.
 */
import { modules } from './modules';
import { type Account, fullName, type Kind } from './people';

export interface WebNotification {
  id: string;
  accountId: string;
  from: string;
  text: string;
  moduleId: number;
  moduleName: string;
  addedOn: Date;
  isRead: boolean;
}

/** The newest first. */
const news: Record<Kind, [moduleId: number, text: string][]> = {
  student: [
    [18, 'New assignment: Normal forms, due on Friday'],
    [42, 'Notice: Timetable of the internal tests'],
    [25, 'The next installment of your fees is due soon'],
    [39, 'Registration for the coding marathon is open'],
    [15, 'Operating Systems: the lecture moved to room 204'],
    [23, 'Return "Computer Networks" within three days'],
    [27, 'Dr. Vikram Joshi planned a mentoring meeting'],
    [21, 'A new unit was added to "Python for Data Work"'],
    [17, 'Your result of the quiz on graphs is out'],
    [28, 'Two companies visit the campus this month'],
    [31, 'Your bonafide certificate is ready'],
    [41, 'You moved up to rank 4 this month'],
    [50, 'Your question on semaphores has an answer'],
  ],
  faculty: [
    [18, '14 submissions wait for your grading'],
    [15, 'Prof. Sunita Rao asks you to take over a session'],
    [42, 'Notice: Meeting of the department'],
    [27, 'Three mentees confirmed your meeting'],
    [39, 'You were invited as a judge of the coding marathon'],
    [21, 'Your course unit was approved'],
    [23, 'The book you reserved has arrived'],
    [20, 'Feedback on your subjects is available'],
  ],
  parent: [
    [25, "The next installment of Asha's fees is due soon"],
    [42, 'Notice: Meeting of parents and teachers'],
    [15, 'Asha was absent in one lecture yesterday'],
    [17, "Nikhil's test results are out"],
    [20, 'Please tell us what you think of the institute'],
    [39, 'You are invited to the annual day'],
  ],
};

/**
 * More than any kind has texts, so they repeat: a student has 13, and place 13 shows the first
 * again. Ids pad the place to two digits, which keeps them equally long up to 99.
 */
const perAccount = 25;
/**
 * One hour in milliseconds.
 */
const hours = 3_600_000;

export function makeNotifications(accounts: Account[], now: Date): WebNotification[] {
  const senders = accounts.filter(({ kind }) => kind === 'faculty');
  return accounts.flatMap((account) => {
    const mine = news[account.kind];
    // Nobody gets a message from themselves, which matters for staff, who are both senders and
    // receivers.
    const others = senders.filter(({ id }) => id !== account.id);
    // Place 0 is 1 hour old, place 1 is 18 and place 24 is 409, so the list runs from newest to
    // oldest. Places 0 to 5 are unread, and so are 10, 15 and 20. For account 4117 the first id is
    // 411701.
    return Array.from({ length: perAccount }, (_, place): WebNotification => {
      const [moduleId = 0, text = ''] = mine[place % mine.length] ?? [];
      // Without other staff the remainder is NaN, no sender is found, and `from` stays empty.
      const sender = others[place % others.length];
      return {
        id: `${account.id}${String(place + 1).padStart(2, '0')}`,
        accountId: account.id,
        from: sender ? fullName(sender) : '',
        text,
        moduleId,
        moduleName: modules.find(({ id }) => id === moduleId)?.name ?? '',
        addedOn: new Date(now.getTime() - (place * 17 + 1) * hours),
        isRead: place >= 6 && place % 5 !== 0,
      };
    });
  });
}
