// Both release bundles, a run of the Android one through all screens, along whole roads and through months of adhans, and a check of what the Android manifest will hold.
import { NOTIFICATION_SOUND_FILE_NAMES } from '../src/constants/sounds.ts';
import { exportForNode, goRoads, startPhone } from './lib/phone.mjs';
import { liveOnPhones } from './lib/phoneLives.mjs';
import { buildWeb, run } from './lib/project.mjs';

const PERMISSIONS = ['ACCESS_FINE_LOCATION', 'ACCESS_COARSE_LOCATION', 'READ_CALENDAR', 'WRITE_CALENDAR', 'POST_NOTIFICATIONS', 'SCHEDULE_EXACT_ALARM', 'USE_EXACT_ALARM', 'RECEIVE_BOOT_COMPLETED', 'VIBRATE', 'HIGH_SAMPLING_RATE_SENSORS', 'FOREGROUND_SERVICE_MEDIA_PLAYBACK'];
const QUERIES = ['instagram', 'twitter'];
const UNWANTED = ['ACTIVITY_RECOGNITION', 'SYSTEM_ALERT_WINDOW', 'READ_EXTERNAL_STORAGE', 'WRITE_EXTERNAL_STORAGE', 'RECORD_AUDIO', 'ACCESS_BACKGROUND_LOCATION'];
/** Packages bring these permissions in when Gradle merges their manifests into the app's, unless that removes them. */
const REMOVED = ['USE_BIOMETRIC', 'USE_FINGERPRINT'];

/** Addresses that a build may name, and whether it may speak plain HTTP to this machine then. */
const BACKENDS = { '': true, 'http://localhost:8787': true, 'https://api.example.com': false, 'http://localhost.example.com': false };

function problemsOf(config, isBackendLocal) {
  const { manifest: { manifest }, gradleProperties } = config._internal.modResults.android;
  const application = manifest.application?.[0]?.$ ?? {};
  const permissions = new Map((manifest['uses-permission'] ?? []).map(({ $ }) => [$['android:name'].replace('android.permission.', ''), $]));
  const has = (name) => permissions.has(name) && permissions.get(name)['tools:node'] !== 'remove';
  const filters = (manifest.application?.[0]?.activity ?? []).flatMap((activity) => activity['intent-filter'] ?? []);
  const schemes = filters.flatMap((filter) => filter.data ?? []).map(({ $ }) => $['android:scheme']);
  const queries = (manifest.queries ?? []).flatMap(({ intent }) => intent ?? []).flatMap((intent) => intent.data ?? []).map(({ $ }) => $['android:scheme']);
  const sounds = (config.plugins ?? []).find(([name]) => name === 'expo-notifications')?.[1]?.sounds ?? [];
  const hasSound = (name) => sounds.some((path) => path.endsWith(`/${name}`));
  return [
    // A notification channel that is made without its sound never gets it.
    ...Object.values(NOTIFICATION_SOUND_FILE_NAMES).filter((name) => !hasSound(name)).map((name) => `the sound ${name} is missing`),
    ...(schemes.includes('selvor') ? [] : ['the link scheme selvor:// is missing']),
    ...QUERIES.filter((scheme) => !queries.includes(scheme)).map((scheme) => `the app may not ask who opens ${scheme}:`),
    ...PERMISSIONS.filter((name) => !has(name)).map((name) => `the permission ${name} is missing`),
    ...UNWANTED.filter(has).map((name) => `the permission ${name} isn't wanted`),
    ...REMOVED.filter((name) => permissions.get(name)?.['tools:node'] !== 'remove').map((name) => `a package brings the permission ${name}`),
    ...(application['android:localeConfig'] ? ["Android's own page for the app's language would offer what changes nothing"] : []),
    ...(application['android:supportsRtl'] === 'true' ? [] : ['right-to-left layout is off']),
    ...(application['android:allowBackup'] === 'false' ? [] : ["records would go to Google's cloud"]),
    ...(application['android:hasFragileUserData'] === 'true' ? [] : ['who removes the app would lose the records unasked']),
    // The certificates of most backends end in a root that older ones lack.
    ...(gradleProperties.some(({ key, value }) => key === 'android.minSdkVersion' && value >= 26) ? [] : ["phones would get the app where no request works"]),
    ...(application['android:dataExtractionRules'] === '@xml/transfer_rules' ? [] : ['a new phone that is set up from the old one would lack the records']),
    ...(application['android:usesCleartextTraffic'] === 'true' ? ['plain HTTP is allowed to every host'] : []),
    ...(isBackendLocal && application['android:networkSecurityConfig'] !== '@xml/network_rules' ? ["a release build can't reach the local backend"] : []),
    ...(!isBackendLocal && application['android:networkSecurityConfig'] ? ['plain HTTP is allowed though the backend is hosted'] : []),
  ];
}

async function checkManifest() {
  for (const [address, isLocal] of Object.entries(BACKENDS)) {
    // As Gradle reads the settings: with a Node that may know no TypeScript.
    const env = { EXPO_PUBLIC_API_URL: address, NODE_OPTIONS: '--no-experimental-strip-types' };
    const { code, output } = await run('expo', ['config', '--type', 'introspect', '--json'], { env });
    if (code !== 0) return { code, output };
    const problems = problemsOf(JSON.parse(output.slice(output.indexOf('{'))), isLocal);
    if (problems.length > 0) return { code: 1, output: [`EXPO_PUBLIC_API_URL=${address}`, ...problems].join('\n') };
  }
  return { code: 0, output: '' };
}

const USERS = {
  'nothing allowed, in English': { language: 'en' },
  'everything allowed': { isAllowed: true },
  'everything allowed, in Arabic': { isAllowed: true, language: 'ar' },
  'everything allowed, in Bengali': { isAllowed: true, language: 'bn' },
  'no network, in German': { isCutOff: true, language: 'de' },
};

async function openAllScreens() {
  const { code, output } = await exportForNode();
  if (code !== 0) return { code, output };
  for (const [user, options] of Object.entries(USERS)) {
    const { problems, screens } = await startPhone({ opensScreens: true, ...options });
    if (problems.length > 0) return { code: 1, output: `${user}\n\n${problems.join('\n\n')}` };
    console.log(`        ${user}: ${Object.keys(screens).length} screens opened on a pretended phone`);
  }
  return { code: 0, output: '' };
}

async function goAllRoads() {
  const problems = await goRoads();
  return { code: problems.length > 0 ? 1 : 0, output: problems.join('\n\n') };
}

async function liveForMonths() {
  const faults = await liveOnPhones();
  return { code: faults.length > 0 ? 1 : 0, output: faults.join('\n') };
}

const steps = {
  'browser bundle': () => buildWeb('dist'),
  'Android bundle': () => run('expo', ['export', '--platform', 'android', '--output-dir', 'dist-android']),
  'run of the Android bundle': openAllScreens,
  'roads through the Android bundle': goAllRoads,
  'weeks and months of adhans': liveForMonths,
  'Android manifest': checkManifest,
};
for (const [name, work] of Object.entries(steps)) {
  const { code, output } = await work();
  console.log(`${code === 0 ? 'ok    ' : 'FAILED'}  ${name}`);
  if (code !== 0) {
    console.error(output);
    process.exit(1);
  }
}
console.log('The bundles are in dist and dist-android.');
process.exit(0);
