import { execFile } from 'node:child_process';
import { readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';
import { promisify } from 'node:util';
import { isOutdated } from './webBuild';

const root = path.join(__dirname, '..');
const sources = [
  'src',
  'index.ts',
  'app.config.ts',
  'babel.config.js',
  'metro.config.js',
  'package-lock.json',
];

/** The application's script for phones as text, built where that is missing or older than its sources. */
export async function phoneBuild(system: 'android' | 'ios'): Promise<string> {
  const folder = path.join(root, 'dist', system);
  if (isOutdated(path.join(folder, 'metadata.json'), sources)) {
    const options = ['--platform', system, '--no-bytecode', '--no-minify', '--output-dir', folder];
    const env = { ...process.env, EXPO_PUBLIC_PORTAL_URL: 'http://localhost:8090', CI: '1' };
    await promisify(execFile)('npx', ['expo', 'export', ...options], {
      cwd: root,
      env: { ...env, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1' },
    });
  }
  const scripts = path.join(folder, '_expo', 'static', 'js', system);
  const [script] = readdirSync(scripts).filter((name) => name.endsWith('.js'));
  return readFileSync(path.join(scripts, script ?? ''), 'utf8');
}
