import type { Scheme } from './types';

const pair = (dark: string, light: string) => ({ dark, light });
const GHUNNAH = pair('#4CAF50', '#2E7D32');
const IDGHAM = pair('#CE93D8', '#7B1FA2');
const IDGHAM_PLAIN = pair('#AB47BC', '#6A1B9A');
const IDGHAM_NEAR = pair('#BA68C8', '#8E24AA');
const IKHFA = pair('#FFB74D', '#E65100');
const IQLAB = pair('#64B5F6', '#1565C0');
const QALQALAH = pair('#EF5350', '#C62828');
const IZHAR = pair('#4DD0E1', '#00838F');
const MADD = pair('#F48FB1', '#AD1457');
const LONG_MADD = pair('#EC407A', '#880E4F');
const SHAMSIYYA = pair('#FFF176', '#F57F17');
const HAMZA_WASL = pair('#A5D6A7', '#388E3C');
const SILENT = pair('#90A4AE', '#546E7A');

/** Texts come from several hands, with names of their own. For a name that isn't here the first similar one counts. */
const MUSHAF_TAJWEED_COLORS = new Map([
  ['ghunnah', GHUNNAH],
  ['ghunna', GHUNNAH],
  ['idgham', IDGHAM],
  ['idgham_ghunnah', IDGHAM],
  ['idgham_no_ghunnah', IDGHAM_PLAIN],
  ['idgham_wo_ghunnah', IDGHAM_PLAIN],
  ['idgham_shafawi', IDGHAM],
  ['idgham_mutajanisayn', IDGHAM_NEAR],
  ['idgham_mutaqaribayn', IDGHAM_NEAR],
  ['ikhfa', IKHFA],
  ['ikhafa', IKHFA],
  ['ikhfa_shafawi', IKHFA],
  ['ikhafa_shafawi', IKHFA],
  ['iqlab', IQLAB],
  ['qalqalah', QALQALAH],
  ['qalqala', QALQALAH],
  ['qalaqah', QALQALAH],
  ['idhar', IZHAR],
  ['izhar', IZHAR],
  ['madd', MADD],
  ['mad', MADD],
  ['madda_normal', MADD],
  ['madda_obligatory', LONG_MADD],
  ['madda_permissible', MADD],
  ['madda_necessary', LONG_MADD],
  ['madd_lazim', LONG_MADD],
  ['madd_muttasil', LONG_MADD],
  ['madd_munfasil', MADD],
  ['lam_shamsiyya', SHAMSIYYA],
  ['laam_shamsiyah', SHAMSIYYA],
  ['lam_shamsiyah', SHAMSIYYA],
  ['ham_wasl', HAMZA_WASL],
  ['hamza_wasl', HAMZA_WASL],
  ['ham_hamzat_wasl', HAMZA_WASL],
  ['silent', SILENT],
  ['slnt', SILENT],
  ['end', SILENT],
]);

/** The colour of a rule of recitation; undefined where the letters keep that of the text. */
export function mushafTajweedColor(className: string | undefined, scheme: Scheme): string | undefined {
  if (!className) return undefined;
  const name = className.toLowerCase().replace(/[-\s]/g, '_');
  const similar = [...MUSHAF_TAJWEED_COLORS].find(([known]) => name.startsWith(known) || known.startsWith(name));
  return (MUSHAF_TAJWEED_COLORS.get(name) ?? similar?.[1])?.[scheme];
}
