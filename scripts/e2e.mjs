// Some of the browser tests alone: `npm run e2e -- home` runs the files named so, `-- -g home` those whose title says so.
import { buildKit, buildWeb, freePort, run } from './lib/project.mjs';

const builds = await Promise.all([
  buildWeb('dist'),
  buildKit(),
]);
for (const { code, output } of builds) {
  if (code === 0) continue;
  console.error(output);
  process.exit(1);
}
const { code } = await run('playwright', ['test', ...process.argv.slice(2)], { env: { E2E_PORT: String(await freePort()), CI: '1' }, show: true });
process.exit(code);
