import { useEffect, useRef, useState } from 'react';
import type { Request } from '@/api';

/** For a file that goes to the portal from this page: how far it is, and its end when the page is left. */
export function useUpload() {
  const calling = useRef<AbortController>(undefined);
  /** From 0 to 100. */
  const [percent, setPercent] = useState(0);
  const callOff = () => calling.current?.abort();
  useEffect(() => callOff, []);
  const upload = (uri: string | undefined): Pick<Request, 'payloadFile' | 'onProgress' | 'signal'> => {
    setPercent(0);
    if (!uri) return {};
    calling.current = new AbortController();
    return {
      payloadFile: { member: 'file', uri },
      signal: calling.current.signal,
      onProgress: ({ type, progress }) => type === 'upload' && setPercent(progress),
    };
  };
  return { percent, upload, callOff };
}
