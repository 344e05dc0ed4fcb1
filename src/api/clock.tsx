import { useEffect, useState } from 'react';
import { atInstitute, settings } from '@/basics';
import { device } from '@/platform/device';
import { loaderEmitter } from './loaderEmitter';
import { useFront } from './useFront';

const zone = 'Asia/Kolkata';
const zoneOffset = '+05:30';

const deviceTime = () => ({ serverTime: Date.now(), deviceUptimeAtSync: device.monotonicNow() });

let clock = deviceTime();
/** The time service has answered: from then on the device's own date counts no more. */
let trusted = false;

/** The time that counts for deadlines: it doesn't follow the device's own date setting. */
export const getCurrentServerTime = () =>
  new Date(clock.serverTime + device.monotonicNow() - clock.deviceUptimeAtSync);

/** The same time for a screen, which is drawn again as it goes on. */
export function useServerTime(every = 15_000): Date {
  const [now, setNow] = useState(getCurrentServerTime);
  useEffect(() => {
    const timer = setInterval(() => setNow(getCurrentServerTime()), every);
    return () => clearInterval(timer);
  }, [every]);
  return now;
}

/** What the institute's clocks show now. The portal's days and times are compared with it, whatever zone the phone is in. */
export const instituteNow = () => atInstitute(getCurrentServerTime());
export const useInstituteTime = () => atInstitute(useServerTime());

/** Reads the time service's answer; one that names no zone is in the zone that was asked for. */
export function parseServerTime(text: string): Date {
  const [, moment, fraction = '', offset = ''] = /^(.+T[\d:]+)(\.\d+)?(.*)$/.exec(text) ?? [];
  return new Date(moment + fraction.slice(0, 4) + (offset || zoneOffset));
}

async function fetchServerTime(): Promise<void> {
  loaderEmitter.emit('toggleLoader', true);
  try {
    const answer = await fetch(`${settings.timeService}?timeZone=${zone}&_=${Date.now()}`);
    if (!answer.ok) return;
    const serverTime = parseServerTime((await answer.json()).dateTime).getTime();
    if (Number.isNaN(serverTime)) return;
    clock = { serverTime, deviceUptimeAtSync: device.monotonicNow() };
    trusted = true;
  } catch {
    // Without an answer the clock goes on from where it is.
  } finally {
    loaderEmitter.emit('toggleLoader', false);
  }
}

/** Sets the clock at start and whenever the application comes back to the foreground. */
export function AppStateChange() {
  useEffect(() => {
    clock = deviceTime();
    trusted = false;
    void fetchServerTime();
  }, []);
  useFront(() => {
    // What only grows stands still while an Android phone sleeps.
    if (!trusted) clock = deviceTime();
    void fetchServerTime();
  });
  return null;
}
