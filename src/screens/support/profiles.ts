import { CONTACT, SOCIAL_HANDLE } from '@/constants/appSettings';
import { canOpenLink, openLink } from '@/platform/links';

export const WEBSITE_URL = `https://${CONTACT.website}`;

export const PROFILES = {
  instagram: {
    app: `instagram://user?username=${SOCIAL_HANDLE}`,
    web: `https://${CONTACT.instagramHost}/${SOCIAL_HANDLE}`,
  },
  twitter: {
    app: `twitter://user?screen_name=${SOCIAL_HANDLE}`,
    web: `https://${CONTACT.twitterHost}/${SOCIAL_HANDLE}`,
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
