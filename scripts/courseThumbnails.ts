// Draws the pictures that a new course can take, as data that travels inside a request:
// npx tsx scripts/courseThumbnails.ts
import { spawnSync } from 'node:child_process';
import { readFileSync, writeFileSync } from 'node:fs';
import { startChromium } from './chromium';

/**
 * Both paths start at the working directory, so the script has to be run from the root of the
 * project.
 */
const file = 'src/courses/authoring/thumbnail/courseThumbnails.ts';
const icons = 'node_modules/@fortawesome/fontawesome-free/svgs/solid';

/**
 * Without a `kind` the picture becomes a PNG.
 */
type Picture = [name: string, icon: string, light: string, dark: string, kind?: 'jpeg'];

const pictures: Picture[] = [
  ['Computing', 'laptop-code', '#4f78f0', '#2b4fd8'],
  ['Science', 'flask', '#2aa59a', '#0f766e'],
  ['Mathematics', 'square-root-alt', '#f0a04b', '#b45309', 'jpeg'],
  ['Reading', 'book-open', '#8f6be8', '#5b34c0'],
  ['Business', 'chart-line', '#3f9ed8', '#0b5e94'],
  ['Design', 'palette', '#e76a9b', '#a8285f'],
  ['Health', 'heartbeat', '#ea6b5f', '#b02a2a'],
  ['Engineering', 'cogs', '#64748b', '#334155'],
  ['Languages', 'language', '#4caf6d', '#15803d'],
];

/**
 * The icon's file loses its opening `<svg`, and the tag written here takes its place with
 * position, size and white fill. The rest of the file, its own attributes and closing tag
 * included, follows.
 */
const drawing = ([, icon, light, dark]: Picture) => `
  <style>body{margin:0}svg{display:block}</style>
  <svg xmlns="http://www.w3.org/2000/svg" width="480" height="270" viewBox="0 0 480 270">
    <rect width="480" height="270" fill="${dark}"/>
    <circle cx="410" cy="40" r="150" fill="${light}"/>
    <circle cx="60" cy="270" r="90" fill="${light}"/>
    <svg x="180" y="75" width="120" height="120" fill="#fff" ${readFileSync(`${icons}/${icon}.svg`, 'utf8').replace(/^<svg/, '')}
  </svg>`;

/**
 * Reduces the picture to 16 colours, from standard input to standard output. If `pngquant` fails
 * or isn't installed, the status isn't 0 and the PNG stays as it was drawn.
 */
const squeeze = (png: Buffer) => {
  const { status, stdout } = spawnSync('pngquant', ['--speed=1', '--strip', '16', '-'], { input: png });
  return status === 0 ? stdout : png;
};

const run = async () => {
  const browser = await startChromium();
  const page = await browser.newPage({ viewport: { width: 480, height: 270 } });
  const lines: string[] = [];
  for (const picture of pictures) {
    const [name, , , , kind = 'png'] = picture;
    await page.setContent(drawing(picture));
    // Playwright accepts `quality` for JPEG only and throws if a PNG comes with it.
    const drawn = await page.screenshot({ type: kind, ...(kind === 'jpeg' && { quality: 80 }) });
    const data = (kind === 'png' ? squeeze(drawn) : drawn).toString('base64');
    lines.push(`  { name: '${name}', data: 'data:image/${kind};base64,${data}' },`);
  }
  await browser.close();
  const head =
    '/** The pictures that come with the application; made by `scripts/courseThumbnails.ts`. */\nexport const courseThumbnails = [';
  // Written once after the last drawing, so an error on the way leaves the former file whole.
  writeFileSync(file, `${head}\n${lines.join('\n')}\n];\n`);
};

void run();
