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

const listeners = new Set<(state: NetworkState) => void>();
let given: NetworkState | undefined;

function current(): NetworkState {
  if (given) return given;
  const online = typeof navigator === 'undefined' ? true : navigator.onLine;
  return { connected: online !== false, kind: 'unknown', slow: isSlow() };
}

/** Some browsers tell of a phone's network what it can carry, in megabits a second. */
function isSlow() {
  const { connection } = globalThis.navigator as { connection?: { type?: string; downlink?: number } };
  return connection?.type === 'cellular' && (connection.downlink ?? 1) < 0.5;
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
