import { getRecommendedMadhab, getRecommendedMethod } from './methodRecommendation';

it.each([
  ['TR', 'diyanet', 'hanafi'],
  ['tr', 'diyanet', 'hanafi'],
  ['', 'diyanet', 'hanafi'],
  [null, 'diyanet', 'hanafi'],
  ['IQ', 'umm_al_qura', 'hanafi'],
  ['GB', 'moonsighting', 'hanafi'],
  ['CI', 'egyptian', 'shafi'],
  ['CH', 'mwl', 'shafi'],
  ['QQ', 'mwl', 'shafi'],
  ['Türkiye', 'mwl', 'shafi'],
])('for the country %j recommends %s and %s', (country, method, madhab) => {
  expect([getRecommendedMethod(country), getRecommendedMadhab(country)]).toEqual([method, madhab]);
});
