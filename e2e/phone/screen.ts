import { createDialogs, isDialog } from './dialogs';

export type System = 'android' | 'ios';

/** What the application asks the phone to draw. */
export interface Drawn {
  tag: number;
  name: string;
  // biome-ignore lint/suspicious/noExplicitAny: every native view has properties of its own.
  props: Record<string, any>;
  /** By which React knows the view again when something happens on it. */
  handle: unknown;
  children: Drawn[];
}

type Listener = (handle: unknown, event: string, details: object) => void;

const isList = (value: unknown): value is Drawn[] => Array.isArray(value);

const everything = (drawn: Drawn): Drawn[] => [drawn, ...drawn.children.flatMap(everything)];

/** The drawn views that aren't hidden, without those of other dialogs. */
function shown(drawn: Drawn): Drawn[] {
  const { display, activityState, importantForAccessibility } = drawn.props;
  if (display === 'none' || activityState === 0 || importantForAccessibility === 'no-hide-descendants')
    return [];
  const onTop = drawn.name === 'RNSScreenStack' ? drawn.children.slice(-1) : drawn.children;
  return [drawn, ...onTop.filter((child) => !isDialog(child)).flatMap(shown)];
}

/** Stands in for the phone's screen: keeps the drawn views and tells the application what happens on them. */
export function createScreen(system: System) {
  let root: Drawn[] = [];
  let listener: Listener = () => {};
  let drawnAt = 0;
  const laidOut = new Set<number>();

  const happen = ({ handle, tag }: Drawn, event: string, details: object = {}) =>
    listener(handle, event, { target: tag, ...details });
  const dialogs = createDialogs(system, happen);

  /** A phone that takes every view for as wide as itself. */
  function layOut(drawn: Drawn) {
    if (drawn.props.onLayout && !laidOut.has(drawn.tag)) {
      laidOut.add(drawn.tag);
      const height = /ScrollView/.test(drawn.name) ? 500 : 60;
      happen(drawn, 'topLayout', { layout: { x: 0, y: 0, width: 360, height } });
    }
    drawn.children.forEach(layOut);
  }

  const copy = ({ children, ...drawn }: Drawn, props: object, kept: Drawn[]): Drawn => ({
    ...drawn,
    props: { ...drawn.props, ...props },
    children: [...kept],
  });
  const place = [0, 100, 360, 48] as const;

  /** What React Native's renderer calls. */
  const uiManager = {
    createNode: (tag: number, name: string, _root: number, props: object, handle: unknown): Drawn => ({
      tag,
      name,
      props: { ...props },
      handle,
      children: [],
    }),
    cloneNode: (drawn: Drawn) => copy(drawn, {}, drawn.children),
    cloneNodeWithNewProps: (drawn: Drawn, props: object) => copy(drawn, props, drawn.children),
    cloneNodeWithNewChildren: (drawn: Drawn, children?: Drawn[]) => copy(drawn, {}, children ?? []),
    cloneNodeWithNewChildrenAndProps: (drawn: Drawn, one: Drawn[] | object, other?: object) =>
      isList(one) ? copy(drawn, other ?? {}, one) : copy(drawn, one, isList(other) ? other : []),
    appendChild(parent: Drawn, child: Drawn) {
      parent.children.push(child);
      return parent;
    },
    createChildSet: (): Drawn[] => [],
    appendChildToSet: (set: Drawn[], child: Drawn) => void set.push(child),
    completeRoot(_root: number, set: Drawn[]) {
      root = set;
      drawnAt = Date.now();
      setTimeout(() => {
        root.forEach(layOut);
        dialogs.update(root);
      });
    },
    registerEventHandler(handler: Listener) {
      listener = handler;
    },
    measure: (_: Drawn, tell: (...numbers: number[]) => void) => setTimeout(tell, 0, 0, 0, 360, 48, 0, 100),
    measureInWindow: (_: Drawn, tell: (...numbers: number[]) => void) => setTimeout(tell, 0, ...place),
    measureLayout: (_: Drawn, _from: Drawn, _failed: unknown, tell: (...numbers: number[]) => void) =>
      tell(...place),
    getBoundingClientRect: () => place,
    unstable_DefaultEventPriority: 32,
    unstable_DiscreteEventPriority: 2,
    unstable_ContinuousEventPriority: 8,
    unstable_IdleEventPriority: 268435456,
    unstable_getCurrentEventPriority: () => 32,
    dispatchCommand() {},
    sendAccessibilityEvent() {},
    setIsJSResponder() {},
    configureNextLayoutAnimation() {},
  };

  const dialog = () => root.flatMap(everything).find(({ tag }) => tag === dialogs.last());

  return {
    uiManager,
    happen,
    dialog,
    /** The views of the last screen or, above it, of the last dialog. */
    inView: () => (dialog()?.children ?? root).flatMap(shown),
    drawnAt: () => drawnAt,
  };
}
