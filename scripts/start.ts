import { readdirSync, statSync } from 'node:fs';
import path from 'node:path';
import { startPortal } from '#portal/server';

const root = path.join(__dirname, '..');
const web = path.join(root, 'dist/web');
const sources = ['src', 'index.html', 'index.web.ts', 'vite.config.ts', 'package-lock.json'];

const changed = (file: string) => statSync(file, { throwIfNoEntry: false })?.mtimeMs ?? 0;

function newest(file: string): number {
  if (!statSync(file).isDirectory()) return changed(file);
  return Math.max(changed(file), ...readdirSync(file).map((name) => newest(path.join(file, name))));
}

async function start() {
  const port = Number(process.env.PORT || 8090);
  const builtAt = changed(path.join(web, 'index.html'));
  if (sources.some((source) => newest(path.join(root, source)) > builtAt)) {
    const { build } = await import('vite');
    await build({ root, logLevel: 'warn' });
  }
  const { address } = await startPortal({ port, staticFolder: web });
  console.log(`The application runs at ${address}`);
  console.log('Sign in as learner, faculty or parent; the password is demo.');
}

start().catch((error) => {
  const busy = error.code === 'EADDRINUSE';
  console.error(busy ? `Port ${error.port} is in use. Choose another one: PORT=8091 npm start` : error.stack);
  process.exitCode = 1;
});
