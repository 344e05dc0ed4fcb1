import { type Notice, show, toast, webAddress } from '@/basics';
import { links } from '@/platform/links';

const cannotOpen = toast('Something went wrong opening the link, please try again later');

/** Opens a link that somebody has typed, or says that it can't be opened. */
export async function openLink(link: string, problem: Notice = cannotOpen) {
  const address = webAddress(link);
  if (!address || !(await links.open(address))) show(problem);
}
