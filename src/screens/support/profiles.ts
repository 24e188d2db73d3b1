import { CONTACT } from '@/constants/appSettings';
import { canOpenLink, openLink } from '@/platform/links';

const nameOf = (handle: string) => handle.replace(/^@/, '');

export const WEBSITE_URL = `https://${CONTACT.website}`;

export const PROFILES = {
  instagram: {
    app: `instagram://user?username=${nameOf(CONTACT.instagram)}`,
    web: `https://${CONTACT.instagramHost}/${nameOf(CONTACT.instagram)}`,
  },
  twitter: {
    app: `twitter://user?screen_name=${nameOf(CONTACT.twitter)}`,
    web: `https://${CONTACT.twitterHost}/${nameOf(CONTACT.twitter)}`,
  },
};

/** The profile in its own app where that is installed, else on the web. */
export async function openWithFallback(app: string, web: string, onFailure: () => void): Promise<void> {
  try {
    await openLink((await canOpenLink(app)) ? app : web);
  } catch {
    await openLink(web).catch(onFailure);
  }
}
