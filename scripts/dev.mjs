// Live editing in the browser against the local backend.
import { freePort, layOutPublic, run, startBackend } from './lib/project.mjs';

layOutPublic();
const { address } = await startBackend({ port: await freePort(8787) });
const { code } = await run('expo', ['start', '--web', ...process.argv.slice(2)], { env: { EXPO_PUBLIC_API_URL: address }, show: true });
process.exit(code);
