import type { PlanningSession } from '../sessions';

/** An address with what else one needs there, such as a meeting code. */
export interface ClassLink {
  link: string;
  details: LinkDetail[];
}

interface LinkDetail {
  title: string;
  value: string;
}

/** Link records come as they are or as JSON text; what can't be read counts as none. */
function readRecord(value: unknown): Record<string, unknown> {
  let record = value;
  try {
    if (typeof value === 'string') record = JSON.parse(value);
  } catch {
    return {};
  }
  return typeof record === 'object' && record !== null ? (record as Record<string, unknown>) : {};
}

const detailsOf = (items: unknown) =>
  (Object.values(readRecord(items)) as LinkDetail[]).filter(({ title, value }) => title || value);

/** The session's own link, or that of its Zoom meeting. */
export function onlineClass(session: PlanningSession): ClassLink | undefined {
  const { link, requiredjson } = readRecord(session.customvclinkjson);
  const address = link || session.zoomMeeting?.data?.join_url;
  return address ? { link: String(address), details: detailsOf(requiredjson) } : undefined;
}

export const recordings = (session: PlanningSession): ClassLink[] =>
  Object.values(readRecord(session.recordinglinkjson))
    .map(readRecord)
    .filter(({ recodingLink }) => recodingLink)
    .map(({ recodingLink, recordingRequiredJSON }) => ({
      link: String(recodingLink),
      details: detailsOf(recordingRequiredJSON),
    }));

/** Only these are opened, so only for these is anything recorded. */
export const isWebLink = ({ link }: ClassLink) => /^https?:\/\//i.test(link);
