import { ADHAN_SOUNDS, type AdhanSoundEntry, NOTIFICATION_SOUND_OPTIONS } from '@/constants/sounds';
import type { Translate, TranslationKey } from '@/i18n/translate';

/** The name of a tone; undefined for one that doesn't exist. */
export const toneName = (t: Translate, id: string): string | undefined =>
  NOTIFICATION_SOUND_OPTIONS.some((tone) => tone.id === id) ? t(`sounds.notification.${id}.name` as TranslationKey) : undefined;

export const toneDescription = (t: Translate, id: string) => t(`sounds.notification.${id}.description` as TranslationKey);

type AdhanText = 'name' | 'location' | 'muezzin' | 'style';

const adhanText = (t: Translate, id: string, text: AdhanText) => t(`sounds.adhan.${id}.${text}` as TranslationKey);

/** An id that isn't in the catalogue, from another version of the app, says nothing to the user. */
export const adhanName = (t: Translate, id: string): string =>
  ADHAN_SOUNDS.some((sound) => sound.id === id) ? adhanText(t, id, 'name') : t('settings.adhanSound');

export const adhanPlace = (t: Translate, id: string) => adhanText(t, id, 'location');

/** The muezzin, else the style, else the place. */
export const adhanDetail = (t: Translate, { id, muezzin, style }: AdhanSoundEntry) =>
  adhanText(t, id, muezzin ? 'muezzin' : style ? 'style' : 'location');

/** The catalogue's row in the reader's language. */
export const inWords = (t: Translate, sound: AdhanSoundEntry): AdhanSoundEntry => ({
  ...sound,
  name: adhanText(t, sound.id, 'name'),
  location: adhanText(t, sound.id, 'location'),
  ...(sound.muezzin ? { muezzin: adhanText(t, sound.id, 'muezzin') } : undefined),
  ...(sound.style ? { style: adhanText(t, sound.id, 'style') } : undefined),
});

/** All that a search for an adhan looks through. */
export const adhanTexts = (t: Translate, { id, muezzin, style, makam }: AdhanSoundEntry): string[] => [
  adhanText(t, id, 'name'),
  adhanText(t, id, 'location'),
  ...(muezzin ? [adhanText(t, id, 'muezzin')] : []),
  ...(style ? [adhanText(t, id, 'style')] : []),
  ...(makam ? [makam] : []),
];
