import adhan from '@/../assets/sounds/adhan.mp3';
import ezanEgyptClassic from '@/../assets/sounds/ezan/ezan_egypt_classic.mp3';
import ezanEgyptStrong from '@/../assets/sounds/ezan/ezan_egypt_strong.mp3';
import ezanEgyptTraditional from '@/../assets/sounds/ezan/ezan_egypt_traditional.mp3';
import ezanFajrSaudi from '@/../assets/sounds/ezan/ezan_fajr_saudi.mp3';
import ezanKuwaitModern from '@/../assets/sounds/ezan/ezan_kuwait_modern.mp3';
import ezanLebanonCalm from '@/../assets/sounds/ezan/ezan_lebanon_calm.mp3';
import ezanMakkah from '@/../assets/sounds/ezan/ezan_makkah.mp3';
import ezanSaudiCalm from '@/../assets/sounds/ezan/ezan_saudi_calm.mp3';
import ezanSaudiClassic from '@/../assets/sounds/ezan/ezan_saudi_classic.mp3';
import ezanSaudiMedium from '@/../assets/sounds/ezan/ezan_saudi_medium.mp3';
import ezanSaudiMelodic from '@/../assets/sounds/ezan/ezan_saudi_melodic.mp3';
import ezanSaudiSoft from '@/../assets/sounds/ezan/ezan_saudi_soft.mp3';
import ezanSaudiYoung from '@/../assets/sounds/ezan/ezan_saudi_young.mp3';
import ezanSyriaStrong from '@/../assets/sounds/ezan/ezan_syria_strong.mp3';
import notifDaily from '@/../assets/sounds/generated/notif_daily.wav';
import notifDua from '@/../assets/sounds/generated/notif_dua.wav';
import notifGentle from '@/../assets/sounds/generated/notif_gentle.wav';
import notifPrayerReminder from '@/../assets/sounds/generated/notif_prayer_reminder.wav';
import notifPrayerTime from '@/../assets/sounds/generated/notif_prayer_time.wav';
import notifRamadan from '@/../assets/sounds/generated/notif_ramadan.wav';
import notifSpecialDay from '@/../assets/sounds/generated/notif_special_day.wav';
import notifStreak from '@/../assets/sounds/generated/notif_streak.wav';
import medine from '@/../assets/sounds/medine.mp3';
import namazvakti from '@/../assets/sounds/namazvakti.mp3';
import type { SoundSource } from './audio';

const FILES: Record<string, SoundSource> = {
  'adhan.mp3': adhan,
  'medine.mp3': medine,
  'namazvakti.mp3': namazvakti,
  'ezan_makkah.mp3': ezanMakkah,
  'ezan_saudi_classic.mp3': ezanSaudiClassic,
  'ezan_saudi_soft.mp3': ezanSaudiSoft,
  'ezan_kuwait_modern.mp3': ezanKuwaitModern,
  'ezan_saudi_calm.mp3': ezanSaudiCalm,
  'ezan_saudi_melodic.mp3': ezanSaudiMelodic,
  'ezan_saudi_young.mp3': ezanSaudiYoung,
  'ezan_egypt_classic.mp3': ezanEgyptClassic,
  'ezan_egypt_traditional.mp3': ezanEgyptTraditional,
  'ezan_egypt_strong.mp3': ezanEgyptStrong,
  'ezan_syria_strong.mp3': ezanSyriaStrong,
  'ezan_lebanon_calm.mp3': ezanLebanonCalm,
  'ezan_saudi_medium.mp3': ezanSaudiMedium,
  'ezan_fajr_saudi.mp3': ezanFajrSaudi,
  'notif_prayer_reminder.wav': notifPrayerReminder,
  'notif_prayer_time.wav': notifPrayerTime,
  'notif_daily.wav': notifDaily,
  'notif_special_day.wav': notifSpecialDay,
  'notif_ramadan.wav': notifRamadan,
  'notif_dua.wav': notifDua,
  'notif_gentle.wav': notifGentle,
  'notif_streak.wav': notifStreak,
};

/** The sound that plays with a notification, by the name of its file. */
export const notificationSound = (fileName: string): SoundSource | undefined => FILES[fileName];
