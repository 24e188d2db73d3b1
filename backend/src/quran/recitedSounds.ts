/**
 * How the Quran sounds. What is written gives a row of sounds, and each language spells them in its own way.
 */

export type Vowel = 'a' | 'i' | 'u';
/** A consonant with the vowel behind it. */
export type Sound = {
  /** In Arabic; every hamza is a "ء". */
  letter: string;
  isDoubled?: boolean;
  vowel?: Vowel;
  isLong?: boolean;
  /** An "a" that leans towards an "e", in one word of the Quran. */
  isBent?: boolean;
  /** An "n" follows that has no letter. */
  hasTanwin?: boolean;
  /** Doubled by the article before it. */
  hasArticle?: boolean;
  isAllah?: boolean;
  /** The word begins here, behind the article's "l". */
  startsWord?: boolean;
};

const FATHA = '\u064E';
const DAMMA = '\u064F';
const KASRA = '\u0650';
const SHADDA = '\u0651';
const SUKUN = '\u0652';
const BENT_FATHA = '\u065C';
const VOWELS: Record<string, Vowel> = { [FATHA]: 'a', [BENT_FATHA]: 'a', [DAMMA]: 'u', [KASRA]: 'i' };
/** Stands behind the vowel of a tanwin. */
const TANWIN = 'N';
/** Behind a word where the page says that a reader may stop. */
const MAY_STOP = /(?<=[\u06D6-\u06DA]) /;

/** The letters that open some surahs are spoken by their names. */
const OPENINGS = 'الم المص الر المر كهيعص طه طسم طس يس ص حم عسق ق ن'.split(' ');

export interface Spelling {
  and: string;
  /** The "ya" before somebody who is called. */
  call: string;
  namesOf: (opening: string) => string;
  write: (sounds: Sound[]) => string;
}

/** Beginnings whose "w" belongs to the word; any other is an "and", which readings write apart. */
const OWN_W = (
  'وَثَاق وَجَب وَجَد وَجِل وَجِيه وَحِيد وَدُود وَرَاء وَرَث وَرِث وَرَدَ وَرَدُو وَرَق وَزَرَ وَزِير وَزَن وَسَط وَسَقَ وَسِع وَصِي ' +
  'وَضَع وَطَر وَعَد وَعِيد وَقَارَ وَقَبَ وَقَع وَقُود وَكِيل وَلَد وَلَاي وَلِيج وَلِيد وَلِيّ وَلِيِ وَهَب وَهَن وَبَال وَبِيل'
).split(' ');
const NOT_OWN_W = 'وَزَرَا وَسَقَا وَعَدَس وَعَدّ وَقَبَا وَقَعَد وَلَدَي وَلَدَا'.split(' ');
/** Readings keep a "wa" joined to its word where it is long or stands before two consonants: "walyaktub". */
const JOINED_W = /^وَ(?:[اٱ]|.[\u0651\u0652])/;

/** Readings write the "ya" of a call apart; two words only begin like it. */
const CALL = /^يَا(?!بِس|سِي)/;

/** Writes out in full what stands in small letters or on other letters. */
const plain = (text: string) =>
  text
    // An "s" is heard where a small seen stands above.
    .replace(/ص(?=[\u064E-\u0652]?\u06DC)/g, 'س')
    .replace(/[\u06D6-\u06DC\u06E3\u06E4]/g, '')
    // Without a vowel an "l" leans on the word before it, as an article's does.
    .replace(/(?<=^| )لْ/g, 'ٱلْ')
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
    // A word's first letter is only doubled by the word before it, and no reading writes that.
    .replace(/(?<=^| )(.)\u0651/g, '$1');

/** Our own marks: before a letter that the article doubles, before the "l" of "Allah", and behind the article's "l". */
const ARTICLE = 'A';
const ALLAH = 'G';
const WORD = 'W';
const NO_VOWEL = `(?![${FATHA}-${SUKUN}])`;
const SOUND = new RegExp(
  `([${ARTICLE}${ALLAH}${WORD}]?)([بتثجحخدذرزسشصضطظعغفقكلمنهويةء])(${SHADDA}?)(?:${SUKUN}|([${FATHA}${BENT_FATHA}${DAMMA}${KASRA}])((?:(?<=[${FATHA}${BENT_FATHA}])ا|(?<=${KASRA})ي${NO_VOWEL}|(?<=${DAMMA})و${NO_VOWEL})?))?(${TANWIN}?)`,
  'gy',
);

