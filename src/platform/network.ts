export interface NetworkState {
  /** null: not known yet. */
  connected: boolean | null;
  kind: 'wifi' | 'cellular' | 'other' | 'unknown';
  cellularGeneration?: string;
  /** Known to be so slow that everything takes its time. */
  slow?: boolean;
}

export interface Network {
  now(): Promise<NetworkState>;
  watch(listener: (state: NetworkState) => void): () => void;
}

/** Some browsers tell what a phone's network can carry, in megabits a second. */
type Browser = Navigator & { connection?: { type?: string; downlink?: number } };

const listeners = new Set<(state: NetworkState) => void>();
let given: NetworkState | undefined;

function current(): NetworkState {
  if (given) return given;
  const browser = globalThis.navigator as Browser | undefined;
  const { type, downlink = 1 } = browser?.connection ?? {};
  return {
    connected: browser?.onLine !== false,
    kind: 'unknown',
    slow: type === 'cellular' && downlink < 0.5,
  };
}

const report = () => {
  for (const listener of listeners) listener(current());
};

if (typeof document !== 'undefined') {
  window.addEventListener('online', report);
  window.addEventListener('offline', report);
}

export const network: Network & { set(state: NetworkState): void } = {
  async now() {
    return current();
  },

  watch(listener) {
    listeners.add(listener);
    return () => listeners.delete(listener);
  },

  /** For tests: the network as it is from now on. */
  set(state) {
    given = state;
    report();
  },
};
