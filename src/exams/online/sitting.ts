import { type ApiCallResult, getCurrentServerTime, inTime } from '@/api';
import { sharedValue } from '@/basics';
import {
  beside,
  isFresh,
  isUnsure,
  mustSave,
  type Progress,
  type Standing,
  withAnswer,
  withOlder,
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
  read(signal: AbortSignal): Promise<Partial<Progress> | 'completed'>;
  /** Saves it at the portal, unless it is called off. */
  save(standing: Standing, signal: AbortSignal): Promise<ApiCallResult>;
  /** `pressed`: the learner wants it, and the time isn't over. `isAlone`: no other device can have gone on with it. */
  handIn(standing: Standing, how: { pressed: boolean; isAlone: boolean }): void;
}

/** To save what is new, or only to look whether another device has saved over the last save. */
type Task = 'save' | 'look';

/** Every so many seconds the device notes the time left; each answer it notes at once. */
const noteEvery = 10;
/** So often the portal gets a copy, though only the time is new. */
const betweenSaves = 60;
/** After so many seconds an answer is saved, what got no answer goes again, and saved answers are looked after. */
const pause = 10;
/** What takes longer, in milliseconds, has got lost on the way. */
const limit = 20_000;

/** After so many seconds without a touch the learner may have gone on at another device. */
const away = 75;
/** So long after another device's copy was seen, the learner may still go back there at any time. */
const afterOthers = 300;
/** After so many readings in vain a device that is in use saves without. */
const patience = 3;

/**
 * An exam while it is sat: its clock, its answers and their saves, whatever is on the screen. An answer is kept on the
 * device at once, and a little later the portal gets a copy of everything. Before that its own copy is read, since
 * another device may have saved one (`beside` puts both together). That is the whole paper, so it isn't read where the
 * learner has been here ever since the last reading: then no other device can have gone on.
 */
export function newSitting(begin: Standing, work: SittingWork) {
  const state = sharedValue<State>({ ...begin, over: false });
  let running: AbortController | undefined;
  /** The seconds that it has run here. The time left may jump to that of another device. */
  let time = 0;
  /** The first save is due where the time left shows 59 seconds. */
  let next: { task: Task; at: number } = { task: 'save', at: (begin.left + 1) % 60 };
  /** When the learner came here, and was last here; when the portal was read, and held another device's copy. */
  const last = { arrival: 0, touch: 0, look: 0, other: begin.other ? 0 : Number.NEGATIVE_INFINITY };
  let unread = 0;
  const note = (changed: State) => {
    state.set(changed);
    work.keep(changed);
  };

  const isAway = () => time - last.touch >= away;
  /** Another device may have gone on meanwhile. */
  const arrive = () => {
    note(withOlder(state.now()));
    last.arrival = time;
    unread = 0;
  };
  const touch = () => {
    if (isAway()) arrive();
    last.touch = time;
  };
  const isAlone = () =>
    !isAway() &&
    !isUnsure(state.now()) &&
    time - last.other >= afterOthers &&
    // What was answered elsewhere before may have been saved a little later.
    (unread >= patience || last.look >= last.arrival + pause);

  /** Takes over what another device has saved. Answers whether the exam goes on. */
  const look = async (signal: AbortSignal) => {
    unread++;
    // On a narrow line the paper takes longer.
    const portal = await inTime(work.read(signal), limit * unread);
    if (signal.aborted) return false;
    unread = 0;
    if (portal === 'completed') {
      end(true);
      return false;
    }
    const here = isAway() ? withOlder(state.now()) : state.now();
    note(beside(here, portal, getCurrentServerTime().getTime()));
    last.look = time;
    if (state.now().other) last.other = time;
    return true;
  };

  /** Brings this device and the portal together. Answers what is to be done soon. */
  const meet = async (task: Task, { signal }: AbortController): Promise<Task | undefined> => {
    const saveOnly = task === 'save' && isFresh(state.now()) && isAlone();
    if (!saveOnly && !(await look(signal))) return undefined;
    if (!mustSave(state.now(), task === 'save')) return undefined;
    note(withSent(state.now()));
    const sent = state.now();
    const alone = isAlone();
    const { success, unanswered } = await inTime(work.save(sent, signal), limit);
    if (signal.aborted) return undefined;
    if (!success) {
      if (unanswered) return 'save';
      // It may have been handed in elsewhere.
      arrive();
      return undefined;
    }
    note(withSaved(state.now(), sent, alone));
    return isUnsure(state.now()) ? 'look' : undefined;
  };

  /** One at a time: the next one holds everything again. */
  const run = async (task: Task) => {
    if (running) return;
    const call = new AbortController();
    running = call;
    const begun = time;
    const then = await meet(task, call).catch(() => task);
    if (running !== call) return;
    // What came too late would only take the line.
    call.abort();
    running = undefined;
    const isSoon = then || isFresh(state.now());
    next = { task: then ?? 'save', at: isSoon ? time + pause : begun + betweenSaves };
  };

  const end = (pressed: boolean) => {
    if (state.now().over) return;
    clearInterval(timer);
    // It could arrive after what is handed in now.
    running?.abort();
    const how = { pressed, isAlone: isAlone() };
    state.set({ ...(isAway() ? withOlder(state.now()) : state.now()), over: true });
    work.handIn(state.now(), how);
  };

  const tick = () => {
    const { left } = state.now();
    if (left <= 0) return end(false);
    if (time >= next.at) void run(next.task);
    time++;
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
      next = { task: 'save', at: Math.min(next.at, time + pause) };
    },
    handIn: () => end(true),
    /** The application was away. */
    comeBack() {
      if (state.now().over) return;
      running?.abort();
      running = undefined;
      arrive();
      void run('look');
    },
    /** The application goes to the background, perhaps for good. */
    goAway() {
      if (!state.now().over && isFresh(state.now())) void run('save');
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
