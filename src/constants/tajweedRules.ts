interface TajweedRuleColors {
  /** As the backend marks it. */
  className: string;
  label: string;
  labelTr: string;
  darkColor: string;
  lightColor: string;
}

/** The rules of recitation that verses come marked with. */
export const TAJWEED_RULES: readonly TajweedRuleColors[] = [
  { className: 'ghunnah', label: 'Ghunnah', labelTr: 'Ğunne', darkColor: '#FF7043', lightColor: '#E64A19' },
  { className: 'ikhfa', label: 'Ikhfa', labelTr: 'İhfa', darkColor: '#42A5F5', lightColor: '#1565C0' },
  { className: 'idgham_ghunnah', label: 'Idgham', labelTr: 'İdgam', darkColor: '#66BB6A', lightColor: '#2E7D32' },
  { className: 'idgham_no_ghunnah', label: 'Idgham', labelTr: 'İdgam (Ğunnesiz)', darkColor: '#66BB6A', lightColor: '#2E7D32' },
  { className: 'iqlab', label: 'Iqlab', labelTr: 'İklab', darkColor: '#AB47BC', lightColor: '#7B1FA2' },
  { className: 'qalqalah', label: 'Qalqalah', labelTr: 'Kalkale', darkColor: '#FFA726', lightColor: '#E65100' },
  { className: 'madda_normal', label: 'Madd', labelTr: 'Med', darkColor: '#5C6BC0', lightColor: '#283593' },
  { className: 'madda_obligatory', label: 'Madd Lazım', labelTr: 'Med-i Lâzım', darkColor: '#EF5350', lightColor: '#B71C1C' },
  { className: 'madda_permissible', label: 'Madd Câiz', labelTr: 'Med-i Câiz', darkColor: '#7E57C2', lightColor: '#4527A0' },
  { className: 'lam_shamsiyah', label: 'Lam Şemsiyye', labelTr: 'Lâm-ı Şemsiyye', darkColor: '#26A69A', lightColor: '#00695C' },
  { className: 'ham_hamzat_wasl', label: 'Hamzat al-Wasl', labelTr: 'Hemze-i Vasl', darkColor: '#78909C', lightColor: '#37474F' },
  { className: 'slnt', label: 'Silent', labelTr: 'Sakin', darkColor: '#90A4AE', lightColor: '#546E7A' },
];

const RULES = new Map(TAJWEED_RULES.map((rule) => [rule.className, rule]));

/** Undefined for a class that isn't known. */
export function getTajweedColor(className: string, isLight: boolean): string | undefined {
  const rule = RULES.get(className);
  return isLight ? rule?.lightColor : rule?.darkColor;
}

export const getDefaultArabicColor = (isLight: boolean): string => (isLight ? '#8B7500' : '#C9A94E');
