import { go } from '@/navigation';
import { links } from '@/platform/links';
import { accountKind, store } from '@/storage';
import { isKeptOut } from './openHome';

export interface EventLink {
  eventId: string;
  instituteId: number;
}

/** The event of the link that launched the application, for as long as it runs. */
let startLink: EventLink | undefined;

export function extractLinkData(address: string): EventLink | undefined {
  const [, instituteId, eventId] = /^orvastineapp:\/\/event\/(\d+)\/(\d+)$/.exec(address) ?? [];
  return eventId ? { eventId, instituteId: Number(instituteId) } : undefined;
}

/** Opens the event's details for learners and staff; parents have no such screen. */
export async function navigateOnEventDetails({ eventId, instituteId }: EventLink): Promise<void> {
  await store.open();
  const stored = store.now();
  if (stored.loginDetails !== 'true' || isKeptOut()) return;
  const params = { eventId, facultyId: 0, instituteId };
  const kind = accountKind(stored);
  if (kind === 'learner') await go('EventDetailsLearnersScreen', params);
  if (kind === 'faculty') await go('FacultyEventDetails', params);
}

export async function openStartLink(): Promise<void> {
  if (startLink) await navigateOnEventDetails(startLink);
}

export async function readStartLink(): Promise<void> {
  startLink = extractLinkData((await links.initial()) ?? '');
}

/** Follows the links that arrive while the application runs. */
export function followLinks(): () => void {
  return links.onLink((address) => {
    const link = extractLinkData(address);
    if (link) void navigateOnEventDetails(link);
  });
}
