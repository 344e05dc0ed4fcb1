import type { AddressInfo } from 'node:net';
import { type HttpBindings, serve } from '@hono/node-server';
import { Hono } from 'hono';
import { bodyLimit } from 'hono/body-limit';
import { createPortal, type PortalOptions } from './portal';
import { webFiles } from './webFiles';

interface ServerOptions extends PortalOptions {
  /** 0 takes any free port. */
  port: number;
  /** The built web application, served at the same address. */
  staticFolder?: string;
}

const largestBody = 25 * 1024 * 1024;

/** The portal as a server of this machine, for the browser and for a phone in development. */
export async function startPortal({ port, staticFolder, ...options }: ServerOptions) {
  const portal = createPortal(options);
  const webFile = staticFolder ? webFiles(staticFolder) : undefined;
  const app = new Hono<{ Bindings: HttpBindings }>();

  app.use(bodyLimit({ maxSize: largestBody }));
  app.get('/_portal/log', (c) => c.json(portal.log));
  /** The body is the list of the switch's arguments: `POST /_portal/once ["userLogin", "fail"]`. */
  app.post('/_portal/:switch', async (c) => {
    const name = c.req.param('switch');
    if (!Object.hasOwn(portal.switches, name)) return c.text(`There is no switch "${name}".`, 404);
    const given = JSON.parse((await c.req.text()) || '[]');
    const flip = portal.switches[name as keyof typeof portal.switches] as (...values: unknown[]) => void;
    flip(...(Array.isArray(given) ? given : [given]));
    return c.json({ success: 'true' });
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

  const server = serve({ fetch: app.fetch, port, hostname: '127.0.0.1' });
  await new Promise((listening, failed) => {
    server.once('listening', listening);
    server.once('error', failed);
  });
  return {
    portal,
    address: `http://localhost:${(server.address() as AddressInfo).port}/`,
    stop: () => new Promise((stopped) => server.close(stopped)),
  };
}
