import type { Madhab } from '@/constants/calculationMethods';
import { DEFAULT_METHOD } from '@/constants/defaults';

/** Everywhere else the Muslim World League's method is the usual one. */
const COUNTRIES_BY_METHOD = {
  diyanet: 'TR DE AT',
  umm_al_qura: 'SA BH OM YE IQ SO',
  dubai: 'AE',
  kuwait: 'KW',
  qatar: 'QA',
  tehran: 'IR',
  egyptian: 'EG SD SS LY DZ MA TN MR JO LB SY PS NG ET NE ML SN GN SL GM BF TD CM GH CI',
  karachi: 'PK IN BD AF LK NP MV',
  kemenag: 'ID',
  jakim: 'MY',
  singapore: 'SG BN TH PH MM KH',
  north_america: 'US CA MX',
  moonsighting: 'GB IE',
};

const HANAFI_COUNTRIES =
  'TR PK IN BD AF IQ SY DE AT US CA GB RU UZ KZ KG TJ TM AZ CN NP BA XK AL MK NL BE FR SE NO DK FI BG';

const methods = new Map(
  Object.entries(COUNTRIES_BY_METHOD).flatMap(([method, countries]) =>
    countries.split(' ').map((country) => [country, method] as const),
  ),
);
const hanafi = new Set(HANAFI_COUNTRIES.split(' '));

/** The calculation method for a country's ISO code. A country's name finds nothing and counts as "elsewhere". */
export function getRecommendedMethod(country?: string | null): string {
  if (!country) return DEFAULT_METHOD;
  return methods.get(country.toUpperCase()) ?? 'mwl';
}

export function getRecommendedMadhab(country?: string | null): Madhab {
  return !country || hanafi.has(country.toUpperCase()) ? 'hanafi' : 'shafi';
}
