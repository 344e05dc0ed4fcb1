type Listener = (shown: boolean) => void;

const listeners = new Set<Listener>();

/** Carries "toggleLoader": true shows a screen's loader, false hides it. */
export const loaderEmitter = {
  on: (_event: 'toggleLoader', listener: Listener) => void listeners.add(listener),
  off: (_event: 'toggleLoader', listener: Listener) => void listeners.delete(listener),
  emit: (_event: 'toggleLoader', shown: boolean) => {
    for (const listener of listeners) listener(shown);
  },
};
