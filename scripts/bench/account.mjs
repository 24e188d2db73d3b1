// Whether others wait while passwords are hashed: a small request, alone and beside people who sign in.
import { median, ms, row } from '../lib/bench.mjs';

const RUNS = 60;
const SIGN_INS = 12;

async function timeOf(request) {
  // The clock stops only when the whole body has been read, not at the first headers.
  const began = performance.now();
  await (await request()).arrayBuffer();
  return performance.now() - began;
}

async function manyTimes(request) {
  const times = [];
  // One request after another, so that a round never competes with itself.
  for (let run = 0; run < RUNS; run++) times.push(await timeOf(request));
  return times;
}

export async function measure({ app }) {
  // A page comes from the disk, whose readers share their threads with the hashing.
  const page = () => fetch(`${app}/`);
  const hijri = () => fetch(`${app}/api/v1/hijri`);
  // Every attempt brings a name of its own, for the scope and the address alike, so none repeats
  // an earlier one.
  const signIn = (name) => () =>
    fetch(`${app}/api/v1/auth/login`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json', 'X-Test-Scope': name },
      body: JSON.stringify({ email: `${name}@example.org`, password: 'nobody has it' }),
    });
  const report = (name, times) => row(name, ms(median(times)), ms(Math.max(...times)));

  row('A request, in the middle and at worst', 'middle', 'worst');
  // This round is thrown away; it takes the cost of first connections and cold code off the
  // figures below.
  await manyTimes(page);
  report('  page', await manyTimes(page));
  report('  date', await manyTimes(hijri));

  let isOver = false;
  // All loops start at once and run on while the two rounds below are timed. `isOver` lets each
  // finish the request it has begun, which is why the results are awaited only after it is set.
  const crowd = Array.from({ length: SIGN_INS }, async (_, person) => {
    const times = [];
    while (!isOver) times.push(await timeOf(signIn(`bench${person}-${times.length}`)));
    return times;
  });
  report(`  page, beside ${SIGN_INS} people signing in`, await manyTimes(page));
  report(`  date, beside ${SIGN_INS} people signing in`, await manyTimes(hijri));
  isOver = true;
  report('  a sign-in among them', (await Promise.all(crowd)).flat());
}
