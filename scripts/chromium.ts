import { accessSync, chmodSync, constants, mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { type Browser, chromium } from 'playwright-core';
import { isOutdated } from './webBuild';

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];

function onPath(): string | undefined {
  const folders: string[] = (process.env.PATH ?? '').split(path.delimiter);
  return folders
    .flatMap((folder) => names.map((name) => path.join(folder, name)))
    .find((file) => {
      try {
        accessSync(file, constants.X_OK);
        return true;
      } catch {
        return false;
      }
    });
}

/** The one that comes with the packages, unpacked beside them. */
async function unpackedChromium(): Promise<string> {
  const packages = path.join(__dirname, '..', 'node_modules');
  const folder = path.join(packages, '.cache', 'chromium');
  const whole = path.join(folder, 'whole');
  const isWhole = !isOutdated(whole, ['node_modules/@sparticuz/chromium']);
  if (!isWhole) {
    rmSync(folder, { recursive: true, force: true });
    mkdirSync(folder, { recursive: true });
  }
  // Taken for the cloud service it was packed for, it brings the libraries that a bare machine lacks.
  process.env.AWS_LAMBDA_JS_RUNTIME ??= 'nodejs20.x';
  const temporary = tmpdir();
  // It unpacks itself into the folder for temporary files.
  process.env.TMPDIR = folder;
  const { default: packed } = await import('@sparticuz/chromium');
  const program = await packed.executablePath();
  process.env.TMPDIR = temporary;
  if (!isWhole) {
    chmodSync(program, 0o755);
    const fonts = path.join(folder, 'fonts', 'fonts.conf');
    writeFileSync(fonts, readFileSync(fonts, 'utf8').replaceAll('/tmp/', `${folder}/`));
    writeFileSync(whole, '');
  }
  return program;
}

/** The machine's own Chromium (or the one named in CHROMIUM), else the one that comes with the packages. */
export async function startChromium(): Promise<Browser> {
  const executablePath = process.env.CHROMIUM || onPath() || (await unpackedChromium());
  const args = [
    '--disable-gpu',
    '--disable-quic',
    '--disable-background-networking',
    '--disable-component-update',
  ];
  return chromium.launch({ executablePath, args });
}

export const phone = {
  viewport: { width: 390, height: 844 },
  deviceScaleFactor: 2,
  isMobile: true,
  hasTouch: true,
};
