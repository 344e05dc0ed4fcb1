import { useEffect, useState } from 'react';
import { commonWords, useAction, useFront } from '@/api';
import { useAccount } from '@/storage';
import type { PlanningSession } from '../model/sessions';
import { insertQrCode } from './requests';

const lifetime = 10;

/** The code of a session, a new one every ten seconds, and the seconds until then. */
export function useSessionCode(session: PlanningSession) {
  const account = useAccount();
  const [ticks, setTicks] = useState(0);
  const turn = Math.floor(ticks / lifetime);
  const [code, setCode] = useState({ text: '', turn: -1 });

  const { run } = useAction<number>({
    // A slow answer doesn't hold up the next code, nor does it take that one's place.
    rowOf: String,
    ask: () => insertQrCode(account, session),
    mayRepeat: true,
    done: ({ insertQrId }, asked) =>
      setCode((now) => (now.turn > asked ? now : { text: String(insertQrId), turn: asked })),
    words: commonWords,
  });

  useEffect(() => {
    const ticker = setInterval(() => setTicks((now) => now + 1), 1000);
    return () => clearInterval(ticker);
  }, []);
  // While the phone was locked nothing was counted.
  useFront(() => setTicks((now) => (Math.floor(now / lifetime) + 1) * lifetime));
  useEffect(() => void run(turn), [turn]);

  return { code: code.text, seconds: lifetime - (ticks % lifetime) };
}
