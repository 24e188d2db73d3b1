let region: HTMLElement | undefined;

/** Has the screen reader say something that happened without the user's focus being on it. */
export function announce(text: string): void {
  if (!region) {
    region = document.createElement('div');
    region.setAttribute('aria-live', 'polite');
    region.dataset.testid = 'announcements';
    region.style.cssText = 'position:absolute;width:1px;height:1px;overflow:hidden;clip-path:inset(50%)';
    document.body.append(region);
  }
  const target = region;
  // An unchanged text wouldn't be read again.
  target.textContent = '';
  setTimeout(() => {
    target.textContent = text;
  }, 50);
}
