import { sharedValue } from '@/basics';
import type { Account } from '@/storage';
import { isFromHere, isNew, type Standing, withCopy, withSent } from './copies';
import { deliver, deliveryOf, keyOf, tell } from './handIn';
import { examSoFar, keepExam, paperNow, type SatExam } from './keptExam';
import { isListedCompleted, reportStart, submitExam } from './requests';

/** Every so many seconds the device notes the time left; each answer it notes at once. */
const noteEvery = 10;
/** Whoever hasn't touched the device for so long, in milliseconds, may be at another one. */
const away = 90_000;
/** After so many minutes in which the portal's copy couldn't be read, it is saved without. */
const patience = 3;

/**
 * An exam while it is sat: its clock, its answers and their saves, whatever is on the screen. Each minute it is saved at
 * the portal, unless nobody is here. The portal keeps whatever comes last, and another device may have saved there: so
 * its copy is read first, and what was answered here since goes on top.
 */
export function newSitting(account: Account, sat: SatExam, begin: Standing) {
  const { place, exam } = sat;
  const key = keyOf(exam.examId);
  /** `over`: handed in, so the answers stay as they are. */
  const state = sharedValue({ ...begin, over: false });
  let timer: ReturnType<typeof setInterval>;
  let running: AbortController | undefined;
  /** Asked for again meanwhile. */
  let isDue = false;
  let touched = Date.now();
  let unread = 0;

  const soFar = () => examSoFar(sat, state.now());
  const keep = () => void keepExam(account, soFar());
  const note = (changes: Partial<Standing>) => {
    state.set({ ...state.now(), ...changes });
    keep();
  };

  // The device's clock may have been set back.
  const isHere = () => Math.abs(Date.now() - touched) < away;

  const end = (handedIn: boolean) => {
    if (state.now().over) return;
    clearInterval(timer);
    // It could arrive after what is handed in now.
    running?.abort();
    state.set({ ...state.now(), over: true });
    void deliver(account, { ...soFar(), handedIn }, isHere());
  };

  const meetPortal = async (signal: AbortSignal) => {
    const isIdle = !isHere() && !isNew(state.now());
    let isElsewhere = isIdle;
    if (!isIdle && state.now().copy && unread <= patience) {
      const paper = await paperNow(place, exam, signal);
      if (signal.aborted) return;
      isElsewhere = !paper || !isFromHere(state.now(), paper.saved);
      if (paper) note(withCopy(state.now(), paper.saved, true));
    }
    unread = 0;
    const isCompleted = isElsewhere && (await isListedCompleted({ place, examId: exam.examId }));
    if (signal.aborted) return;
    if (isCompleted) return end(true);
    if (isIdle) return;
    note(withSent(state.now()));
    const { success } = await submitExam(soFar(), 'Auto-save', signal);
    if (success && !signal.aborted) note({ arrived: true });
  };

  /** One after the other: a save that is overtaken would look like another device's when it arrives. */
  const meet = async () => {
    isDue = true;
    if (running) return;
    running = new AbortController();
    const { signal } = running;
    while (isDue && !signal.aborted) {
      isDue = false;
      await meetPortal(signal).catch(() => {});
    }
    running = undefined;
  };

  /** Somebody is here, and sees at once what was answered on another device meanwhile. */
  const touch = () => {
    const isBack = !isHere();
    touched = Date.now();
    if (!isBack || state.now().over) return;
    unread = 0;
    meet();
  };

  const tick = () => {
    const { left } = state.now();
    if (left <= 0) return end(false);
    // One that is taken up again at :59 has just been read.
    if (left % 60 === 59 && left < begin.left) {
      unread = isHere() ? unread + 1 : 0;
      meet();
    }
    state.set({ ...state.now(), left: left - 1 });
    if (left % noteEvery === 0) keep();
  };

  return {
    now: state.now,
    watch: state.watch,
    touch,
    answer(questionId: string, given: string[]) {
      if (state.now().over) return;
      touch();
      note({ answers: { ...state.now().answers, [questionId]: given } });
    },
    handIn() {
      touch();
      end(true);
    },
    /** The application goes to the background, perhaps for good. */
    goAway() {
      if (!state.now().over && isNew(state.now())) meet();
    },
    start() {
      timer = setInterval(tick, 1000);
      tell(key, { state: 'sitting' });
      keep();
      void reportStart(place, exam.examId);
    },
    /** The screen goes; the device holds everything. */
    leave() {
      clearInterval(timer);
      running?.abort();
      if (!state.now().over) keep();
      if (deliveryOf(key)?.state === 'sitting') tell(key);
    },
  };
}

export type Sitting = ReturnType<typeof newSitting>;
