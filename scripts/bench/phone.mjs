// What the phone does until it shows the first prayer time: its own bundle, run in Node.
import { median, ms, row } from '../lib/bench.mjs';
import { exportForNode, startPhone } from '../lib/phone.mjs';

const RUNS = 5;

export async function measure() {
  const { code, output } = await exportForNode();
  if (code !== 0) throw new Error(output);
  // The first run reads the bundle; the others find it compiled, as a phone does.
  await startPhone();
  const reports = [];
  for (let run = 0; run < RUNS; run++) reports.push(await startPhone());
  const middle = (part, name) => median(reports.map((report) => report[part][name]));
  row('Start on the phone, interpreted', 'first time', 'home');
  row('  time', ms(middle('first', 'ms')), ms(middle('home', 'ms')));
  for (const name of ['modules', 'reads', 'draws']) row(`  ${name}`, String(middle('first', name)), String(middle('home', name)));
}
