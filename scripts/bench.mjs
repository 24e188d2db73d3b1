// What the app costs its user in time: `npm run bench` measures everything, `npm run bench -- home` one file of scripts/bench/.
import { readdirSync } from 'node:fs';
import { chromium } from '@playwright/test';
import { serveApp } from './lib/bench.mjs';
import { browserLaunchOptions } from './lib/browser.mjs';

const asked = process.argv.slice(2);
const names = readdirSync(new URL('bench/', import.meta.url)).map((file) => file.replace('.mjs', ''));
const unknown = asked.filter((name) => !names.includes(name));
if (unknown.length > 0) {
  console.error(`There is no bench ${unknown.join(', ')}: ${names.join(', ')}`);
  process.exit(1);
}

const app = await serveApp('dist');
const browser = await chromium.launch(await browserLaunchOptions());
for (const name of asked.length > 0 ? asked : names) {
  const { measure } = await import(`./bench/${name}.mjs`);
  await measure({ browser, app });
}
await browser.close();
process.exit(0);
