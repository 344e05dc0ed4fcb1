import { type ChildProcess, spawn, spawnSync } from 'node:child_process';
import { existsSync, readdirSync } from 'node:fs';
import { createServer } from 'node:net';
import path from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';

/** WebKitGTK's little browser, which Debian keeps in a folder named after the machine. */
function findBrowser(libraries = '/usr/lib'): string | undefined {
  if (!existsSync(libraries)) return undefined;
  return readdirSync(libraries)
    .map((folder) => path.join(libraries, folder, 'webkit2gtk-4.1', 'MiniBrowser'))
    .find(existsSync);
}

const canRun = (program: string) => !spawnSync(program, ['-help']).error;

/** What has to be installed before Safari's engine runs on this machine. */
export const missing =
  findBrowser() && canRun('WebKitWebDriver') && canRun('Xvfb')
    ? undefined
    : "Safari's engine is left out: apt-get install webkit2gtk-driver libwebkit2gtk-4.1-0 xvfb";

const freePort = () =>
  new Promise<number>((found) => {
    const server = createServer().listen(0, () => {
      const { port } = server.address() as { port: number };
      server.close(() => found(port));
    });
  });

/** The number of a new screen that nobody looks at. */
const screenOf = (display: ChildProcess) =>
  new Promise<string>((ready) => display.stdio[3]?.once('data', (number) => ready(`:${`${number}`.trim()}`)));

async function untilTrue<T>(look: () => Promise<T>, what: string): Promise<NonNullable<T>> {
  for (const start = Date.now(); Date.now() - start < 120_000; await pause(100)) {
    const found = await look();
    if (found) return found;
  }
  throw new Error(`${what} didn't come.`);
}

/** Finds what can be pressed or typed into by its name: the whole first line of what is read out. */
const finding = `
  const [name, kind] = arguments;
  const nameOf = (element) =>
    (element.ariaLabel || element.innerText || '').replace(/\\p{Co}/gu, '').trim().split('\\n')[0];
  const found = [...document.querySelectorAll(kind)].find(
    (element) => element.checkVisibility({ visibilityProperty: true }) && nameOf(element) === name);
  found?.scrollIntoView({ block: 'center' });
  // A press would miss what still moves, such as a sheet that slides in: it has to stand still while the page is drawn.
  const place = found?.getBoundingClientRect().top;
  if (found?.lastPlace === place) return found;
  requestAnimationFrame(() => requestAnimationFrame(() => { found.lastPlace = place; }));`;

export type Safari = Awaited<ReturnType<typeof startSafari>>;

/** Safari's engine, led through its WebDriver: presses and keys are real ones. */
export async function startSafari() {
  const display = spawn('Xvfb', ['-displayfd', '3', '-screen', '0', '1280x1024x24'], {
    stdio: ['ignore', 'ignore', 'ignore', 'pipe'],
  });
  const port = await freePort();
  const driver = spawn('WebKitWebDriver', [`--port=${port}`], {
    stdio: 'ignore',
    env: { ...process.env, DISPLAY: await screenOf(display) },
  });

  const send = async <T>(method: string, where: string, body?: object): Promise<T> => {
    const answer = await fetch(`http://127.0.0.1:${port}${where}`, {
      method,
      body: body && JSON.stringify(body),
    });
    const { value } = await answer.json();
    if (!answer.ok) throw new Error(`${value.error}: ${value.message}`);
    return value;
  };
  await untilTrue(() => send('GET', '/status').catch(() => undefined), "Safari's driver");
  const options = { binary: findBrowser(), args: ['--automation'] };
  const { sessionId } = await send<{ sessionId: string }>('POST', '/session', {
    capabilities: { alwaysMatch: { 'webkitgtk:browserOptions': options } },
  });
  const call = <T>(method: string, where: string, body?: object) =>
    send<T>(method, `/session/${sessionId}${where}`, body);
  const run = <T>(script: string, ...args: unknown[]) => call<T>('POST', '/execute/sync', { script, args });
  const find = async (name: string, kind = 'button, input, a, [tabindex="0"]') =>
    Object.values(await untilTrue(() => run<object>(finding, name, kind), name)).join();

  /** Waits until the page says yes. */
  const until = (question: string, ...args: unknown[]) =>
    untilTrue(() => run(`return ${question}`, ...args), args.join() || question);

  const home = await call('GET', '/window');

  /** A page that has just changed takes no presses for a moment. */
  const press = async (name: string, kind?: string) => {
    const element = await find(name, kind);
    try {
      await call('POST', `/element/${element}/click`, {});
      return true;
    } catch (problem) {
      if (/intercepted|interactable|stale/.test(String(problem))) return false;
      throw problem;
    }
  };

  const open = (url: string) => call('POST', '/url', { url });
  /** Turns to the window that a press has opened. */
  const goBeside = async () => {
    const other = async () =>
      (await call<string[]>('GET', '/window/handles')).find((window) => window !== home);
    await call('POST', '/window', { handle: await untilTrue(other, 'Another window') });
  };

  return {
    run,
    open,
    /** Goes on in a window like a small phone: the first one, with all its buttons, can't be so narrow. */
    async goNarrow() {
      await open(`data:text/html,<button onclick="open('about:blank', '', 'width=320,height=640')">Narrow`);
      await press('Narrow');
      await goBeside();
    },
    reload: () => call('POST', '/refresh', {}),
    back: () => call('POST', '/back', {}),
    press: (name: string, kind?: string) => untilTrue(() => press(name, kind), name),
    type: async (name: string, text: string) => call('POST', `/element/${await find(name)}/value`, { text }),
    see: (text: string) => until('document.body.innerText.includes(arguments[0])', text),
    until,
    goBeside,
    goHome: () => call('POST', '/window', { handle: home }),
    closeWindow: () => call('DELETE', '/window'),
    async stop() {
      await call('DELETE', '').catch(() => {});
      driver.kill();
      display.kill();
    },
  };
}
