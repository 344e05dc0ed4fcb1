import { sharedValue } from '@/basics';
import type { Answers } from '@/components';

/** How far an exam has come. */
export interface Progress {
  answers: Answers;
  /** In seconds. */
  left: number;
}

interface State extends Progress {
  /** Handed in: the answers stay as they are. */
  over: boolean;
}

export interface SittingWork {
  /** Keeps it on the device. */
  keep(progress: Progress): void;
  /** Saves it at the portal, unless it is called off. */
  save(progress: Progress, signal: AbortSignal): Promise<unknown>;
  handIn(progress: Progress): void;
  /** What the portal holds by now. */
  read(): Promise<Partial<Progress>>;
}

/** Every so many seconds the device notes the time left; each answer it notes at once. */
const noteEvery = 10;

/** An exam while it is sat: its clock, its answers and their saves, whatever is on the screen. */
export function newSitting(begin: Progress, work: SittingWork) {
  const state = sharedValue<State>({ ...begin, over: false });
  let saving: AbortController | undefined;
  const change = (more: Partial<State>) => state.set({ ...state.now(), ...more });

  /** One at a time: the next one holds everything again. */
  const save = async () => {
    if (saving) return;
    const call = new AbortController();
    saving = call;
    await work.save(state.now(), call.signal);
    if (saving === call) saving = undefined;
  };

  const handIn = () => {
    if (state.now().over) return;
    clearInterval(timer);
    // It could arrive after what is handed in now.
    saving?.abort();
    change({ over: true });
    work.handIn(state.now());
  };

  const tick = () => {
    const { left } = state.now();
    if (left <= 0) return handIn();
    if (left % 60 === 59) void save();
    change({ left: left - 1 });
    if (left % noteEvery === 0) work.keep(state.now());
  };
  let timer: ReturnType<typeof setInterval>;

  return {
    now: state.now,
    watch: state.watch,
    answer(questionId: string, given: string[]) {
      if (state.now().over) return;
      change({ answers: { ...state.now().answers, [questionId]: given } });
      work.keep(state.now());
    },
    handIn,
    /** The application was away: where another device went on meanwhile, this one goes on from there. */
    async comeBack() {
      saving?.abort();
      // Nothing is saved over it before it is known.
      const call = new AbortController();
      saving = call;
      const seen = state.now().answers;
      const { answers, left } = await work.read().catch((): Partial<Progress> => ({}));
      if (saving === call) saving = undefined;
      const now = state.now();
      if (now.over || left === undefined || left >= now.left) return;
      const since = Object.entries(now.answers).filter(([id, given]) => given !== seen[id]);
      change({ left, answers: { ...answers, ...Object.fromEntries(since) } });
      work.keep(state.now());
    },
    start() {
      timer = setInterval(tick, 1000);
      work.keep(begin);
    },
    /** The screen goes; the device holds everything. */
    leave() {
      clearInterval(timer);
      if (!state.now().over) work.keep(state.now());
    },
  };
}

export type Sitting = ReturnType<typeof newSitting>;
