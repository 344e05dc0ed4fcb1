/** An address with what else one needs there, such as a meeting code. */
export interface ClassLink {
  link: string;
  details: { title: string; value: string }[];
}

/**
 * Keys count from "1": two details become the keys "1" and "2". Objects list such whole-number
 * keys in ascending order, so `Object.values` gives the list back in its old order.
 */
const numbered = <T>(list: T[]) => Object.fromEntries(list.map((item, at) => [String(at + 1), item]));

export const linkRecord = (link?: ClassLink) =>
  link && { link: link.link, requiredjson: numbered(link.details) };

/**
 * The key `recodingLink` is spelled this way on purpose of matching: `readRecordings` looks for
 * the same spelling.
 */
export const recordingsRecord = (recordings: ClassLink[]) =>
  numbered(
    recordings.map(({ link, details }) => ({ recodingLink: link, recordingRequiredJSON: numbered(details) })),
  );

type LinkRecord = ReturnType<typeof linkRecord>;

/** An empty address stands for no link. */
export const readLink = (record: LinkRecord): ClassLink | undefined =>
  record?.link ? { link: record.link, details: Object.values(record.requiredjson) } : undefined;

/**
 * Entries with an empty address are dropped, and without records the result is an empty list.
 */
export const readRecordings = (records: ReturnType<typeof recordingsRecord> = {}): ClassLink[] =>
  Object.values(records)
    .filter(({ recodingLink }) => recodingLink)
    .map(({ recodingLink, recordingRequiredJSON }) => ({
      link: recodingLink,
      details: Object.values(recordingRequiredJSON),
    }));
