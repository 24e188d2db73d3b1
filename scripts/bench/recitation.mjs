// How closely the app follows a recitation, and how long its listeners and readers wait.
import { median, ms, newPage, row, serveApp } from '../lib/bench.mjs';

const WATCHED_MS = 12_000;

/** When each change of these texts came, with the texts. */
const watch = (page, ids, duration) =>
  page.evaluate(
    async ([names, time]) => {
      const changes = [];
      // Reads all texts at every change, so a record can repeat an earlier position. The named
      // elements must exist whenever the page changes.
      const texts = () => Object.fromEntries(names.map((name) => [name, document.querySelector(`[data-testid="${name}"]`).textContent]));
      const observer = new MutationObserver(() => changes.push({ at: performance.now(), ...texts() }));
      observer.observe(document.body, { characterData: true, childList: true, subtree: true });
      await new Promise((resolve) => setTimeout(resolve, time));
      observer.disconnect();
      return changes;
    },
    [ids, duration],
  );

export async function measure({ browser }) {
  const kit = await serveApp('dist-kit', { EXPO_PUBLIC_ENTRY: 'kit' }, ['e2e/kit']);
  const page = await newPage(browser, kit);
  await page.goto(`${kit}/?section=recitation`);
  await page.getByRole('button', { name: 'start', exact: true }).click();
  const changes = await watch(page, ['state', 'position'], WATCHED_MS);
  const isPlaying = ({ state }) => state.startsWith('playing');
  // `slice(1)` shifts the list by one, so `changes[index]` is the record before `change`.
  const steps = changes.slice(1).map((change, index) => ({ change, before: changes[index], time: change.at - changes[index].at }));
  // Only steps within playing count; the wait between two verses would otherwise pass for a slow
  // position.
  const positions = steps.filter(({ change, before }) => isPlaying(change) && isPlaying(before) && change.position !== before.position);
  // The first record is compared with itself and so never counts as an end.
  const ends = changes.filter((change, index) => isPlaying(changes[index - 1] ?? change) && !isPlaying(change));
  // From the end of playing to its next start: a stop at 4000 and a start at 4350 give 350. An end
  // with no later start gives NaN, which `filter(Boolean)` drops.
  const pauses = ends.map(({ at }) => changes.find((change) => change.at > at && isPlaying(change))?.at - at).filter(Boolean);

  const time = async (query) => {
    await page.goto(`${kit}/?section=mushaf&${query}`);
    const news = page.getByTestId('page').filter({ hasText: /after/ });
    // Reading the text waits until the element says "after", then takes the whole number that
    // follows.
    return Number(/after (\d+)/.exec(await news.textContent())[1]);
  };
  const first = await time('page=300');
  // The same address in the same context, so whatever the browser kept from the first visit is at
  // hand.
  const second = await time('page=300');
  await page.context().close();

  row('Recitation');
  row('  from one position to the next (aim: 50 ms)', ms(median(positions.map((step) => step.time))));
  row('  silence between two verses', ms(median(pauses)));
  row('A page of the mushaf');
  row('  at first', ms(first));
  row('  seen before', ms(second));
}
