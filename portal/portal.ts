/*
 * Builds a portal that runs within the process and answers requests as a server would, with one
 * world of data per call. A GET yields the time, a page, a stored file or a drawn picture; a POST
 * that is no gateway return goes to the handler that its path and form fields select. Before that
 * handler runs, the request is read, held against the contract, logged and matched with a session.
 * A queued mishap may then replace, delay or lose the reply. The switches are given the same
 * world, mishap queues and state that the requests use, so what they change there counts for later
 * requests.
 */
import { appendFileSync } from 'node:fs';
import { Hono } from 'hono';
import { deviationOf, deviations, type Sender } from './contract';
import { foundFor } from './found';
import { type Asked, type Handlers, type Payload, refused } from './handlers';
import { incomplete } from './incomplete';
import { sameId } from './lists';
import { withOddRow } from './oddRow';
import { pages } from './pages';
import { drawPicture } from './pictures';
import { type Received, readRequest } from './request';
import { gatewayReturns } from './returnPages';
import { type Mishap, makeSwitches, type SwitchState } from './switches';
import { dayAndTime } from './text';
import { idsAsTexts, shortPage, unkind } from './unkind';
import { World } from './world';

/**
 * The separate token is left out, but `headers.authorization` still holds the header as it was
 * sent. Of an uploaded file only the size remains, so the log doesn't keep its bytes.
 */
export interface LogEntry extends Omit<Received, 'identity' | 'token' | 'files'> {
  /** File names by form field, in the order sent. */
  files: { field: string; name: string; type: string; size: number }[];
  /** User name of the account; none for a request that anybody may send. */
  account?: string;
  headers: { accept?: string; authorization?: string; contentType?: string };
  /**
   * True when the identity parameter could be decoded, whether or not it fits the session.
   */
  identified: boolean;
  /** Why the real server wouldn't take the request. */
  deviation?: string;
}

export interface PortalOptions {
  /** The password of every account. */
  password?: string;
  /** The portal's time at the start; the institute's dates lie around it. */
  time?: Date;
  /** Takes requests that the real server wouldn't, in tests of the portal itself. */
  unchecked?: boolean;
}

/** The file in which `PORTAL_LOG` asks for each request as a line. */
const logFile = process.env.PORTAL_LOG;

const writeLine = (
  { path, action, form, payload, files, identity }: Received,
  by: Sender | undefined,
  file: string,
) => {
  const line = {
    path,
    action,
    by: by ?? '',
    form,
    identity: !!identity,
    payload,
    files: files.map(({ field }) => field),
  };
  // JSON escapes line breaks within values, so each request stays on one line. Writing
  // synchronously keeps the lines of overlapping requests apart.
  appendFileSync(file, `${JSON.stringify(line)}\n`);
};

export type Portal = ReturnType<typeof createPortal>;

/** The features' handlers of a script; no two may answer the same action. */
function actionsOf(script: string) {
  const actions: Handlers[string] = {};
  for (const [action, handler] of foundFor<Handlers[string]>('features', script).flatMap(Object.entries)) {
    // Otherwise the later feature would silently replace the handler of the earlier one. The error
    // reaches `onError`, so a POST to such a script gets a 500.
    if (Object.hasOwn(actions, action)) throw new Error(`"${action}" of ${script} is answered twice`);
    actions[action] = handler;
  }
  return actions;
}

/**
 * An abort ends the wait early and resolves it as well, so the caller needs no error handling for
 * a client that has gone.
 */
const wait = (ms: number, signal: AbortSignal) =>
  new Promise<void>((done) => {
    const timer = setTimeout(done, ms);
    signal.addEventListener('abort', () => {
      clearTimeout(timer);
      done();
    });
  });

const broken = (status: number) => new Response('The portal failed.', { status });

/** Sound and video ask for the part that they play. */
function fileReply({ type, bytes }: { type: string; bytes: Uint8Array }, range = '') {
  // Only a single range with a start is understood. Anything else, such as `bytes=-5`, leaves
  // `from` undefined and gets the whole file with status 200.
  const [, from, to] = range.match(/^bytes=(\d+)-(\d*)$/) ?? [];
  const headers = { 'Content-Type': type, 'Accept-Ranges': 'bytes' };
  if (from === undefined) return new Response(new Uint8Array(bytes), { headers });
  const start = Number(from);
  // The end is inclusive and kept within the file. Of 10 bytes, `bytes=4-` gives 4 to 9 and
  // `bytes=4-99` the same, while `bytes=12-` starts after 9 and gets a 416.
  const end = Math.min(to ? Number(to) : bytes.length, bytes.length - 1);
  if (start > end) return new Response(null, { status: 416, headers });
  return new Response(new Uint8Array(bytes.subarray(start, end + 1)), {
    status: 206,
    headers: { ...headers, 'Content-Range': `bytes ${start}-${end}/${bytes.length}` },
  });
}

