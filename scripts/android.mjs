// Builds the app on a machine with the Android SDK and starts it on the emulator or a connected phone.
import { freePort, run, startBackend } from './lib/project.mjs';

if (!process.env.ANDROID_HOME && !process.env.ANDROID_SDK_ROOT) {
  console.error('This needs the Android SDK: set ANDROID_HOME to its folder.');
  process.exit(1);
}
const port = await freePort(8787);
await startBackend({ port });
// The emulator reaches this machine's own addresses under 10.0.2.2.
const env = { EXPO_PUBLIC_API_URL: process.env.EXPO_PUBLIC_API_URL ?? `http://10.0.2.2:${port}` };
const { code } = await run('expo', ['run:android', ...process.argv.slice(2)], { env, show: true });
process.exit(code);
