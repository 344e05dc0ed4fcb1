/** An address with what else one needs there, such as a meeting code. */
export interface ClassLink {
  link: string;
  details: LinkDetail[];
}

interface LinkDetail {
  title: string;
  value: string;
}

/** The links of a session as the portal keeps them: each a record, or the JSON text of one. */
export interface LinkRecords {
  customvclinkjson?: unknown;
  recordinglinkjson?: unknown;
  zoomMeeting?: { data?: { join_url?: string } };
}

/** What can't be read counts as none. */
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
  (Object.values(readRecord(items)).map(readRecord) as unknown as LinkDetail[]).filter(
    ({ title, value }) => title || value,
  );

/** The session's own link, or that of its Zoom meeting. */
export function onlineClass({ customvclinkjson, zoomMeeting }: LinkRecords): ClassLink | undefined {
  const { link, requiredjson } = readRecord(customvclinkjson);
  const address = link || zoomMeeting?.data?.join_url;
  return address ? { link: String(address), details: detailsOf(requiredjson) } : undefined;
}

export const recordings = ({ recordinglinkjson }: LinkRecords): ClassLink[] =>
  Object.values(readRecord(recordinglinkjson))
    .map(readRecord)
    .filter(({ recodingLink }) => recodingLink)
    .map(({ recodingLink, recordingRequiredJSON }) => ({
      link: String(recodingLink),
      details: detailsOf(recordingRequiredJSON),
    }));

const numbered = (items: object[]) => Object.fromEntries(items.map((item, at) => [at + 1, item]));
const writeDetails = (details: object[]) => numbered(details.length > 0 ? details : [{}]);

/** As a session is saved; one without a link has a record too. */
export const linkRecord = (live?: ClassLink) => ({
  link: live?.link ?? '',
  requiredjson: writeDetails(live?.link ? live.details : []),
});

/** As a session is saved: a recording keeps its place, also behind one that has no address. */
export function recordingsRecord(all: ClassLink[]) {
  const records = all.map(({ link, details }, at) => ({ place: at + 1, link, details }));
  const named = records.filter(({ link }) => link);
  return Object.fromEntries(
    (named.length > 0 ? named : [{ place: 1, link: '', details: [] }]).map(({ place, link, details }) => [
      place,
      { recodingLink: link, recordingRequiredJSON: writeDetails(details) },
    ]),
  );
}
