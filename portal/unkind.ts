import type { Payload, Reply } from './handlers';

/** What stays in an action's answers, whatever form the rest takes, since the portal fixes it. */
interface Fixed {
  /** Records are found by their keys, which they don't tell themselves. */
  keys?: true;
  /** It answers as many rows as were asked for. */
  pages?: true;
}

const fixed: Record<string, Fixed> = {
  FetchHeadWiseStudentFeesDetails: { keys: true },
  // Theory and practicals are one record by subject.
  getFacultyAssignedSubjectwithGroup: { keys: true },
  getIndividualNoticeCategoryDetails: { keys: true },
  getLearnerFeesDetails: { pages: true },
  getMenteeMeetingResponse: { pages: true },
  getTransactionHistoryLog: { pages: true },
  getUserAssignedCategoryList: { keys: true },
  lms_getCollaborationRequestsListForSenderAdmin: { keys: true },
  lms_getMyCollaborationRequestsListForReceiver: { keys: true },
  // The home shows the latest ten.
  webNotificationGetNotification: { pages: true },
};

/** What tells the application how a request went, or who has signed in. */
const answers = /^(success|status|message|errorCode|accountType|.*token.*)$/i;
const yesOrNo = /^(true|false|yes|no|success|fail|failed)$/i;
/** Shown as the portal writes it. */
const wording = /^unitStatus$/;

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Pages are one row short; the numbers keep the form in which they came. */
export function shortPage(payload: Payload, action: string): Payload {
  if (fixed[action]?.pages) return payload;
  const name = ['limit', 'limitPerPage', 'receiptLimit'].find((one) => Number(payload[one]) >= 10);
  if (!name) return payload;
  const like = (value: number, given: unknown) => (typeof given === 'string' ? String(value) : value);
  const limit = Number(payload[name]);
  const offset = (Number(payload.offset) / limit) * (limit - 1);
  return {
    ...payload,
    [name]: like(limit - 1, payload[name]),
    ...(payload.offset !== undefined && { offset: like(offset, payload.offset) }),
  };
}

/** The portal takes ids as numbers too: what it gave as such comes back so, also inside texts of JSON. */
export function idsAsTexts(value: unknown, name = ''): unknown {
  if (typeof value === 'number') return value > 0 && /ids?(_array)?$/i.test(name) ? String(value) : value;
  if (typeof value === 'string' && /^[[{]/.test(value)) {
    try {
      return JSON.stringify(idsAsTexts(JSON.parse(value), name));
    } catch {
      return value;
    }
  }
  if (Array.isArray(value)) return value.map((one) => idsAsTexts(one, name));
  if (!isRecord(value)) return value;
  return Object.fromEntries(Object.entries(value).map(([member, one]) => [member, idsAsTexts(one, member)]));
}

/** The ids by which lists say the order of their records: those are their keys. */
function orderedIds(reply: unknown, found = new Set<string>()) {
  if (Array.isArray(reply)) for (const id of reply) if (typeof id !== 'object') found.add(String(id));
  if (typeof reply === 'object') for (const member of Object.values(reply ?? {})) orderedIds(member, found);
  return found;
}

/** The same answer in another form that the old system gives: each says the same. */
export function unkind(reply: Reply, action: string): Reply {
  if ('accountType' in reply) return reply;
  const { keys = false } = fixed[action] ?? {};
  const ordered = orderedIds(reply);

  /** Rows that tell their own id have no need of it as their key. */
  const isKeyed = (rows: [string, unknown][]) =>
    !keys &&
    rows.every(
      ([key, row]) =>
        isRecord(row) && !ordered.has(key) && Object.values(row).some((id) => String(id) === key),
    );

  const other = (name: string, value: unknown): unknown => {
    if (typeof value === 'string') {
      if (/ids?$/i.test(name) && /^[1-9]\d{0,8}$/.test(value)) return Number(value);
      if (!/status/i.test(name) || answers.test(name) || wording.test(name) || yesOrNo.test(value))
        return value;
      return value === value.toLowerCase() ? value.toUpperCase() : value.toLowerCase();
    }
    if (typeof value !== 'object' || value === null) return value;
    const rows = Object.entries(value);
    if (rows.length === 0) return '';
    const names =
      Array.isArray(value) || isKeyed(rows) ? rows.map((_, at) => String(at)) : Object.keys(value);
    return Object.fromEntries(rows.map(([, row], at) => [names[at], other(names[at] ?? '', row)]));
  };

  return Object.fromEntries(
    Object.entries(reply).map(([name, value]) => [name, answers.test(name) ? value : other(name, value)]),
  );
}
