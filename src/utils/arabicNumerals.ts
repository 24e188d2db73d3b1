/** With the digits of Arabic script; all else stays. */
export const toArabicNumeral = (value: number | string): string => String(value).replace(/\d/g, (digit) => '٠١٢٣٤٥٦٧٨٩'[Number(digit)]!);
