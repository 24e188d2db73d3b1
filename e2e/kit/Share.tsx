/*
 * Draws each sample of CARDS as a finished picture, then the daily card with long texts, then one
 * row per sample that opens the share sheet with it. The key in CARDS ties these together: it is
 * part of the picture's testID and of the row's title, and it is the value kept while the sheet is
 * open. Pictures and sheet get the same photo, so a sample has the same background in both places.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { DailyContentCard } from '@/components/home/DailyContentCard';
import { ShareImageSheet, type ShareImageContent } from '@/components/share';
import { ShareImageTemplate } from '@/components/share/ShareImageTemplate';
import { SettingRow } from '@/components/settings';

/**
 * Has no space at its end, so the longest Arabic verse adds one to each of its three copies;
 * without it the last word of one copy would run into the first of the next.
 */
const LONG_ARABIC =
  'اللَّهُ لَا إِلَٰهَ إِلَّا هُوَ الْحَيُّ الْقَيُّومُ لَا تَأْخُذُهُ سِنَةٌ وَلَا نَوْمٌ لَهُ مَا فِي السَّمَاوَاتِ وَمَا فِي الْأَرْضِ مَنْ ذَا الَّذِي يَشْفَعُ عِنْدَهُ إِلَّا بِإِذْنِهِ يَعْلَمُ مَا بَيْنَ أَيْدِيهِمْ وَمَا خَلْفَهُمْ وَلَا يُحِيطُونَ بِشَيْءٍ مِنْ عِلْمِهِ إِلَّا بِمَا شَاءَ وَسِعَ كُرْسِيُّهُ السَّمَاوَاتِ وَالْأَرْضَ وَلَا يَئُودُهُ حِفْظُهُمَا وَهُوَ الْعَلِيُّ الْعَظِيمُ';
/**
 * The space at the end is needed, since the samples repeat this text up to nine times and the
 * copies are joined by nothing else.
 */
const LONG_TEXT =
  'Allah, O’ndan başka ilah yoktur; diridir, her an yaratıklarını gözetip durandır. Kendisini ne uyuklama ne de uyku tutar. Göklerde ve yerde olanlar O’nundur. ';

/** The shortest and the longest text that each kind of card gets. */
const CARDS: Record<string, ShareImageContent> = {
  verse: { type: 'verse', arabic: 'وَالْعَصْرِ', translation: 'Asra yemin olsun ki', reference: 'Asr, Ayet 1' },
  'long verse': { type: 'verse', arabic: LONG_ARABIC, translation: LONG_TEXT.repeat(9), reference: 'Bakara, Ayet 255' },
  'Arabic verse': { type: 'verse', arabic: LONG_ARABIC, translation: '', reference: 'البقرة، آية 255' },
  'longest Arabic verse': { type: 'verse', arabic: `${LONG_ARABIC} `.repeat(3), reference: 'البقرة، آية 282' },
  hadith: { type: 'hadith', arabic: 'Ameller niyetlere göredir.', narrator: 'Ömer (r.a.)', reference: 'Buhârî' },
  'long hadith': { type: 'hadith', arabic: LONG_TEXT.repeat(8), narrator: 'Ebû Hüreyre (r.a.)', reference: 'Müslim' },
  esma: { type: 'esma', arabic: 'الرَّحْمَٰنُ', esmaLatin: 'Er-Rahmân', esmaMeaning: 'Esirgeyen, çok merhametli', esmaIndex: '1/99' },
  'long esma': { type: 'esma', arabic: 'ذُو الْجَلَالِ وَالْإِكْرَامِ', esmaLatin: 'Zü’l-Celâli ve’l-İkrâm', esmaMeaning: LONG_TEXT, esmaIndex: '85/99' },
  dua: { type: 'dua', arabic: 'رَبِّ زِدْنِي عِلْمًا', translation: 'Rabbim, ilmimi artır.' },
  'long dua': { type: 'dua', arabic: LONG_ARABIC, translation: LONG_TEXT.repeat(2) },
  'holy day': {
    type: 'holyDay',
    holyDayTitle: 'Regaip Kandili',
    holyDaySubtitle: '15 Ocak 2026 Perşembe',
    holyDayMessage: 'Kandiliniz mübarek olsun. Bu gecenin bereketi evinize dolsun.',
    holyDayVerse: 'Dua edin, size icabet edeyim. (Mü’min, 60)',
    holyDayTypeBadge: 'Kandil',
    holyDayAccentColor: '#8B5CF6',
  },
  'long holy day': {
    type: 'holyDay',
    holyDayTitle: 'Kurban Bayramı (1. Gün) Mübarek Olsun',
    holyDaySubtitle: '27 Mayıs 2026 Çarşamba',
    holyDayMessage: LONG_TEXT.repeat(2),
    holyDayVerse: LONG_TEXT,
    holyDayTypeBadge: 'Bayram',
  },
};

/**
 * Read once when the module loads, so another photo needs a new load of the page.
 */
const query = new URLSearchParams(location.search);

/** The pictures that go out, and the sheet they go out through; "photo" in the address sets their background. */
export function Share() {
  // The key of the sample in the sheet, or undefined while the sheet is closed; one value thus
  // holds both whether it is open and what it shows.
  const [open, setOpen] = useState<string>();
  // A missing parameter comes as null, which is turned into undefined so that photoUri counts as
  // not given.
  const photo = query.get('photo') ?? undefined;
  // While the sheet is closed its content falls back to the short verse, so it has a card to hold
  // even before the first press. A press on "share long dua" sets open to "long dua", which makes
  // the sheet visible with that sample; closing sets it back to undefined, and the content returns
  // to the short verse in the same render.
  return (
    <>
      <ScrollView horizontal contentContainerStyle={styles.cards}>
        {Object.entries(CARDS).map(([name, content]) => (
          <View key={name} testID={`card ${name}`}>
            <ShareImageTemplate content={content} photoUri={photo} />
          </View>
        ))}
      </ScrollView>
      <DailyContentCard
        verse={{ arabic: LONG_ARABIC, translation: LONG_TEXT, reference: 'Bakara, Ayet 255', prayerContext: 'İkindi vakti için' }}
        hadith={{ text: LONG_TEXT.repeat(3), narrator: 'Abdullah b. Amr b. el-Âs', source: 'Buhârî, Müslim' }}
        esma={{ arabic: 'مَالِكُ الْمُلْكِ', latin: 'Mâlikü’l-Mülk', meaning: 'Mülkün ebedî sahibi', current: 84, total: 99 }}
        dua={{ category: 'Sabah Akşam', arabic: LONG_ARABIC, translation: LONG_TEXT.repeat(2) }}
      />
      {Object.keys(CARDS).map((name) => (
        <SettingRow key={name} title={`share ${name}`} drillDown={{ onPress: () => setOpen(name) }} />
      ))}
      <ShareImageSheet
        visible={open !== undefined}
        content={CARDS[open ?? 'verse'] ?? null}
        photoUri={photo}
        onClose={() => setOpen(undefined)}
      />
    </>
  );
}

const styles = StyleSheet.create({ cards: { gap: 12, padding: 12 } });
