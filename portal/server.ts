import type { AddressInfo, Socket } from 'node:net';
import { type HttpBindings, type ServerType, serve } from '@hono/node-server';
import { Hono } from 'hono';
import { bodyLimit } from 'hono/body-limit';
import { gatewayPages } from './gatewayPages';
import { createPortal, type PortalOptions } from './portal';
import { webFiles } from './webFiles';

interface ServerOptions extends PortalOptions {
  /** 0 takes any free port. */
  port: number;
  /** Who may ask: only this machine, unless it is another of its addresses. */
  host?: string;
  /** The built web application, served at the same address. */
  staticFolder?: string;
}

/** A film of 50 MB, written as Base64 twice. */
const largestBody = 100 * 1024 * 1024;

/** Any site can let a name of its own lead to this machine, but not these. */
const ownNames = /^(localhost|[\d.]+|\[.+\])$/;

/** Whether somebody at this machine asks, and no page of another site. */
export function isFromHere({ url, headers }: Request, { remoteAddress, localAddress }: Partial<Socket>) {
  const { hostname, origin } = new URL(url);
  const page = headers.get('origin') ?? origin;
  return remoteAddress === localAddress && page === origin && ownNames.test(hostname);
}

/** The portal as a server of this machine, for the browser and for a phone in development. */
export async function startPortal({ port, host, staticFolder, ...options }: ServerOptions) {
  const portal = createPortal(options);
  const webFile = staticFolder ? webFiles(staticFolder) : undefined;
  const app = new Hono<{ Bindings: HttpBindings }>();

  app.use(bodyLimit({ maxSize: largestBody }));
  app.use('/_portal/*', async (c, next) =>
    isFromHere(c.req.raw, c.env.incoming.socket)
      ? next()
      : c.text('Only this machine may steer the portal, and no page of another site.', 403),
  );
  app.get('/_portal/log', (c) => c.json(portal.log));
  /** The body is the list of the switch's arguments: `POST /_portal/once ["userLogin", "fail"]`. */
  app.post('/_portal/:switch', async (c) => {
    const name = c.req.param('switch');
    if (!Object.hasOwn(portal.switches, name)) return c.text(`There is no switch "${name}".`, 404);
    const given = JSON.parse((await c.req.text()) || '[]');
    const flip = portal.switches[name as keyof typeof portal.switches] as (...values: unknown[]) => unknown;
    const answer = flip(...(Array.isArray(given) ? given : [given]));
    return c.json({ success: 'true', answer });
  });
  app.get('*', async (c, next) => {
    const file = await webFile?.(c.req.path.slice(1), c.req.header('accept-encoding'));
    return file ?? next();
  });
  app.all('*', async (c) => {
    try {
      return await portal.fetch(c.req.raw);
    } catch {
      c.env.incoming.socket.destroy();
      return c.body(null);
    }
  });

  const servers = await listen(app.fetch, gatewayPages(portal.world).fetch, port, host);
  return {
    portal,
    address: `http://localhost:${portOf(servers[0])}/`,
    stop: () => Promise.all(servers.map((server) => new Promise((stopped) => server.close(stopped)))),
  };
}

type Answer = Parameters<typeof serve>[0]['fetch'];

const portOf = (server: ServerType) => (server.address() as AddressInfo).port;

async function listenAt(fetch: Answer, port: number, hostname = '127.0.0.1') {
  const server = serve({ fetch, port, hostname });
  await new Promise((listening, failed) => {
    server.once('listening', listening);
    server.once('error', failed);
  });
  return server;
}

/** The payment gateways are at the port after the portal's, where the application looks for them. */
async function listen(
  portal: Answer,
  gateways: Answer,
  port: number,
  host?: string,
): Promise<[ServerType, ServerType]> {
  const server = await listenAt(portal, port, host);
  try {
    return [server, await listenAt(gateways, portOf(server) + 1, host)];
  } catch (error) {
    await new Promise((stopped) => server.close(stopped));
    if (port > 0) throw error;
    return listen(portal, gateways, port, host);
  }
}
