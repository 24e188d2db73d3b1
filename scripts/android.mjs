// Builds the app on a machine with the Android SDK and starts it on the emulator or a connected phone.
import { rmSync } from 'node:fs';
import { join } from 'node:path';
import { freePort, root, run, startBackend } from './lib/project.mjs';

const sdk = process.env.ANDROID_HOME ?? process.env.ANDROID_SDK_ROOT;
if (!sdk) {
  console.error('This needs the Android SDK: set ANDROID_HOME to its folder.');
  process.exit(1);
}
const port = await freePort(8787);
await startBackend({ port });
const address = (await forwardPort(port)) ? `http://localhost:${port}` : `http://10.0.2.2:${port}`;
const env = { EXPO_PUBLIC_API_URL: process.env.EXPO_PUBLIC_API_URL ?? address };
// Expo would keep the native project of the first run, with the map key, sounds and version of that day.
rmSync(join(root, 'android'), { recursive: true, force: true });
const { code } = await run('expo', ['run:android', ...process.argv.slice(2)], { env, show: true });
process.exit(code);

/**
 * Lets every connected device reach this machine's port under its own localhost; false if there is none.
 * An emulator that is yet to be started reaches it under 10.0.2.2, which a phone doesn't know.
 */
async function forwardPort(port) {
  const adb = join(sdk, 'platform-tools/adb');
  const { output } = await run(adb, ['devices']).catch(() => ({ output: '' }));
  const devices = output.match(/^\S+(?=\tdevice\b)/gm) ?? [];
  for (const device of devices) await run(adb, ['-s', device, 'reverse', `tcp:${port}`, `tcp:${port}`]);
  return devices.length > 0;
}
