import type { PrayerActivityPayload } from './liveActivity';

// A browser has no lock screen: here the tab's title names the next prayer.

let former: string | undefined;
let keeper: MutationObserver | undefined;

export const areActivitiesEnabled = () => true;

export async function startPrayerActivity({ nextPrayerName, nextPrayerTime }: PrayerActivityPayload): Promise<string | null> {
  const title = `${nextPrayerName} ${nextPrayerTime}`;
  keeper?.disconnect();
  former ??= document.title;
  const show = () => {
    if (document.title !== title) document.title = title;
  };
  show();
  // Each screen that is opened writes the title anew.
  keeper = new MutationObserver(show);
  keeper.observe(document.head, { childList: true, subtree: true, characterData: true });
  return title;
}

export async function endAllActivities(): Promise<void> {
  keeper?.disconnect();
  if (former !== undefined) document.title = former;
  former = undefined;
}

const nothing = async () => null;

export const startIftarActivity = nothing;
export const startCumaActivity = nothing;
export const updatePrayerActivity = nothing;
export const updateIftarActivity = nothing;
