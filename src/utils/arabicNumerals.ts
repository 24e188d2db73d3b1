/** With the digits of Arabic script; all else stays. */
export const toArabicNumeral = (value: number | string): string => String(value).replace(/\d/g, (digit) => '٠١٢٣٤٥٦٧٨٩'[Number(digit)]!);

/** The sign at the end of a verse. */
export const formatVerseNumber = (verse: number): string => `\uFD3F${toArabicNumeral(verse)}\uFD3E`;