export function createPortal({ password = 'demo', time = new Date(), unchecked }: PortalOptions = {}) {
  const world = new World(password, time);
  const log: LogEntry[] = [];
  const mishaps = new Map<string, Mishap[]>();
  // Any text in `UNKIND` turns this on, even `0`; only an unset or empty variable leaves it off.
  const state: SwitchState = { offline: false, ...(process.env.UNKIND && { unkind: true }) };
  const switches = makeSwitches(world, mishaps, state);

  /** The account that sends a request, or the reply that turns it away. */
  function identify({ token, identity }: Received) {
    const session = world.sessions.find(token);
    // A token from before a restart is renewed in vain, which ends the session on the device.
    if (!session || session.state === 'expired')
      return { turnedAway: refused('Your access token has expired.', { errorCode: '401' }) };
    // An expired token was answered above with 401 even if the identity names somebody else; 403
    // is for a revoked session or a live one used under another uid. A request without an identity
    // is judged by its token alone.
    if (session.state === 'revoked' || (identity && !sameId(session.account.id, identity.uid)))
      return { turnedAway: refused('Your session has ended, please sign in again.', { errorCode: '403' }) };
    return { account: session.account };
  }

  async function answerScript(request: Request, script: string) {
    const actions = actionsOf(script);
    const received = await readRequest(request, script, actions);
    const kind = world.sessions.find(received.token)?.account.kind;
    const by = kind === 'student' ? 'learner' : kind;
    // An application that lacks values can't send them.
    const checked = !unchecked && state.lack === undefined;
    const deviation = checked ? deviationOf(received, by) : undefined;
    // Must follow the contract check, which judges the values as they were sent, and precede the
    // log and the handler, which both get the converted payload.
    if (state.unkind) received.payload = idsAsTexts(received.payload) as Payload;
    const { token: _, identity, ...shown } = received;
    // The own-property check keeps an action such as `constructor` from finding something that
    // every object inherits.
    const handler = Object.hasOwn(actions, received.action) ? actions[received.action] : undefined;
    // An open handler runs without an account, and a bad token doesn't matter to it. For an
    // unknown action the session is still looked up, but its refusal comes after the one for the
    // missing handler.
    const { account, turnedAway } = handler?.open ? {} : identify(received);
    if (logFile && checked) writeLine(received, by, logFile);
    const header = (name: string) => request.headers.get(name) ?? undefined;
    // Logged before any reply is chosen, so refused, failed and deviating requests appear too.
    log.push({
      ...shown,
      files: received.files.map(({ bytes, ...file }) => ({ ...file, size: bytes.length })),
      account: account?.userName,
      headers: {
        accept: header('accept'),
        authorization: header('authorization'),
        contentType: header('content-type'),
      },
      identified: identity !== undefined,
      deviation,
    });
    if (deviation) {
      deviations.push(deviation);
      if (!process.env.JEST_WORKER_ID) console.error(deviation);
      return Response.json(refused(deviation));
    }

    // Each request takes one mishap from the front of its action's queue. A deviating request has
    // returned by now and leaves the queue as it was.
    const mishap = mishaps.get(received.action)?.shift();
    if (mishap === 'fail') return broken(500);
    if (mishap === 'refuse') return Response.json(refused('The portal refused this request.'));
    if (typeof mishap === 'object' && 'reply' in mishap) return Response.json(mishap.reply);
    if (!handler) return Response.json(refused(`The portal has no "${received.action}" at ${script}.`));
    if (turnedAway) return Response.json(turnedAway);

    const payload = state.unkind ? shortPage(received.payload, received.action) : received.payload;
    const whole = await handler({ ...received, payload, account, world } as Asked);
    const said = state.oddRow ? withOddRow(whole, received.action) : whole;
    const reply = state.unkind ? unkind(said, received.action) : said;
    if (typeof mishap === 'object') await wait(mishap.slow, request.signal);
    // What was done stays done, and is done again when the same request comes again.
    if (mishap === 'lose') return broken(502);
    return Response.json(state.lack === undefined ? reply : incomplete(reply, state.lack));
  }

  const app = new Hono({
    // Repeated slashes count as one for every route: `//time` is answered like `/time`.
    getPath: (request) => new URL(request.url).pathname.replace(/\/{2,}/g, '/'),
  });
  app.onError((error) => {
    console.error(error);
    return broken(500);
  });
  app.get('/time', (c) =>
    c.json({
      dateTime: `${dayAndTime(world.now()).replace(' ', 'T')}.${String(world.now().getMilliseconds()).padStart(3, '0')}0000`,
      timeZone: 'Asia/Kolkata',
    }),
  );
  // Pages win over stored files, and those over pictures. A picture is drawn from its folder and
  // name and sent as SVG, even when the name ends in `.jpg`.
  app.get('*', async (c, next) => {
    const wanted = c.req.path.slice(1);
    const page = pages.get(wanted);
    if (page) return c.html(page);
    const file = world.files.get(wanted);
    if (file) return fileReply(file, c.req.header('range'));
    const [, folder, name] = wanted.match(/^pictures\/(.+)\/([\w.-]+\.(?:svg|jpg))$/) ?? [];
    if (folder && name) return c.body(drawPicture(folder, name), 200, { 'Content-Type': 'image/svg+xml' });
    return next();
  });
  // Has to be registered before the POST route below, which matches every path and would take the
  // gateways' returns for scripts.
  app.route('/', gatewayReturns);
  app.post('*', (c) => answerScript(c.req.raw, c.req.path.slice(1)));

  return {
    world,
    log,
    switches,
    async fetch(request: Request): Promise<Response> {
      // Rejects as `fetch` does without a network, instead of giving a reply with an error status.
      if (state.offline) throw new TypeError('fetch failed: the portal is offline');
      // Follows the address of the latest request, so it is right whichever host name or port the
      // client uses.
      world.address = `${new URL(request.url).origin}/`;
      return app.fetch(request);
    },
  };
}
