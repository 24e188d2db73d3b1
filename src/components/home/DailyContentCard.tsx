interface DailyContentCardProps {
  verse: {
    arabic: string;
    translation: string;
    reference: string;
    prayerContext?: string;
    surahId?: number;
    verseNumber?: number;
  };
  hadith: { text: string; narrator: string; source: string };
  esma: { arabic: string; latin: string; meaning: string; current: number; total: number };
  dua: { category: string; arabic: string; translation: string };
  onDetail: (kind: 'verse' | 'hadith' | 'esma' | 'dua') => void;
  onViewAllEsma: () => void;
  onViewAllHadith: () => void;
  onViewAllDua: () => void;
}

/** Will show a verse, a hadith, a name and a dua of the day; draws nothing yet. */
export const DailyContentCard = (_: DailyContentCardProps) => null;
