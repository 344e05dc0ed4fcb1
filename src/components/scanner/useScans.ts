import { useEffect, useRef, useState } from 'react';

/** What became of a scanned code. */
export interface ScanResult {
  failed: boolean;
  title: string;
  /** Below the title. */
  lines?: (string | undefined)[];
}

export interface Scan {
  /** Names the code; one that is being asked about isn't asked about again. */
  key: string;
  /** Nothing while its answer is awaited. */
  result?: ScanResult;
}

/**
 * So long a result shows, unless another one comes; then the same code can be read again. At once it would be read
 * many times a second while it is held up.
 */
export const resultTime = 4000;

/**
 * For a scanner that goes on while answers are awaited: the codes under way, the last result, and how often the scanner
 * has been told to read the same code again.
 */
export function useScans() {
  const [scans, setScans] = useState<Scan[]>([]);
  const [rounds, setRounds] = useState(1);
  const waiting = useRef(new Set<string>());
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  const startAnew = () => setRounds((count) => count + 1);
  const pending = (all: Scan[]) => all.filter(({ result }) => !result);
  /** False for what is being asked already. */
  const begin = (key: string) => {
    if (waiting.current.has(key)) return false;
    waiting.current.add(key);
    setScans((all) => [...all, { key }]);
    return true;
  };
  const end = (key: string, result: ScanResult) => {
    waiting.current.delete(key);
    setScans((all) => [...pending(all).filter((scan) => scan.key !== key), { key, result }]);
    clearTimeout(timer.current);
    timer.current = setTimeout(() => {
      setScans(pending);
      startAnew();
    }, resultTime);
  };
  return { scans, rounds, begin, end, startAnew };
}
