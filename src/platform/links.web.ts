/** Any other scheme would only open an empty tab, and nobody would learn that it failed. */
const isForBrowsers = (address: string) => /^(https?|mailto|tel):/i.test(address);

export async function openLink(address: string): Promise<void> {
  if (!isForBrowsers(address)) throw new Error(`No browser opens ${address}`);
  if (!/^http/i.test(address)) {
    // Mails and calls go to another program; the page stays.
    window.location.assign(address);
    return;
  }
  const tab = window.open(address, '_blank');
  if (!tab) throw new Error('The browser keeps new tabs closed');
  tab.opener = null;
}

export async function canOpenLink(address: string): Promise<boolean> {
  return isForBrowsers(address);
}
