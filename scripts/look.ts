// Takes a picture of a screen at phone size, to look at it:
//   npx tsx scripts/look.ts learner StudentSettings '{"some":"parameter"}' --to /tmp/settings.png
// Several stand side by side on one picture: learner StudentSettings + faculty Settings + parent ParentSettings
// Options: --full (the whole page, not just what fits), --width 320, --offline, --tap "Text" (repeatable), --wait ms,
// --switch 'name=[arguments]' (a switch of the stand-in portal, flipped before the screen opens).
// The Chromium that comes with the packages leaves a gap for "₹".
import { writeFileSync } from 'node:fs';
import { parseArgs } from 'node:util';
import type { Browser } from 'playwright-core';
import { startPortal } from '#portal/server';
import { phone, startChromium } from './chromium';
import { webBuild } from './webBuild';

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    to: { type: 'string', default: '/tmp/look.png' },
    full: { type: 'boolean' },
    width: { type: 'string', default: '390' },
    offline: { type: 'boolean' },
    tap: { type: 'string', multiple: true, default: [] },
    switch: { type: 'string', multiple: true, default: [] },
    wait: { type: 'string', default: '700' },
  },
});

interface Shown {
  kind?: string;
  route?: string;
  params?: string;
}

const shown = positionals
  .join('\n')
  .split('\n+\n')
  .map((one): Shown => {
    const [kind, route, params] = one.split('\n');
    return { kind, route, params };
  });

async function open(browser: Browser, address: string, { kind, route, params }: Shown) {
  const viewport = { width: Number(values.width), height: values.full ? 3200 : phone.viewport.height };
  const context = await browser.newContext({ ...phone, viewport });
  const page = await context.newPage();
  page.on('console', (message) => message.type() === 'error' && console.error(message.text()));
  page.on('response', (answer) => answer.status() >= 400 && console.error(answer.status(), answer.url()));
  page.on('pageerror', (error) => console.error(error));
  await page.goto(address);
  if (kind) {
    await page.waitForFunction('window.developer');
    await page.evaluate(
      `developer.open(${JSON.stringify(kind)}, ${JSON.stringify(route)}, ${params ?? 'undefined'})`,
    );
  }
  if (values.offline) await context.setOffline(true);
  await page.waitForTimeout(Number(values.wait));
  for (const text of values.tap) {
    await page.getByText(text, { exact: true }).locator('visible=true').first().click();
    await page.waitForTimeout(500);
  }
  const picture = await page.screenshot();
  await context.close();
  return picture;
}

/** Side by side on one picture. */
async function sheetOf(browser: Browser, pictures: Buffer[]) {
  const page = await browser.newPage({ viewport: { width: 100, height: 100 } });
  const images = pictures.map(
    (one) => `<img src="data:image/png;base64,${one.toString('base64')}" height="844">`,
  );
  await page.setContent(
    `<body style="margin:0;display:inline-flex;gap:12px;background:#888">${images.join('')}`,
  );
  return page.locator('body').screenshot();
}

async function look() {
  process.env.EXPO_PUBLIC_DEVELOPER = '1';
  const { address, portal, stop } = await startPortal({ port: 0, staticFolder: await webBuild('dist/look') });
  const browser = await startChromium();
  for (const given of values.switch) {
    const [name = '', list = '[]'] = given.split(/=(.*)/s);
    (portal.switches as unknown as Record<string, (...list: unknown[]) => void>)[name]?.(...JSON.parse(list));
  }
  const pictures: Buffer[] = [];
  for (const one of shown) pictures.push(await open(browser, address, one));
  const [first] = pictures;
  writeFileSync(values.to, pictures.length === 1 && first ? first : await sheetOf(browser, pictures));
  await browser.close();
  await stop();
  console.log(values.to);
  process.exit();
}

void look();
