// How long the planning of a whole week of notifications keeps the page from doing anything else.
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { ms, newPage, row } from '../lib/bench.mjs';
import { root } from '../lib/project.mjs';

const KEY = '@kestrun_notification_settings_v2';
const PENDING = '@browser_notifications';
const PRAYERS = ['imsak', 'gunes', 'ogle', 'ikindi', 'aksam', 'yatsi'];

const everything = {
  prayers: PRAYERS.map((id) => ({ id, enabled: true, prePrayerMinutes: 30, atPrayerTime: true, ezanSonrasuDua: true })),
  dailyContentEnabled: true,
  fastingRemindersEnabled: true,
  specialDaysEnabled: true,
  sahurNotificationsEnabled: true,
  iftarNotificationsEnabled: true,
  teravihNotificationsEnabled: true,
  ramazanContentEnabled: true,
};

export async function measure({ browser, app }) {
  // Starts with notifications switched off, so that the planning falls into the profile and not
  // into the start of the app.
  const page = await newPage(browser, app, { [KEY]: JSON.stringify({ globalEnabled: false }) });
  await page.clock.install();
  await page.goto(app);
  await page.getByText(/\d\d:\d\d/).first().waitFor();
  await page.waitForTimeout(3000);

  // The week is planned on the return to the app on a new date.
  await page.evaluate(([key, settings]) => localStorage.setItem(key, settings), [KEY, JSON.stringify(everything)]);
  const turn = (state) =>
    page.evaluate((visibility) => {
      // Must stay configurable: the property is defined twice, first as hidden and then as
      // visible, and the second time would throw otherwise.
      Object.defineProperty(document, 'visibilityState', { value: visibility, configurable: true });
      document.dispatchEvent(new Event('visibilitychange'));
    }, state);
  await turn('hidden');
  const session = await page.context().newCDPSession(page);
  await session.send('Profiler.enable');
  // In microseconds, so a sample every 0.2 ms. It has to be set before the profiler starts.
  await session.send('Profiler.setSamplingInterval', { interval: 200 });
  await session.send('Profiler.start');
  await turn('visible');
  // The stored list tells that the planning has got far enough; a missing one counts as empty. The
  // half second after it lets the rest finish inside the profile.
  await page.waitForFunction((key) => JSON.parse(localStorage.getItem(key) ?? '[]').length > 100, PENDING);
  await page.waitForTimeout(500);
  const { profile } = await session.send('Profiler.stop');
  const planned = await page.evaluate((key) => JSON.parse(localStorage.getItem(key)).length, PENDING);
  await page.context().close();

  row('Planning a week of notifications with everything on');
  row('  notifications', String(planned));
  row('  longest block of script (aim: 50 ms)', ms(longestBlock(profile)));
}

/** The planner comes in files of its own, loaded when it is first needed. */
function plannerFiles() {
  const directory = join(root, 'dist/_expo/static/js/web');
  const page = readFileSync(join(root, 'dist/index.html'), 'utf8');
  // Picks the scripts that the start page does not name and that contain one of the planner's two
  // texts. It reads the build in dist, so that must be the one being served.
  return readdirSync(directory).filter(
    (file) => !page.includes(file) && /monday_fast|@kestrun_scheduled_notifications/.test(readFileSync(join(directory, file), 'utf8')),
  );
}

/** The longest stretch without a pause in which the planner, or what it calls, was running. */
function longestBlock({ nodes, samples, timeDeltas }) {
  const files = plannerFiles();
  const isPlanner = new Map();
  // Marks a node if its own code or that of any caller above it is the planner's, so library code
  // called by the planner counts too. A parent is marked before its children, which take over its
  // answer. `byId` is declared further down, but before the first call.
  const mark = (id, isBelow) => {
    const { callFrame, children = [] } = byId.get(id);
    isPlanner.set(id, isBelow || files.some((file) => callFrame.url.endsWith(file)));
    for (const child of children) mark(child, isPlanner.get(id));
  };
  const byId = new Map(nodes.map((node) => [node.id, node]));
  mark(nodes[0].id, false);

  let longest = 0;
  let block = 0;
  samples.forEach((id, index) => {
    // The deltas are microseconds. Samples of 200 and 300 in the planner, one outside it and one
    // of 400 give 0.2, 0.5, 0 and 0.4 ms, so the longest is 0.5. A single sample elsewhere, idle
    // time included, ends a block.
    block = isPlanner.get(id) ? block + timeDeltas[index] / 1000 : 0;
    longest = Math.max(longest, block);
  });
  return longest;
}
