import { useEffect, useRef, useState } from 'react';

/** Who was marked, or why nobody was. */
type Result = { name: string } | { problem: string; note?: string };

/** So long a result shows; then the same ticket can be read again. */
const resultTime = 4000;

export interface Scan {
  key: string;
  /** Nothing while its answer is awaited. */
  result?: Result;
}

/**
 * The last scan and those before it that still wait for their answers, in the order of the queue; and how often the
 * scanner has been told to read the same code again.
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
    setScans((all) => [...pending(all), { key }]);
    return true;
  };
  const end = (key: string, result?: Result) => {
    waiting.current.delete(key);
    setScans((all) => all.flatMap((scan) => (scan.key !== key ? scan : result ? { key, result } : [])));
    clearTimeout(timer.current);
    timer.current = setTimeout(() => {
      setScans(pending);
      startAnew();
    }, resultTime);
  };
  return { scans, rounds, begin, end, startAnew };
}
