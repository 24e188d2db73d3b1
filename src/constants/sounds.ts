export interface AdhanSoundEntry {
  id: string;
  name: string;
  location: string;
  /** Minutes and seconds. */
  duration: string;
  muezzin?: string;
  style?: string;
  category?: 'builtin' | 'classic' | 'modern' | 'regional';
  makam?: 'hijaz' | 'rast' | 'saba' | 'ussak' | 'segah' | 'other';
  fileSize?: string;
  /** Made for the dawn prayer. */
  isFajrSpecial?: true;
}

export interface SoundOption {
  id: string;
  name: string;
  description: string;
}

type Category = NonNullable<AdhanSoundEntry['category']>;
type Makam = NonNullable<AdhanSoundEntry['makam']>;

const SAMPLE = 'Örnek ses';

/** Samples stand in until there are recordings: a row becomes real with its file and its muezzin's name. */
const sample = (id: string, name: string, location: string, style: string, category: Category, makam: Makam): AdhanSoundEntry => ({
  id, name, location, duration: '3:00', muezzin: SAMPLE, style, category, makam, fileSize: '0.5 MB',
});

/** In Turkish; "sounds.adhan.…" names them in all languages, as it does the sounds below. */
export const ADHAN_SOUNDS: readonly AdhanSoundEntry[] = [
  { id: 'adhan', name: 'Klasik Ezan', location: 'Yerleşik', duration: '0:30', category: 'builtin', makam: 'hijaz', fileSize: '0.1 MB' },
  { id: 'medine', name: 'Medine', location: 'Mescid-i Nebevi', duration: '0:30', category: 'builtin', makam: 'rast', fileSize: '0.1 MB' },
  { id: 'namazvakti', name: 'Kısa Hatırlatma', location: 'Bildirim tonu', duration: '0:18', category: 'builtin', makam: 'other', fileSize: '0.1 MB' },
  { ...sample('makkah', 'Mekke Harem-i Şerif', 'Mekke', 'Klasik Hicaz', 'classic', 'hijaz'), muezzin: 'Mekke Müezzini' },
  sample('saudi_classic', 'Suudi Klasik', 'Suudi Arabistan', 'Suudi Klasik', 'classic', 'hijaz'),
  sample('saudi_soft', 'Suudi Yumuşak', 'Suudi Arabistan', 'Yumuşak Ton', 'classic', 'rast'),
  sample('kuwait_modern', 'Kuveyt Modern', 'Kuveyt', 'Modern Kuveyt', 'modern', 'rast'),
  sample('saudi_calm', 'Suudi Huzurlu', 'Suudi Arabistan', 'Yumuşak, Huzurlu', 'modern', 'saba'),
  sample('saudi_melodic', 'Suudi Melodik', 'Suudi Arabistan', 'Melodik', 'modern', 'ussak'),
  sample('saudi_young', 'Suudi Taze', 'Suudi Arabistan', 'Genç, Taze', 'modern', 'hijaz'),
  sample('egypt_classic', 'Mısır Klasik', 'Mısır', 'Klasik Mısır', 'regional', 'rast'),
  sample('egypt_traditional', 'Mısır Geleneksel', 'Mısır', 'Geleneksel Mısır', 'regional', 'saba'),
  sample('egypt_strong', 'Mısır Güçlü', 'Mısır', 'Klasik, Güçlü', 'regional', 'hijaz'),
  sample('syria_strong', 'Suriye Etkileyici', 'Suriye', 'Güçlü, Etkileyici', 'regional', 'saba'),
  sample('lebanon_calm', 'Lübnan Derin', 'Lübnan', 'Sakin, Derin', 'regional', 'segah'),
  sample('saudi_medium', 'Suudi Orta Ton', 'Suudi Arabistan', 'Orta Ton', 'regional', 'ussak'),
  { ...sample('fajr_saudi', 'Sabah Ezanı — Suudi', 'Suudi Arabistan', 'Sabah Özel', 'classic', 'saba'), isFajrSpecial: true },
  { id: 'silent', name: 'Sessiz', location: 'Ezan sesi çalmaz', duration: '-' },
];

