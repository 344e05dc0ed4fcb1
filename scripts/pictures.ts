// Turns the drawings under art/ into the PNG files under src/images/.
// npx tsx scripts/pictures.ts [part of a name ...]
import { spawnSync } from 'node:child_process';
import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { startChromium } from './chromium';

const source = 'art';
const target = 'src/images';
const shared = 'parts.svg';

// A drawing's width and height are the points at which it is shown; phones have up to three pixels
// for each. The platforms' own icons are drawn at their size in pixels.
const pixelsPerPoint = (name: string) =>
  /^(icon|adaptiveIcon|splashIcon|notificationIcon|favicon)\.svg$/.test(name) ? 1 : 3;

const squeeze = (png: Buffer) => {
  const { status, stdout } = spawnSync('pngquant', ['--quality=70-95', '--speed=1', '--strip', '-'], {
    input: png,
  });
  return status === 0 ? stdout : png;
};

const run = async () => {
  if (spawnSync('pngquant', ['--version']).error)
    throw new Error('pngquant is missing: install the system package of that name.');

  const wanted = process.argv.slice(2);
  const names = readdirSync(source, { recursive: true, encoding: 'utf8' })
    .filter((name) => name.endsWith('.svg') && name !== shared)
    .filter((name) => !wanted.length || wanted.some((part) => name.includes(part)))
    .sort();
  const parts = readFileSync(join(source, shared), 'utf8');

  const browser = await startChromium();
  for (const name of names) {
    const page = await browser.newPage({ deviceScaleFactor: pixelsPerPoint(name) });
    const drawing = readFileSync(join(source, name), 'utf8');
    await page.setContent(
      `<style>body{margin:0}svg{display:block}</style><main style="width:max-content">${drawing}</main>${parts}`,
    );
    const png = squeeze(await page.locator('main').screenshot({ omitBackground: true }));
    await page.close();
    const file = join(target, name.replace(/svg$/, 'png'));
    mkdirSync(dirname(file), { recursive: true });
    writeFileSync(file, png);
    console.log(`${(png.length / 1024).toFixed(1).padStart(6)} KB  ${file}`);
  }
  await browser.close();
};

run().catch((error) => {
  console.error(error.message);
  process.exitCode = 1;
});
