import { spawn } from 'node:child_process';
import { createHash } from 'node:crypto';
import { copyFileSync, existsSync, mkdirSync, readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import { createServer } from 'node:net';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';

export const root = fileURLToPath(new URL('../..', import.meta.url));

/** Runs a program; resolves with its exit code and, unless its output is shown as it comes, that output. */
export function run(program, args, { env, show = false, timeout } = {}) {
  return new Promise((resolve, reject) => {
    const child = spawn(program, args, {
      cwd: root,
      env: { ...process.env, ...env },
      stdio: show ? 'inherit' : ['ignore', 'pipe', 'pipe'],
      shell: process.platform === 'win32',
      timeout,
      killSignal: 'SIGKILL',
    });
    let output = '';
    child.stdout?.on('data', (data) => (output += data));
    child.stderr?.on('data', (data) => (output += data));
    child.on('error', reject);
    child.on('close', (code) => resolve({ code: code ?? 1, output }));
  });
}

function* files(path) {
  if (!existsSync(path)) return;
  if (statSync(path).isFile()) yield path;
  else for (const name of readdirSync(path).sort()) yield* files(join(path, name));
}

function fingerprint(extra, env) {
  const hash = createHash('sha256').update(JSON.stringify(env));
  const settings = ['app.json', 'app.config.js', 'babel.config.js', 'metro.config.js', 'package-lock.json', '.env', '.env.local'];
  const sources = ['src', 'assets', 'index.ts', ...settings, ...extra];
  for (const source of sources) for (const file of files(join(root, source))) hash.update(file).update(readFileSync(file));
  return hash.digest('hex');
}

/** What the bundler doesn't take in: the page around the app, and parts of the browser's map, which are served beside it. */
export function layOutPublic() {
  mkdirSync(join(root, 'public'), { recursive: true });
  copyFileSync(join(root, 'assets/page.html'), join(root, 'public/index.html'));
  for (const name of ['maplibre-gl-worker.mjs', 'maplibre-gl.css']) {
    const [source, copy] = [join(root, 'node_modules/maplibre-gl/dist', name), join(root, 'public', name)];
    if (!existsSync(copy) || statSync(copy).size !== statSync(source).size) copyFileSync(source, copy);
  }
}

/** Builds the app for the browser into `directory`, unless what lies there was made from the same sources. */
export async function buildWeb(directory, { env = {}, sources = [] } = {}) {
  const stamp = join(root, 'node_modules/.cache/web-builds', `${directory}.txt`);
  const settings = Object.fromEntries(Object.entries({ ...process.env, ...env }).filter(([name]) => name.startsWith('EXPO_PUBLIC_')));
  const now = fingerprint(sources, settings);
  if (existsSync(join(root, directory, 'index.html')) && existsSync(stamp) && readFileSync(stamp, 'utf8') === now) {
    return { code: 0, output: `${directory} is up to date.` };
  }
  layOutPublic();
  const result = await run('expo', ['export', '--platform', 'web', '--output-dir', directory], { env: { ...env, CI: '1' } });
  if (result.code === 0) {
    mkdirSync(dirname(stamp), { recursive: true });
    writeFileSync(stamp, now);
  }
  return result;
}

/** The page that shows what screens are made of; its tests bring the map's style themselves. */
export const buildKit = () =>
  buildWeb('dist-kit', { env: { EXPO_PUBLIC_ENTRY: 'kit', EXPO_PUBLIC_MAP_STYLE: '/map-style.json' }, sources: ['e2e/kit'] });

/** The first free port from `from` on; by default from one that other runs on this machine hardly begin with, too. */
export async function freePort(from = 20_000 + Math.floor(Math.random() * 10_000)) {
  for (let port = from; port < from + 100; port++) {
    const free = await new Promise((resolve) => {
      const server = createServer().once('error', () => resolve(false));
      server.listen(port, '127.0.0.1', () => server.close(() => resolve(true)));
    });
    if (free) return port;
  }
  throw new Error(`No free port from ${from} to ${from + 99}.`);
}

/** Starts the local backend, which also serves the built app; resolves once it answers. */
export async function startBackend({ port, env = {} }) {
  const child = spawn(process.execPath, [join(root, 'backend/src/server.ts')], {
    cwd: root,
    env: { ...process.env, PORT: String(port), ...env },
    stdio: ['ignore', 'ignore', 'inherit'],
  });
  // At SIGTERM it would wait for uploads.
  process.on('exit', () => child.kill('SIGINT'));
  // A signal alone would end this process without an "exit" event, and so leave the backend running.
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => process.exit(1));
  const address = `http://127.0.0.1:${port}`;
  for (let tries = 0; tries < 200; tries++) {
    if (child.exitCode !== null) throw new Error('The local backend ended as soon as it started.');
    try {
      await fetch(address);
      return { address, ended: new Promise((resolve) => child.on('exit', resolve)) };
    } catch {
      await new Promise((resolve) => setTimeout(resolve, 50));
    }
  }
  throw new Error('The local backend did not answer within 10 seconds.');
}
