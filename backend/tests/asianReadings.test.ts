import assert from 'node:assert/strict';
import { test } from 'node:test';
import { asianReading, asianWord } from '../src/quran/asianReadings.ts';
import { surahSpan, verseAt } from '../src/quran/order.ts';
import { arabic } from '../src/quran/text.ts';

test('verses read as Indonesian, Malay and Bengali prints spell them', () => {
  const { first, last } = surahSpan(1);
  const fatiha = (language: 'id' | 'bn') => arabic.slice(first - 1, last).map((verse) => asianReading(verse, language));
  assert.deepEqual(fatiha('id'), [
    'Bismillahir-rahmanir-rahim',
    'Al-hamdu lillahi rabbil-alamin',
    'Ar-rahmanir-rahim',
    'Maliki yaumid-din',
    "Iyyaka na'budu wa iyyaka nasta'in",
    'Ihdinash-shirathal-mustaqim',
    "Shirathalladzina an'amta alaihim ghairil-maghdhubi alaihim wa ladh-dhallin",
  ]);
  assert.deepEqual(fatiha('bn'), [
    'বিসমিল্লাহির-রাহমানির-রাহীম',
    'আল-হামদু লিল্লাহি রাব্বিল-আলামীন',
    'আর-রাহমানির-রাহীম',
    'মালিকি ইয়াওমিদ-দীন',
    'ইয়্যাকা না’বুদু ওয়া ইয়্যাকা নাসতাঈন',
    'ইহদিনাস-সিরাতাল-মুসতাকীম',
    'সিরাতাল্লাযীনা আনআমতা আলাইহিম গাইরিল-মাগদূবি আলাইহিম ওয়া লাদ-দাল্লীন',
  ]);
  for (const [address, language, reading] of [
    ['113:1', 'ms', "Qul a'uzu birabbil-falaq"],
    ['2:2', 'ms', 'Zalikal-kitabu la raiba fihi hudan lil-muttaqin'],
    ['107:2', 'id', "Fadzalikalladzi yadu'ul-yatim"],
    ['36:1', 'bn', 'ইয়া সীন'],
    ['102:1', 'bn', 'আলহাকুমুত-তাকাসুর'],
  ] as const) {
    assert.equal(asianReading(arabic[verseAt(address) - 1]!, language), reading);
  }
});

test('every verse can be read in letters of the language alone, each word of it, too', () => {
  for (const [language, letters] of [
    ['id', /^[A-Z][A-Za-z',\- ]+$/],
    ['ms', /^[A-Z][A-Za-z',\- ]+$/],
    ['bn', /^[\u0980-\u09FF’,\- ]+$/],
  ] as const) {
    for (const verse of arabic) {
      assert.match(asianReading(verse, language)!, letters);
      for (const word of verse.split(' ')) assert.ok(asianWord(word, language, false), word);
    }
  }
});
