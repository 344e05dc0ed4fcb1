import { chosenIn, isOnDevice, isSameData } from '@/basics';
import { accountOf, drafts, sentFrom, store } from '@/storage';

export interface Attempt<Input, Before> {
  sent: Input;
  before: Before;
  /** The application was closed since. */
  isOld?: boolean;
}

/** A file, or a picture that travels inside a payload: it isn't there any more after a restart. */
function isChosen(part: unknown) {
  const { uri, base64 } = (part ?? {}) as { uri?: unknown; base64?: unknown };
  return isOnDevice(uri) || base64 !== undefined;
}

/** What a form holds again after a restart: neither files nor rows that are there for a file, such as a set of them. */
const withoutFiles = (value: unknown) =>
  JSON.stringify(value, (_, part) => {
    if (Array.isArray(part)) return part.filter((one) => chosenIn(one).length === 0);
    return isChosen(part) ? undefined : part;
  });

/** Whether that is what was sent. A file that was chosen again after a restart goes by its name. */
export function isSentAgain<Input>({ sent, isOld }: Attempt<Input, unknown>, input: Input) {
  if (!isOld) return isSameData(sent, input);
  const known = chosenIn(sent);
  return withoutFiles(sent) === withoutFiles(input) && chosenIn(input).every((file) => known.includes(file));
}

function placeOf(draft: string | undefined) {
  const account = accountOf(store.now());
  return account && draft ? ([account, sentFrom(draft)] as const) : undefined;
}

/** What was sent without anybody knowing whether it arrived: by row, and of a kept form (`draft`) on the device too. */
export function unknownAttempts<Input, Before>() {
  const byRow = new Map<string, Attempt<Input, Before>>();
  let isRead = false;
  return {
    async find(row: string, draft?: string) {
      const place = isRead ? undefined : placeOf(draft);
      if (place) {
        const kept = await drafts.read<Attempt<Input, Before>>(...place).catch(() => undefined);
        if (kept) byRow.set(row, { ...kept, isOld: true });
        isRead = true;
      }
      return byRow.get(row);
    },
    async keep(row: string, attempt: Attempt<Input, Before>, draft?: string) {
      byRow.set(row, attempt);
      const place = placeOf(draft);
      if (place) await drafts.write(...place, attempt).catch(() => {});
    },
    async forget(row: string, draft?: string) {
      byRow.delete(row);
      const place = placeOf(draft);
      if (place) await drafts.remove(...place).catch(() => {});
    },
  };
}
