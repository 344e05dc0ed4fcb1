import { type ApiCallResult, getCurrentServerTime } from '@/api';
import { sharedValue } from '@/basics';
import {
  beside,
  isUnsure,
  mustSave,
  type Progress,
  type Standing,
  withAnswer,
  withSaved,
  withSent,
} from './copies';

interface State extends Standing {
  /** Handed in: the answers stay as they are. */
  over: boolean;
}

export interface SittingWork {
  /** Keeps it on the device. */
  keep(standing: Standing): void;
  /** What the portal holds by now, or that the exam is completed. */
  read(standing: Standing, signal: AbortSignal): Promise<Partial<Progress> | 'completed'>;
  /** Saves it at the portal, unless it is called off. */
  save(standing: Standing, signal: AbortSignal): Promise<ApiCallResult>;
  /** `pressed`: the learner wants it, and the time isn't over. `isAlone`: no other device can have gone on with it. */
  handIn(standing: Standing, how: { pressed: boolean; isAlone: boolean }): void;
}

/** To save what is new, or only to look whether another device has saved over the last save. */
type Task = 'save' | 'look';

/** Every so many seconds the device notes the time left; each answer it notes at once. */
const noteEvery = 10;
/** After so many seconds what got no answer goes again, and saved answers are looked after. */
const pause = 10;

/**
 * To read the portal's copy is to read the whole paper, so it is only read where another device may have saved: when
 * nobody has touched this one for two minutes, soon after another copy was seen, and else each quarter of an hour.
 */
const away = 120;
const afterOthers = 300;
const betweenLooks = 900;
/** After so many readings in vain a device that is in use saves without. */
const patience = 3;

/** An exam while it is sat: its clock, its answers and their saves, whatever is on the screen. */
export function newSitting(begin: Standing, work: SittingWork) {
  const state = sharedValue<State>({ ...begin, over: false });
  let running: AbortController | undefined;
  /** What is to be done before the next full minute, and the time left by then. */
  let next: { task: Task; at: number } | undefined;
  /** The time that was left when somebody was here, when the portal was read, and when it held another's copy. */
  const last: { touch: number; look?: number; other?: number } = {
    touch: begin.left,
    other: begin.other && begin.left,
  };
  let unread = 0;
  const note = (changed: State) => {
    state.set(changed);
    work.keep(changed);
  };

  const since = (left = Number.POSITIVE_INFINITY) => left - state.now().left;
  /** Another device may have gone on meanwhile. */
  const mustLook = () => {
    last.look = undefined;
    unread = 0;
  };
  const touch = () => {
    if (since(last.touch) >= away) mustLook();
    last.touch = state.now().left;
  };
  const isAlone = () =>
    since(last.touch) < away &&
    since(last.other) >= afterOthers &&
    (since(last.look) < betweenLooks || unread >= patience);

  /** Takes over what another device has saved. Answers whether the exam goes on. */
  const look = async (signal: AbortSignal) => {
    unread++;
    const portal = await work.read(state.now(), signal);
    if (signal.aborted) return false;
    unread = 0;
    if (portal === 'completed') {
      end(true);
      return false;
    }
    note(beside(state.now(), portal, getCurrentServerTime().getTime()));
    const { left, other } = state.now();
    last.look = left;
    if (other) last.other = left;
    return true;
  };

  /** Brings this device and the portal together. Answers what is to be done soon. */
  const meet = async (task: Task, { signal }: AbortController): Promise<Task | undefined> => {
    const saveOnly = task === 'save' && isAlone();
    if (!saveOnly && !(await look(signal))) return undefined;
    if (!mustSave(state.now(), task === 'save')) return undefined;
    note(withSent(state.now()));
    const sent = state.now();
    const { success, unanswered } = await work.save(sent, signal);
    if (signal.aborted) return undefined;
    if (!success) {
      if (unanswered) return 'save';
      // It may have been handed in elsewhere.
      mustLook();
      return undefined;
    }
    note(withSaved(state.now(), sent, saveOnly));
    return isUnsure(state.now()) ? 'look' : undefined;
  };

  /** One at a time: the next one holds everything again. */
  const run = async (task: Task) => {
    if (running) return;
    const call = new AbortController();
    running = call;
    const then = await meet(task, call).catch(() => task);
    if (running !== call) return;
    running = undefined;
    next = then && { task: then, at: state.now().left - pause };
  };

  const end = (pressed: boolean) => {
    if (state.now().over) return;
    clearInterval(timer);
    // It could arrive after what is handed in now.
    running?.abort();
    const how = { pressed, isAlone: isAlone() };
    state.set({ ...state.now(), over: true });
    work.handIn(state.now(), how);
  };

  const tick = () => {
    const { left } = state.now();
    if (left <= 0) return end(false);
    if (left % 60 === 59) void run('save');
    else if (next && left <= next.at) void run(next.task);
    state.set({ ...state.now(), left: left - 1 });
    if (left % noteEvery === 0) work.keep(state.now());
  };
  let timer: ReturnType<typeof setInterval>;

  return {
    now: state.now,
    watch: state.watch,
    /** Somebody is here. */
    touch,
    answer(questionId: string, given: string[]) {
      if (state.now().over) return;
      touch();
      note(withAnswer(state.now(), questionId, given));
    },
    handIn: () => end(true),
    /** The application was away. */
    comeBack() {
      if (state.now().over) return;
      running?.abort();
      running = undefined;
      mustLook();
      void run('look');
    },
    start() {
      timer = setInterval(tick, 1000);
      work.keep(begin);
    },
    /** The screen goes; the device holds everything. */
    leave() {
      clearInterval(timer);
      running?.abort();
      if (!state.now().over) work.keep(state.now());
    },
  };
}

export type Sitting = ReturnType<typeof newSitting>;
