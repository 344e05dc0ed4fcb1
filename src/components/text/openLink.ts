import { type Notice, show, toast } from '@/basics';
import { links } from '@/platform/links';

/** Links are kept as they were typed, with or without "https://". */
const addressOf = (link: string) => {
  const typed = link.trim();
  return !typed || /^https?:\/\//i.test(typed) ? typed : `https://${typed}`;
};

const cannotOpen = toast('Something went wrong opening the link, please try again later');

/** Opens a link that somebody has typed, or says that it can't be opened. */
export async function openLink(link: string, problem: Notice = cannotOpen) {
  const address = addressOf(link);
  if (!address || !(await links.open(address))) show(problem);
}