/** Nothing for a spelling that we can't read. */
function soundsOf(word: string): Sound[] | undefined {
  const text = word
    .replace(/(?:(ٱ|ءَا)ل|(لِ))ل\u0651َ(?=ه.?(?:$|م))/, `$1$2${ALLAH}ل${SHADDA}${FATHA}ا`)
    .replace(/ٱ?ل(?=.\u0651)|ٱ(?=ل\u0651)/g, ARTICLE)
    .replace(/(?:ٱ|^لِ)ل\u0652(?!ت)/g, `$&${WORD}`)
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
      isBent: vowel === BENT_FATHA,
      hasTanwin: !!tanwin,
      hasArticle: sign === ARTICLE,
      isAllah: sign === ALLAH,
      startsWord: sign === WORD,
    });
  }
  return read === text.length ? sounds : undefined;
}

/** The vowel that a word like "ٱهْدِنَا" begins with where nothing goes before it. */
function openingOf(word: string, [first, second]: Sound[]): Vowel {
  if (/^ٱل(?!\u0652ت)/.test(word)) return 'a';
  if (/^ٱ(?:ءْتُ(?!مِ)|مْشُ|قْضُ|بْنُ|مْضُ|سْمُ|مْرُ)/.test(word)) return 'i';
  return (first!.isDoubled ? first : second)?.vowel === 'u' ? 'u' : 'i';
}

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

/** Before a stop "hû" and "hî" at the end of a word become an "h". */
const OF_HIM = /(?<=ه)[\u064F\u0650][\u06E5\u06E6](?=[\u0653\u06D6-\u06DA]*$)/;
/** An alif that is heard before a stop and silent elsewhere. */
const HEARD_AT_END = /ا\u06E0(?=[\u06D6-\u06DA]*$)/;

/** These words keep their ending before a stop: everybody knows the Throne Verse with "bimâ şâe". */
const AS_HE_WILLED = 'بِمَا شَاءَ';

/** Words that are read in one breath. */
function phrase(text: string, spelling: Spelling, stops: boolean): string | undefined {
  const arabic = stops ? text.replace(OF_HIM, '').replace(HEARD_AT_END, 'ا') : text;
  const parts: (string | Sound[])[] = [];
  const words = plain(arabic).split(' ');
  for (let word of words) {
    if (OPENINGS.includes(word)) {
      parts.push(spelling.namesOf(word));
      continue;
    }
    const begins = (stems: string[]) => stems.some((stem) => word.startsWith(stem));
    if (word.startsWith('وَ') && !JOINED_W.test(word) && (!begins(OWN_W) || begins(NOT_OWN_W))) {
      parts.push(spelling.and);
      word = word.slice(2);
    }
    if (CALL.test(word)) {
      parts.push(spelling.call);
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
      // A hamza without a vowel of its own lengthens the one before it: "îtûnî".
      const isLong = sounds[0]!.letter === 'ء' && !sounds[0]!.vowel;
      parts.push([{ letter: 'ء', vowel: openingOf(word, sounds), isLong }, ...sounds.slice(isLong ? 1 : 0)]);
    }
  }
  const last = parts.at(-1);
  if (stops && Array.isArray(last) && words.slice(-2).join(' ') !== AS_HE_WILLED) parts.splice(-1, 1, stopped(last));
  return parts.map((part) => (typeof part === 'string' ? part : spelling.write(part))).join(' ');
}

/** A whole verse; nothing where its spelling leaves a doubt. */
export function readVerse(verse: string, spelling: Spelling): string {
  const read = verse.split(MAY_STOP).map((text) => phrase(text, spelling, true));
  return read.includes(undefined) ? '' : read.join(', ');
}

/** A word by itself. */
export const readWord = (word: string, spelling: Spelling, isEndOfVerse: boolean): string =>
  phrase(word, spelling, isEndOfVerse) ?? '';
