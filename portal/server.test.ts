/*
 * Tests the server from outside over real HTTP, and the rule for who may steer it directly. The
 * first test walks through one running server in order: its clock and offline switches stay
 * flipped for the steps that follow.
 */
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { request } from 'node:http';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { brotliDecompressSync } from 'node:zlib';
import { isFromHere, startPortal } from './server';

/**
 * Node's own `request` leaves the body compressed, so the tests can look at the encoding and
 * unpack it themselves.
 */
const ask = (address: string, method = 'GET', body = '', more = {}) =>
  new Promise<{ status?: number; headers: object; bytes: Buffer }>((answered, failed) => {
    const headers = { 'Accept-Encoding': 'gzip, br', ...more };
    request(address, { method, headers }, async (reply) => {
      const bytes = Buffer.concat(await reply.toArray());
      answered({ status: reply.statusCode, headers: reply.headers, bytes });
    })
      .on('error', failed)
      .end(body);
  });

test('one address serves the application, the portal and its switches', async () => {
  const staticFolder = mkdtempSync(path.join(tmpdir(), 'web-'));
  mkdirSync(path.join(staticFolder, 'assets'));
  writeFileSync(path.join(staticFolder, 'index.html'), '<title>app</title>');
  writeFileSync(path.join(staticFolder, 'assets/index-1a2b.js'), 'start()');
  // Port 0 takes a free port, so test runs side by side don't collide.
  const server = await startPortal({ port: 0, staticFolder });
  const at = (place: string) => server.address + place;
  try {
    const page = await ask(at(''));
    expect(page.headers).toMatchObject({ 'cache-control': 'no-cache', 'content-encoding': 'br' });
    expect(brotliDecompressSync(page.bytes).toString()).toBe('<title>app</title>');
    expect((await ask(at('assets/index-1a2b.js'))).headers).toMatchObject({
      'cache-control': expect.stringContaining('immutable'),
    });
    expect((await ask(at('assets/gone.js'))).status).toBe(404);

    expect((await ask(at('_portal/time'), 'POST', '["2030-01-01T00:00:00Z"]')).status).toBe(200);
    // Midnight UTC is 05:30 in India. The last digit of the seconds is left out because the clock
    // may have moved on a little.
    expect((await ask(at('time'))).bytes.toString()).toContain('2030-01-01T05:30:0');
    const elsewhere = { Origin: 'https://elsewhere.example' };
    expect((await ask(at('_portal/offline'), 'POST', '', elsewhere)).status).toBe(403);
    // Shows that the refused switch had no effect.
    expect((await ask(at('time'))).status).toBe(200);
    await ask(at('_portal/offline'), 'POST');
    // While offline the server destroys the socket without a reply, yet it keeps its port, which
    // the next line relies on.
    await expect(ask(at('time'))).rejects.toThrow('socket hang up');
    await expect(startPortal({ port: Number(new URL(server.address).port) })).rejects.toThrow('EADDRINUSE');
  } finally {
    // Runs after a failed expectation too; otherwise the servers would go on listening and hold
    // the test process open.
    await server.stop();
    rmSync(staticFolder, { recursive: true });
  }
});

const here = '192.168.1.20';

// The two IP addresses are the ends of the connection, and being equal means the same machine. In
// the last case they are equal and the origin matches as well, so the host name alone decides.
test.each([
  ['a terminal', true, 'http://localhost:8090', undefined, here],
  ['a terminal that names the address', true, `http://${here}:8090`, undefined, here],
  ['the application itself', true, 'http://localhost:8090', 'http://localhost:8090', here],
  ['another machine', false, `http://${here}:8090`, undefined, '192.168.1.21'],
  ['a page of another site', false, 'http://localhost:8090', 'http://localhost:3000', here],
  ['a page without an address', false, 'http://localhost:8090', 'null', here],
  ['a page whose name leads here', false, 'http://evil.example:8090', 'http://evil.example:8090', here],
])('%s may steer the portal: %s', (_, may, address, origin, remoteAddress) => {
  const request = new Request(`${address}/_portal/log`, { headers: origin ? { origin } : {} });
  expect(isFromHere(request, { remoteAddress, localAddress: here })).toBe(may);
});
