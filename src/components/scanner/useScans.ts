import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useRef, useState } from 'react';
import { shortened, show, toast } from '@/basics';
import { store } from '@/storage';

/** What became of a scanned code. */
export interface ScanResult {
  failed: boolean;
  title: string;
  /** Below the title. */
  lines?: (string | undefined)[];
}

export interface Scan {
  code: string;
  /** Nothing while its answer is awaited. */
  result?: ScanResult;
}

/** So long a result shows; a failure keeps its time, whatever comes after it. */
export const resultTime = 4000;

/** A code that hasn't been seen for so long was taken away. One that is held up is missed now and then. */
const missedFor = 2000;

interface Sight {
  seen: number;
  /** When its answer came. */
  ended?: number;
  failed?: boolean;
}

const tell = (text: string) => show({ ...toast(shortened(text, 150), 5000), stays: true });

/**
 * For a scanner that goes on while answers are awaited: `<CustomScanner {...scanner} />`. Each code is handed to `ask`
 * when it is shown, and again after a failure; `end` takes what came of it. What is recorded isn't asked about again
 * while it stays in view, but is when it is shown anew: somebody else may hold a picture of it.
 */
export function useScans(ask: (code: string) => void) {
  const [scans, setScans] = useState<Scan[]>([]);
  const sights = useRef(new Map<string, Sight>());
  /** What failed after the scanner was left: the first is told at once, the others together. */
  const unseen = useRef<string[]>(undefined);
  const navigation = useContext(NavigationContext);
  const open = useRef(true);
  const session = useRef(store.session());
  useEffect(() => {
    open.current = true;
    return () => {
      open.current = false;
    };
  }, []);

  const onSight = (code: string, typed: boolean) => {
    const now = Date.now();
    const last = sights.current.get(code);
    const isNew = typed || !last || now - last.seen > missedFor;
    if (last) last.seen = now;
    if (last && last.ended === undefined) return;
    const mayTryAgain = last?.failed && now - (last.ended ?? 0) >= resultTime;
    if (!isNew && !mayTryAgain) return;
    sights.current.set(code, { seen: now });
    setScans((all) => [...all, { code }]);
    ask(code);
  };

  const end = (code: string, result: ScanResult) => {
    // It's no business of whoever has signed in since.
    if (store.session() !== session.current) return;
    const sight = sights.current.get(code);
    if (sight) Object.assign(sight, { ended: Date.now(), failed: result.failed });
    const scan = { code, result };
    setScans((all) => [...all.filter((other) => other.code !== code || other.result), scan]);
    setTimeout(() => setScans((all) => all.filter((other) => other !== scan)), resultTime);
    const isSeen = open.current && navigation?.isFocused() !== false;
    if (result.failed && !isSeen) {
      if (unseen.current) unseen.current.push(result.title);
      else tell([result.title, ...(result.lines ?? [])].filter(Boolean).join('. '));
      unseen.current ??= [];
    }
    const isLast = [...sights.current.values()].every(({ ended }) => ended !== undefined);
    if (!isLast || !unseen.current) return;
    if (unseen.current.length > 0) tell(`Failed too: ${unseen.current.join(', ')}`);
    unseen.current = undefined;
  };

  return { scans, scanner: { onSight }, end };
}
