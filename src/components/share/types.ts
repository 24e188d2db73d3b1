/** What a share card says. A missing text isn't drawn. */
export interface ShareImageContent {
  type: 'verse' | 'hadith' | 'esma' | 'dua' | 'holyDay';
  /** Of a hadith: its text in the user's language. */
  arabic?: string;
  translation?: string;
  reference?: string;
  narrator?: string;
  esmaLatin?: string;
  esmaMeaning?: string;
  /** As in "1/99". */
  esmaIndex?: string;
  holyDayTitle?: string;
  holyDaySubtitle?: string;
  holyDayMessage?: string;
  holyDayVerse?: string;
  holyDayTypeBadge?: string;
  /** "#" and six digits. */
  holyDayAccentColor?: string;
}

export interface ShareImageSheetProps {
  visible: boolean;
  /** Without it there is no sheet, whatever `visible` says. */
  content: ShareImageContent | null;
  /** The address of a photo on the device; without one the card is green. */
  photoUri?: string;
  /** The user closes it: hide it here. */
  onClose: () => void;
}
