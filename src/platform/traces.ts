export interface Traces {
  /** Measures how long the work takes; its result and its failure reach the caller unchanged. */
  run<T>(name: string, work: () => Promise<T>): Promise<T>;
}

export const traces: Traces = {
  run: (_name, work) => work(),
};
