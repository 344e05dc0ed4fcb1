import assert from 'node:assert/strict';
import { type Start, startPhone } from './phone';
import type { Drawn, System } from './screen';

// Only what hangs ends here: a busy machine may take its time.
const patience = 120_000;
const pause = (time: number) => new Promise((resolve) => setTimeout(resolve, time));

const isText = ({ name }: Drawn) => name === 'RCTText';

/** Its words, with those of the texts inside it, without the letters that draw icons. */
const wordsOf = ({ name, props, children }: Drawn): string =>
  name === 'RCTRawText' ? props.text.replace(/\p{Co}/gu, '') : children.map(wordsOf).join('');

/** An iPhone's tabs also say where they stand. */
function nameOf(drawn: Drawn): string {
  const label = drawn.props.accessibilityLabel ?? drawn.props['aria-label'];
  if (label) return label.replace(/, tab, \d of \d$/, '');
  return isText(drawn) ? wordsOf(drawn).trim() : drawn.children.map(nameOf).filter(Boolean).join(' ');
}

/** What a user of the phone sees and does. */
export function takePhone(system: System, start: Start) {
  const { screen, emit, open, running, problems } = startPhone(system, start);
  const { inView } = screen;
  const texts = () => inView().filter(isText).map(wordsOf);

  async function wait<T>(what: string, look: () => T | undefined | false): Promise<T> {
    for (const start = Date.now(); Date.now() - start < patience; await pause(20)) {
      const found = look();
      if (found) return found;
    }
    return assert.fail(`"${what}" never came. In view: ${texts().join(' | ')}\n${problems.join('\n')}`);
  }

  /** Until nothing is asked for and nothing changes any more. */
  function rest() {
    const start = Date.now();
    return wait('rest', () => running() === 0 && Date.now() - Math.max(start, screen.drawnAt()) > 150);
  }

  /** What can be touched, by name. */
  const touchable = () =>
    inView().filter(({ name, props }) => /TextInput/.test(name) || (props.accessible && props.focusable));
  const find = (name: string) => wait(name, () => touchable().findLast((drawn) => nameOf(drawn) === name));

  async function press(name: string) {
    const drawn = await find(name);
    const touch = { identifier: 0, pageX: 20, pageY: 110, timestamp: Date.now(), target: drawn.tag };
    screen.happen(drawn, 'topTouchStart', { ...touch, touches: [touch], changedTouches: [touch] });
    screen.happen(drawn, 'topTouchEnd', { ...touch, touches: [], changedTouches: [touch] });
    await rest();
  }

  return {
    rest,
    open,
    see: (words: string) => wait(words, () => texts().some((text) => text.includes(words))),
    buttons: () => touchable().map(nameOf),
    press,
    async type(name: string, text: string) {
      const field = await find(name);
      screen.happen(field, 'topFocus');
      screen.happen(field, 'topChange', { text, eventCount: 1 });
      await rest();
    },
    /** With Android's button; with a swipe on an iPhone, which leaves a dialog where it is. */
    async goBack() {
      const dialog = screen.dialog();
      if (system === 'ios') {
        const stack = inView().findLast(
          ({ name, children }) => name === 'RNSScreenStack' && children.length > 1,
        );
        const top = stack?.children.at(-1);
        if (top) screen.happen(top, 'topDismissed', { dismissCount: 1 });
        else await press('Close');
      } else if (dialog) screen.happen(dialog, 'topRequestClose');
      else emit('hardwareBackPress');
      await rest();
    },
    /** Errors, and words outside a text: these end the application on a phone. */
    problems() {
      const stray = inView().filter(
        ({ name, children }) => !/Text$/.test(name) && children.some((child) => child.name === 'RCTRawText'),
      );
      return [...problems, ...stray.map((drawn) => `Outside a text: ${wordsOf(drawn)}`)];
    },
  };
}
