// No screen leads here: see "On no screen" in docs/lookup.md.
import { DarkGlass } from './DarkGlass';
import { PrayerRows } from './PrayerRows';

/** The coming prayers, each time in its own colour; no two with the same name. */
export function NextPrayersCard({ prayers }: { prayers: { name: string; time: string; color: string }[] }) {
  return (
    <DarkGlass>
      <PrayerRows rows={prayers} />
    </DarkGlass>
  );
}
