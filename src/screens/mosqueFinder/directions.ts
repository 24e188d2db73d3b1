import { openLink } from '@/platform/links';
import type { Mosque } from '@/services/mosqueApi';

const MAPS = 'https://www.google.com/maps';

/** Shows the way in the user's own map app, else on the web. Rejects when neither opens. */
export async function openDirections({ lat, lng, name }: Mosque): Promise<void> {
  // For a map app the name may end with the first parenthesis that closes.
  const label = encodeURIComponent(name.replace(/[()]/g, ''));
  try {
    await openLink(`geo:${lat},${lng}?q=${lat},${lng}(${label})`);
  } catch {
    await openLink(`${MAPS}/dir/?api=1&destination=${lat},${lng}`);
  }
}

export const mapLink = ({ lat, lng }: Mosque): string => `${MAPS}?q=${lat},${lng}`;
