import type { Traces } from './traces';

/** The service refuses longer names, and those that begin with an underscore or a space. */
const allowed = (name: string) =>
  name
    .replace(/^[\s_]+/, '')
    .slice(0, 100)
    .trim() || 'unnamed';

/** A build without the service's configuration file measures nothing. */
async function start(name: string): Promise<() => void> {
  try {
    const { getPerformance, trace } = await import('@react-native-firebase/perf');
    const measured = trace(getPerformance(), allowed(name));
    await measured.start();
    return () => {
      Promise.resolve(measured.stop()).catch(() => {});
    };
  } catch {
    return () => {};
  }
}

export const traces: Traces = {
  async run(name, work) {
    const stop = await start(name);
    try {
      return await work();
    } finally {
      stop();
    }
  },
};
