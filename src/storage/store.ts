import { useSyncExternalStore } from 'react';
import { sharedValue } from '@/basics';
import { keyValue, tabValues, watchOtherTabs } from '@/platform/keyValue';
import { secrets } from '@/platform/secrets';
import {
  choiceKeys,
  isRecordKey,
  type Stored,
  type StoredKey,
  type StoredValues,
  storedValues,
} from './records';
import { joinSecrets, secretKeys, splitSecrets } from './secretParts';

// The device's values are read once and then kept here and on the device alike. A change takes effect
// here at once, so two writers of one record never undo each other; the device follows in order.
const values = sharedValue<Stored>({});
let clears = 0;
let opening: Promise<void> | undefined;
let deviceWork: Promise<unknown> = Promise.resolve();
const unwritten = new Set<StoredKey>();

function inOrder<T>(work: () => Promise<T>): Promise<T> {
  const result = deviceWork.then(work);
  deviceWork = result.catch(() => undefined);
  return result;
}

function parse(text: string | undefined): unknown {
  if (text === undefined) return undefined;
  try {
    return JSON.parse(text) ?? undefined;
  } catch {
    return undefined;
  }
}

/** The device's texts; it holds what any tab has chosen last, so this tab's own choice takes the place of that. */
async function readTexts() {
  const texts = await keyValue.readAll();
  const own = await tabValues.readAll();
  if (own.signInTime && own.signInTime === texts.signInTime) {
    for (const key of choiceKeys) delete texts[key];
    return { ...texts, ...own };
  }
  for (const key of choiceKeys) if (texts[key] !== undefined) await tabValues.write(key, texts[key]);
  return texts;
}

async function readDevice() {
  const texts = await readTexts();
  const secretTexts = await secrets.readAll(secretKeys.filter((key) => key in texts));
  const read: Record<string, unknown> = {};
  for (const [key, text] of Object.entries(texts)) {
    const open = isRecordKey(key) ? parse(text) : text;
    if (open !== undefined) read[key] = joinSecrets(key as StoredKey, open, parse(secretTexts[key]));
  }
  const changedMeanwhile = [...unwritten].map((key) => [key, values.now()[key]]);
  values.set({ ...storedValues(read), ...Object.fromEntries(changedMeanwhile) });
}

const writeToDevice = (key: StoredKey) =>
  inOrder(async () => {
    unwritten.delete(key);
    const value = values.now()[key];
    if (value === undefined) return;
    const { open, secret } = splitSecrets(key, value);
    if (secret !== undefined) await secrets.write(key, JSON.stringify(secret));
    const text = isRecordKey(key) ? JSON.stringify(open) : String(open);
    if (choiceKeys.includes(key)) {
      // Where only the tokens are new, another tab's newer record stays.
      if ((await tabValues.readAll())[key] === text) return;
      await tabValues.write(key, text);
    }
    await keyValue.write(key, text);
  });

export const store = {
  open(): Promise<void> {
    opening ??= inOrder(readDevice).then(
      () => void watchOtherTabs(() => void inOrder(readDevice)),
      (problem) => {
        opening = undefined;
        throw problem;
      },
    );
    return opening;
  },

  async set<K extends StoredKey>(key: K, value: StoredValues[K]): Promise<void> {
    await store.setAll({ [key]: value } as Stored);
  },

  setAll: (changes: Stored): Promise<void> => store.change(() => changes),

  /** Changes a stored value as it is at this moment; a value that isn't there stays away. */
  update: <K extends StoredKey>(key: K, change: (value: StoredValues[K]) => StoredValues[K]): Promise<void> =>
    store.change(({ [key]: value }) =>
      value === undefined ? {} : ({ [key]: change(value as StoredValues[K]) } as Stored),
    ),

  /** Changes several values in one step, by what is stored at this moment. */
  async change(changesOf: (stored: Stored) => Stored): Promise<void> {
    await store.open();
    const changes = storedValues(changesOf(values.now()));
    const keys = Object.keys(changes) as StoredKey[];
    for (const key of keys) unwritten.add(key);
    values.set({ ...values.now(), ...changes });
    await Promise.all(keys.map(writeToDevice));
  },

  async clear(): Promise<void> {
    await store.open();
    await inOrder(async () => {
      await secrets.clear(secretKeys);
      await keyValue.clear();
      await tabValues.clear();
      clears += 1;
      values.set({});
    });
  },

  /** Changes with every sign-in and sign-out: work begun for one account stops before the next. */
  session: () => clears,

  /** Everything stored, as it is now; complete once `open` has ended. */
  now: values.now,
};

/** The stored values, drawn again when they change. */
export const useStored = (): Stored => useSyncExternalStore(values.watch, values.now);
