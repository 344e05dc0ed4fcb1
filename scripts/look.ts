// Takes a picture of a screen at phone size, to look at it:
//   npx tsx scripts/look.ts learner StudentSettings '{"some":"parameter"}' --to /tmp/settings.png
// Options: --full (the whole page, not just what fits), --width 320, --offline, --tap "Text" (repeatable), --wait ms,
// --switch 'name=[arguments]' (a switch of the stand-in portal, flipped before the screen opens).
import { parseArgs } from 'node:util';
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
const [kind, route, params] = positionals;

async function look() {
  process.env.EXPO_PUBLIC_DEVELOPER = '1';
  const { address, portal, stop } = await startPortal({ port: 0, staticFolder: await webBuild('dist/look') });
  const browser = await startChromium();
  const viewport = { width: Number(values.width), height: values.full ? 3200 : phone.viewport.height };
  const context = await browser.newContext({ ...phone, viewport });
  const page = await context.newPage();
  page.on('console', (message) => message.type() === 'error' && console.error(message.text()));
  page.on('response', (answer) => answer.status() >= 400 && console.error(answer.status(), answer.url()));
  page.on('pageerror', (error) => console.error(error));
  await page.goto(address);
  for (const given of values.switch) {
    const [name = '', list = '[]'] = given.split(/=(.*)/s);
    (portal.switches as unknown as Record<string, (...list: unknown[]) => void>)[name]?.(...JSON.parse(list));
  }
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
  await page.screenshot({ path: values.to });
  await browser.close();
  await stop();
  console.log(values.to);
  process.exit();
}

void look();
