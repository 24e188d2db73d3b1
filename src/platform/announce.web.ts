// There from the start: a screen reader tells only what changes inside a region it knows.
const region = document.createElement('div');
region.setAttribute('aria-live', 'polite');
region.dataset.testid = 'announcements';
region.style.cssText = 'position:absolute;width:1px;height:1px;overflow:hidden;clip-path:inset(50%)';
document.body.append(region);

/** Longer than it takes to say: what stays in the page would be read again on later screens. */
const GONE_AFTER_MS = 10_000;
let clearing: ReturnType<typeof setTimeout>;

/** Has the screen reader say something that happened without the user's focus being on it. */
export function announce(text: string): void {
  // An unchanged text wouldn't be read again.
  region.textContent = '';
  setTimeout(() => {
    region.textContent = text;
  }, 50);
  clearTimeout(clearing);
  clearing = setTimeout(() => {
    region.textContent = '';
  }, GONE_AFTER_MS);
}
