/**
 * How the Quran sounds, in the spelling of Turkish prints: "Kul hüvallâhü ehad". Arabic has three
 * vowels; which Turkish one stands for each depends on the consonants around it.
 */

type Vowel = 'a' | 'i' | 'u';
/** A consonant with the vowel behind it. */
type Sound = {
  /** In Arabic; every hamza is a "ء". */
  letter: string;
  isDoubled?: boolean;
  vowel?: Vowel;
  isLong?: boolean;
  /** An "n" follows that has no letter. */
  hasTanwin?: boolean;
  /** Doubled by the article before it. */
  hasArticle?: boolean;
  isAllah?: boolean;
};

const FATHA = '\u064E';
const DAMMA = '\u064F';
const KASRA = '\u0650';
const SHADDA = '\u0651';
const SUKUN = '\u0652';
const VOWELS: Record<string, Vowel> = { [FATHA]: 'a', [DAMMA]: 'u', [KASRA]: 'i' };
/** Stands behind the vowel of a tanwin. */
const TANWIN = 'N';
/** Behind a word where the page says that a reader may stop. */
const MAY_STOP = /(?<=[\u06D6-\u06DA]) /;

/** The letters that open some surahs are spoken by their names. */
const NAMES_OF_LETTERS: Record<string, string> = {
  الم: 'elif lâm mîm',
  المص: 'elif lâm mîm sâd',
  الر: 'elif lâm râ',
  المر: 'elif lâm mîm râ',
  كهيعص: 'kâf hâ yâ ayn sâd',
  طه: 'tâhâ',
  طسم: 'tâ sîn mîm',
  طس: 'tâ sîn',
  يس: 'yâsîn',
  ص: 'sâd',
  حم: 'hâ mîm',
  عسق: 'ayn sîn kâf',
  ق: 'kâf',
  ن: 'nûn',
};

/** Beginnings whose "v" belongs to the word; any other is an "and", which stands apart in Turkish. */
const OWN_V = (
  'وَثَاق وَجَب وَجَد وَجِل وَجِيه وَحِيد وَدُود وَرَاء وَرَث وَرِث وَرَدَ وَرَدُو وَرَق وَزَرَ وَزِير وَزَن وَسَط وَسَقَ وَسِع وَصِي ' +
  'وَضَع وَطَر وَعَد وَعِيد وَقَارَ وَقَبَ وَقَع وَقُود وَكِيل وَلَد وَلَاي وَلِيج وَلِيد وَلِيّ وَلِيِ وَهَب وَهَن وَبَال وَبِيل'
).split(' ');
const NOT_OWN_V = 'وَزَرَا وَسَقَا وَعَدَس وَعَدّ وَقَبَا وَقَعَد وَلَدَي وَلَدَا'.split(' ');
/** An "and" is short and stands before a single consonant; else it is joined in Turkish, too: "velyektüb". */
const JOINED_V = /^وَ(?:[اٱ]|.[\u0651\u0652])/;

/** A calling "yâ" stands apart, too; two words only sound like it. */
const CALL = /^يَا(?!بِس|سِي)/;

const LATIN: Record<string, string> = {
  ب: 'b', ت: 't', ث: 's', ج: 'c', ح: 'h', خ: 'h', د: 'd', ذ: 'z', ر: 'r', ز: 'z', س: 's',
  ش: 'ş', ص: 's', ض: 'd', ط: 't', ظ: 'z', غ: 'ğ', ف: 'f', ق: 'k', ك: 'k', ل: 'l', م: 'm',
  ن: 'n', ه: 'h', و: 'v', ي: 'y', ة: 't',
};
const LONG: Record<Vowel, string> = { a: 'â', i: 'î', u: 'û' };
const LIGHT_VOWELS: Record<Vowel, string> = { a: 'e', i: 'i', u: 'ü' };
/** Beside consonants from the throat or with a hollow tongue. */
const DARK_VOWELS: Record<Vowel, string> = { a: 'a', i: 'ı', u: 'u' };