export const ADHAN_CATEGORIES = [
  { key: 'builtin', label: 'Yerleşik Sesler', icon: 'volume' },
  { key: 'classic', label: 'Klasik & Hicaz', icon: 'star' },
  { key: 'modern', label: 'Modern', icon: 'music' },
  { key: 'regional', label: 'Bölgesel', icon: 'globe' },
] as const;

export const MAKAM_CATEGORIES = [
  { key: 'hijaz', label: 'Hicaz', description: 'En yaygın ezan makamı, duygusal ve etkileyici' },
  { key: 'rast', label: 'Rast', description: 'Neşeli, aydınlık ve huzur verici' },
  { key: 'saba', label: 'Saba', description: 'Sabah ezanlarında tercih edilen, hüzünlü ve derin' },
  { key: 'ussak', label: 'Uşşak', description: 'Mistik, tasavvufi ve içsel' },
  { key: 'segah', label: 'Segah', description: 'Sakin, meditatif ve dinlendirici' },
  { key: 'other', label: 'Diğer', description: 'Kısa hatırlatma ve bildirim tonları' },
] as const;

/** Adhans in the makam in which the dawn prayer is usually called. */
export const FAJR_RECOMMENDED_SOUNDS: readonly string[] = ['fajr_saudi', 'saudi_calm', 'egypt_traditional', 'syria_strong'];

export const NOTIFICATION_SOUND_OPTIONS: readonly SoundOption[] = [
  { id: 'prayer_reminder', name: 'Yumuşak Hatırlatma', description: '2-nota, nazik' },
  { id: 'prayer_time', name: 'Namaz Vakti', description: '3-nota, belirgin' },
  { id: 'daily', name: 'Günlük', description: 'Minimal tek nota' },
  { id: 'special_day', name: 'Özel Gün', description: 'Melodik 4-nota' },
  { id: 'ramadan', name: 'Ramazan', description: 'Sıcak, huzurlu' },
  { id: 'dua', name: 'Dua', description: 'Huzurlu arp tonu' },
  { id: 'gentle', name: 'Nazik', description: 'Çok yumuşak' },
  { id: 'streak', name: 'Seri', description: 'Yükselen pentatonik' },
];

/** The tone of each kind of notification. */
export const DEFAULT_NOTIFICATION_SOUNDS: Readonly<Record<string, string>> = {
  prayer_reminder: 'prayer_reminder',
  prayer_time: 'prayer_time',
  daily_content: 'daily',
  special_day: 'special_day',
  ramadan: 'ramadan',
  streak: 'streak',
};

export const TASBIH_CLICK_SOUNDS: readonly SoundOption[] = [
  { id: 'classic', name: 'Klasik', description: 'Orijinal tıklama sesi' },
  { id: 'wood', name: 'Ahşap', description: 'Ahşap tesbih tıkırtısı' },
  { id: 'stone', name: 'Taş', description: 'Taş tesbih sesi' },
  { id: 'digital', name: 'Dijital', description: 'Minimal dijital bip' },
  { id: 'water', name: 'Su Damlası', description: 'Huzurlu su damlası' },
  { id: 'soft', name: 'Yumuşak', description: 'Çok nazik minimal tık' },
];

export const TASBIH_ROUND_SOUNDS: readonly SoundOption[] = [
  { id: 'bell', name: 'Çan', description: 'Kristal çan sesi' },
  { id: 'chime', name: 'Chime', description: 'Melodik chime' },
];

export const TASBIH_SET_SOUNDS: readonly SoundOption[] = [
  { id: 'complete', name: 'Kutlama', description: '3-nota kutlama melodisi' },
  { id: 'achievement', name: 'Başarı', description: '4-nota başarı melodisi' },
];

const adhanFileName = ({ id, muezzin }: AdhanSoundEntry) => (muezzin ? `ezan_${id}.mp3` : `${id}.mp3`);

/** The file that the phone plays with a notification, by sound. The Android package has to hold each of them. */
export const NOTIFICATION_SOUND_FILE_NAMES: Readonly<Record<string, string>> = Object.fromEntries([
  ...ADHAN_SOUNDS.filter(({ id }) => id !== 'silent').map((sound) => [sound.id, adhanFileName(sound)]),
  ...NOTIFICATION_SOUND_OPTIONS.map(({ id }) => [id, `notif_${id}.wav`]),
]);
