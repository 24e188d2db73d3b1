import { isRTLLanguage, type LanguageCode } from '@/i18n/languages';
import tables from './quranTables.json';

const NAMES = `
Fatiha, Bakara, Al-i İmran, Nisa, Maide, Enam, Araf, Enfal, Tevbe, Yunus,
Hud, Yusuf, Rad, İbrahim, Hicr, Nahl, İsra, Kehf, Meryem, Taha,
Enbiya, Hac, Müminun, Nur, Furkan, Şuara, Neml, Kasas, Ankebut, Rum,
Lokman, Secde, Ahzab, Sebe, Fatır, Yasin, Saffat, Sad, Zümer, Mümin,
Fussilet, Şura, Zuhruf, Duhan, Casiye, Ahkaf, Muhammed, Fetih, Hucurat, Kaf,
Zariyat, Tur, Necm, Kamer, Rahman, Vakıa, Hadid, Mücadele, Haşr, Mümtehine,
Saff, Cuma, Münafikun, Tegabün, Talak, Tahrim, Mülk, Kalem, Hakka, Mearic,
Nuh, Cin, Müzzemmil, Müddessir, Kıyame, İnsan, Mürselat, Nebe, Naziat, Abese,
Tekvir, İnfitar, Mutaffifin, İnşikak, Buruc, Tarık, Ala, Gaşiye, Fecr, Beled,
Şems, Leyl, Duha, İnşirah, Tin, Alak, Kadir, Beyyine, Zilzal, Adiyat,
Karia, Tekasür, Asr, Hümeze, Fil, Kureyş, Maun, Kevser, Kafirun, Nasr,
Tebbet, İhlas, Felak, Nas`;

/** By surah number. */
export const SURAH_NAMES_TR: Readonly<Record<number, string>> = Object.fromEntries(
  NAMES.split(',').map((name, index) => [index + 1, name.trim()]),
);

/** How others spell what is written for English readers: "Ash-Shams". */
const SPELLINGS: Partial<Record<LanguageCode, readonly (readonly [RegExp, string])[]>> = {
  de: [[/Sh/g, 'Sch'], [/sh/g, 'sch'], [/Kh/g, 'Ch'], [/kh/g, 'ch'], [/J/g, 'Dsch'], [/jj?/g, 'dsch'], [/aw(?!a)/g, 'au'], [/ay(?!y)/g, 'ai']],
  fr: [[/Sh/g, 'Ch'], [/sh/g, 'ch'], [/u/g, 'ou'], [/Yousouf/, 'Youssouf']],
  id: [[/Sh/g, 'Sy'], [/sh/g, 'sy'], [/aw(?!a)/g, 'au'], [/ay(?!y)/g, 'ai']],
};
SPELLINGS.ms = SPELLINGS.id;

function spelt(name: string, language: LanguageCode): string {
  const isPlain = language === 'de' || language === 'fr';
  const plain = isPlain ? name.replace(/(?<!\w)'/g, '').replace(/ah\b/g, 'a').replace(/^Ali /, 'Al ') : name;
  return (SPELLINGS[language] ?? []).reduce((text, [letters, others]) => text.replace(letters, others), plain);
}

/** For where the backend's own names aren't at hand; empty for a surah that doesn't exist. */
export function surahName(surah: number, language: LanguageCode): string {
  if (language === 'tr') return SURAH_NAMES_TR[surah] ?? '';
  return spelt((isRTLLanguage(language) ? tables.surahTitles : tables.surahNames)[surah - 1] ?? '', language);
}