/** What is written in small letters or on other letters, as if it were written out. */
const plain = (text: string) =>
  text
    .replace(/[\u06D6-\u06DC\u06E4]/g, '')
    .replace(/\u065C/g, FATHA)
    .replace(/.[\u06DF\u06E0]/g, '')
    .replace(/ا\u06EC/g, `ء${FATHA}`)
    .replace(/\u06EC/g, '')
    .replace(/[ـوي][\u0654\u0655]/g, 'ء')
    .replace(/\u0670\u0654/g, 'ء')
    .replace(/أ\u0653/g, `ء${FATHA}ا`)
    .replace(/[أإؤئ]/g, 'ء')
    .replace(/ـ(\u0651?[\u064E-\u0650]?)\u06E7/g, 'ي$1')
    .replace(/ـ\u06E7(\u0651?[\u064E-\u0650]?)/g, 'ي$1')
    .replace(/ـ\u06E8/g, 'ن')
    .replace(/ـ/g, '')
    .replace(/\u0653/g, '')
    .replace(/\u064B|\u064E\u06E2/g, FATHA + TANWIN)
    .replace(/\u064C|\u064F\u06E2/g, DAMMA + TANWIN)
    .replace(/\u064D|\u0650\u06ED/g, KASRA + TANWIN)
    .replace(/N[اى]/g, TANWIN)
    .replace(/\u06E2/g, '')
    .replace(/[وىي]\u0670/g, 'ا')
    .replace(/[\u0670ى]/g, 'ا')
    .replace(/\u06E5/g, 'و')
    .replace(/\u06E6/g, 'ي')
    // What doubles a word's first letter is the word before, and that isn't written.
    .replace(/(?<=^| )(.)\u0651/g, '$1');

/** Stand before a letter that the article doubles, and before the "l" of "Allah". */
const ARTICLE = 'A';
const ALLAH = 'G';
const NO_VOWEL = `(?![${FATHA}-${SUKUN}])`;
const SOUND = new RegExp(
  `([${ARTICLE}${ALLAH}]?)([${Object.keys(LATIN).join('')}عء])(${SHADDA}?)(?:${SUKUN}|([${FATHA}${DAMMA}${KASRA}])((?:(?<=${FATHA})ا|(?<=${KASRA})ي${NO_VOWEL}|(?<=${DAMMA})و${NO_VOWEL})?))?(${TANWIN}?)`,
  'gy',
);

/** Nothing for a spelling that we can't read. */
function soundsOf(word: string): Sound[] | undefined {
  const text = word
    .replace(/(?:(ٱ|ءَا)ل|(لِ))ل\u0651َ(?=ه.?(?:$|م))/, `$1$2${ALLAH}ل${SHADDA}${FATHA}ا`)
    .replace(/ٱ?ل(?=.\u0651)|ٱ(?=ل\u0651)/g, ARTICLE)
    .replace(/ٱ/g, '');
  const sounds: Sound[] = [];
  let read = 0;
  for (const [all, sign, letter = '', shadda, vowel = '', long, tanwin] of text.matchAll(SOUND)) {
    read += all.length;
    sounds.push({
      letter,
      isDoubled: !!shadda,
      vowel: VOWELS[vowel],
      isLong: !!long,
      hasTanwin: !!tanwin,
      hasArticle: sign === ARTICLE,
      isAllah: sign === ALLAH,
    });
  }
  return read === text.length ? sounds : undefined;
}

/** The vowel that a word like "ٱهْدِنَا" begins with where nothing goes before it. */
function openingOf(word: string, [first, second]: Sound[]): Vowel {
  if (/^ٱل(?!\u0652ت)/.test(word)) return 'a';
  if (/^ٱ(?:ءْتُ|مْشُ|قْضُ|بْنُ|مْضُ|سْمُ|مْرُ)/.test(word)) return 'i';
  return (first!.isDoubled ? first : second)?.vowel === 'u' ? 'u' : 'i';
}

const HARD = 'صضطظ';
const THROAT = `${HARD}خغقحع`;
const DARK = `${THROAT}ر`;
const has = (letters: string, sound: Sound | undefined) => !!sound && letters.includes(sound.letter);

function vowelOf(sounds: Sound[], index: number): string {
  const sound = sounds[index]!;
  const { letter, vowel, isLong } = sound;
  if (!vowel) return '';
  if (isLong) return LONG[vowel];
  const [before, next, afterNext] = [sounds[index - 1], sounds[index + 1], sounds[index + 2]];
  if (next?.isAllah) return vowel;
  // What the article doubles only echoes here.
  if (next?.hasArticle) return has(vowel === 'i' ? `${HARD}غق` : DARK, sound) ? DARK_VOWELS[vowel] : LIGHT_VOWELS[vowel];
  /** The consonant that ends the syllable. */
  const closing = next && (next.isDoubled ? has(HARD, next) : !next.vowel) ? next : undefined;
  const isDark = {
    a:
      has(DARK, sound) ||
      has(THROAT, closing) ||
      // "Ard", but "terdâ".
      (letter === 'ء' && has('ر', closing) && has('ض', afterNext)) ||
      // "Basîr" and "latîf", but "yedîku", "etâ'a", "fesalli" and "lesâdikûn".
      (has(HARD, next) &&
        next!.vowel !== 'u' &&
        !has('يتء', sound) &&
        (index > 0 || !has(next!.letter === 'ط' ? 'فك' : 'فكل', sound))),
    // "Rusul", but "kütüb".
    u: has(DARK, sound) || has(THROAT, next) || (before?.vowel === 'u' && !before.isLong && has('ر', before) && !has('هك', sound)),
    // "Rızk" and "fırka", but "miskâl".
    i: has(`${HARD}غق`, sound) || has(HARD, closing) || (closing && has(`${HARD}ق`, afterNext) && !has('مء', sound) && !has('ل', closing)),
  }[vowel];
  return isDark ? DARK_VOWELS[vowel] : LIGHT_VOWELS[vowel];
}

