/*
 * Runs the bundle in a JavaScript world of its own, whose globals lead to the simulated modules
 * and screen. The globals have to stand before the bundle runs, and the bundle has to register its
 * modules before the application can be started. Calls go out through proxies, and events come
 * back through the modules that the bundle has registered. Callers get the errors noted on the way
 * and the number of requests still open.
 */
import vm from 'node:vm';
import { createNativeModules, type Memory, type Server } from './nativeModules';
import { createScreen, type System } from './screen';

/** What every module answers to a call that no journey depends on. */
const answerNothing = () => Promise.resolve(null);

const complete = (own: object) =>
  new Proxy(own, {
    // What a module has of its own wins. A "then" must stay undefined: a module that is awaited
    // would otherwise pass for a promise, and the await would hang.
    get(known, name) {
      if (name in known) return known[name as keyof typeof known];
      if (typeof name === 'symbol' || name === 'then') return undefined;
      return name === 'getConstants' ? () => ({}) : answerNothing;
    },
  });

/** Expo's modules are objects of its own native classes. */
const expoClasses = `
  class SharedObject {
    addListener() { return { remove() {} }; }
    removeListener() {}
    removeAllListeners() {}
    listenerCount() { return 0; }
    emit() {}
    release() {}
  }
  class EventEmitter extends SharedObject {}
  class NativeModule extends EventEmitter {}
  class SharedRef extends SharedObject {}
  ({ SharedObject, EventEmitter, NativeModule, SharedRef })`;

export interface Start {
  bundle: string;
  server: Server;
  /**
   * Handed to a second phone, it lets that one find what the first has stored. Left out, the phone
   * starts empty.
   */
  memory?: Memory;
  /** The phone lies locked: a push message has started the application in the background. */
  locked?: boolean;
}

/**
 * Runs the application's bundle as a phone would, with everything that is native played by stand-ins:
 * the screen, the modules and the network.
 */
export function startPhone(
  system: System,
  { bundle, server, memory = { texts: new Map(), secrets: new Map() }, locked = false }: Start,
) {
  const problems: string[] = [];
  const callable: Record<string, () => Record<string, (...values: unknown[]) => void>> = {};
  // Until the bundle has registered its emitter, events are dropped without an error.
  const emit = (...event: unknown[]) => callable.RCTDeviceEventEmitter?.().emit?.(...event);
  let running = 0;
  const count: Server = (request) => {
    running++;
    // Counted down after a failure too, or the phone would never come to rest.
    return server(request).finally(() => running--);
  };
  const { modules, expoModules, open } = createNativeModules(system, count, emit, memory, locked);
  const screen = createScreen(system);
  const note = (kind: string) => (problem: unknown) => {
    // Errors of the bundle come from another world, where instanceof Error would fail, so the
    // stack is simply looked for.
    problems.push(`${kind}: ${(problem as Error)?.stack ?? problem}`);
    return true;
  };

  const made: Record<string, unknown> = {};
  const nativeModule = (name: string) => {
    // Asked before the line below, which would turn null into an empty module.
    if (modules[name] === null) return null;
    // Kept by name, so that repeated lookups meet the same object.
    made[name] ??= complete(modules[name] ?? {});
    return made[name];
  };

  const context = vm.createContext({});
  const world = vm.runInContext('globalThis', context);
  const classes = vm.runInContext(expoClasses, context);
  const expoModule = (name: string) => {
    if (name in expoModules && !expoModules[name]) return undefined;
    const own = Object.assign(new classes.NativeModule(), expoModules[name]);
    made[`expo ${name}`] ??= new Proxy(own, {
      get(known, member) {
        if (member in known) return known[member];
        if (typeof member === 'symbol' || member === 'then') return undefined;
        // A capital letter is taken for a class that the bundle may extend, any other name for a
        // function.
        return /^[A-Z]/.test(member) ? classes.SharedObject : answerNothing;
      },
    });
    return made[`expo ${name}`];
  };
  const quiet = () => {};

  Object.assign(world, {
    global: world,
    console: { log: quiet, info: quiet, debug: quiet, trace: quiet, warn: quiet, error: note('console') },
    setTimeout,
    clearTimeout,
    setInterval,
    clearInterval,
    setImmediate,
    clearImmediate,
    queueMicrotask,
    // Draws about 60 times a second. The result is a timer, which is why clearTimeout can cancel
    // it.
    requestAnimationFrame: (draw: (time: number) => void) => setTimeout(() => draw(performance.now()), 16),
    cancelAnimationFrame: clearTimeout,
    performance,
    TextEncoder,
    atob,
    btoa,
    nativeFabricUIManager: complete(screen.uiManager),
    nativeModuleProxy: new Proxy({}, { get: (_, name) => nativeModule(String(name)) }),
    __turboModuleProxy: nativeModule,
    expo: {
      ...classes,
      modules: new Proxy({}, { get: (_, name) => expoModule(String(name)) }),
      getViewConfig: () => ({ validAttributes: {}, directEventTypes: {} }),
    },
    RN$Bridgeless: true,
    RN$enableMicrotasksInReact: true,
    RN$registerCallableModule(name: string, make: () => never) {
      let module: never;
      // The module is made at its first use and then kept.
      callable[name] = () => {
        module ??= make();
        return module;
      };
    },
    RN$handleException: note('exception'),
    RN$inExceptionHandler: () => false,
    RN$LegacyInterop_UIManager_getConstants: () => ({}),
    RN$LegacyInterop_UIManager_getConstantsForViewManager: () => null,
    RN$LegacyInterop_UIManager_getDefaultEventTypes: () => [],
  });
  vm.runInContext(bundle, context, { filename: 'bundle.js' });
  callable.AppRegistry?.().runApplication?.('main', { rootTag: 1, initialProps: {} });

  // A function, since a plain number would stay at its value of this moment.
  return { screen, emit, problems, open, running: () => running };
}