function consonantOf({ letter, isDoubled, vowel }: Sound, before: Sound | undefined): string {
  const followsVowel = !!before?.vowel && !before.hasTanwin;
  if (letter === 'ع') return before ? "'" : '';
  // Between two vowels nobody writes the hamza.
  if (letter === 'ء') return before && !(followsVowel && vowel) ? "'" : '';
  if (letter === 'غ' && (!before || (before.letter === 'ل' && !before.vowel))) return 'g';
  return LATIN[letter]!.repeat(isDoubled && followsVowel ? 2 : 1);
}

const written = (sounds: Sound[]) =>
  sounds
    .map((sound, index) => consonantOf(sound, sounds[index - 1]) + vowelOf(sounds, index) + (sound.hasTanwin ? 'n' : ''))
    .join('');

/** How a word ends before a stop. */
function stopped(sounds: Sound[]): Sound[] {
  const [before, last] = [sounds.at(-2), sounds.at(-1)!];
  const rest = sounds.slice(0, -1);
  if (last.letter === 'ة') return [...rest, { letter: 'ه' }];
  if (last.hasTanwin && last.vowel === 'a') return [...rest, { ...last, hasTanwin: false, isLong: true }];
  if (last.isLong) return sounds;
  // "Hüve" becomes "hû".
  const melts = !last.isDoubled && ((last.letter === 'و' && before?.vowel === 'u') || (last.letter === 'ي' && before?.vowel === 'i'));
  if (melts) return [...sounds.slice(0, -2), { ...before!, isLong: true }];
  return [...rest, { ...last, vowel: undefined, hasTanwin: false }];
}

/** Before a stop "hû" and "hî" behind a word become an "h"… */
const OF_HIM = /(?<=ه)[\u064F\u0650][\u06E5\u06E6](?=[\u0653\u06D6-\u06DA]*$)/;
/** …and an alif that is silent elsewhere is heard. */
const HEARD_AT_END = /ا\u06E0(?=[\u06D6-\u06DA]*$)/;

/** Words that are read in one breath. */
function phrase(text: string, { isEnd, stops }: { isEnd: boolean; stops: boolean }): string | undefined {
  const spelling = stops ? text.replace(OF_HIM, '').replace(HEARD_AT_END, 'ا') : text;
  const parts: (string | Sound[])[] = [];
  for (let word of plain(spelling).split(' ')) {
    const names = NAMES_OF_LETTERS[word];
    if (names) {
      parts.push(names);
      continue;
    }
    const begins = (stems: string[]) => stems.some((stem) => word.startsWith(stem));
    if (word.startsWith('وَ') && !JOINED_V.test(word) && (!begins(OWN_V) || begins(NOT_OWN_V))) {
      parts.push('ve');
      word = word.slice(2);
    }
    if (CALL.test(word)) {
      parts.push('yâ');
      word = word.slice(3);
    }
    const sounds = soundsOf(word);
    if (!sounds?.length) return undefined;
    const before = parts.at(-1);
    if (!word.startsWith('ٱ')) {
      parts.push(sounds);
    } else if (Array.isArray(before)) {
      const last = before.pop()!;
      before.push({ ...last, isLong: false, hasTanwin: false });
      if (last.hasTanwin) before.push({ letter: 'ن', vowel: 'i' });
      before.push(...sounds);
    } else {
      parts.push([{ letter: 'ء', vowel: openingOf(word, sounds) }, ...sounds]);
    }
  }
  const last = parts.at(-1);
  // Latin letters have none for a hamza at the end: within a verse it keeps its vowel.
  if (stops && Array.isArray(last) && (isEnd || last.at(-1)!.letter !== 'ء')) parts.splice(-1, 1, stopped(last));
  return parts.map((part) => (typeof part === 'string' ? part : written(part))).join(' ');
}

/** A whole verse; nothing where its spelling leaves a doubt. */
export function turkishReading(verse: string): string {
  const phrases = verse.split(MAY_STOP);
  const read = phrases.map((text, index) => phrase(text, { stops: true, isEnd: index === phrases.length - 1 }));
  if (read.includes(undefined)) return '';
  const text = read.join(', ');
  return text.charAt(0).toLocaleUpperCase('tr') + text.slice(1);
}

/** A word by itself. */
export const turkishWord = (word: string, isEndOfVerse: boolean): string =>
  phrase(word, { stops: isEndOfVerse, isEnd: isEndOfVerse }) ?? '';
