import { searchText } from './searchText';

test.each([
  ['İskele Camii', 'iskele'],
  ['Iğdır', 'IGDIR'],
  ['imsak', 'İmsak'],
  ['Prière du Fajr', 'priere'],
  ['الرَّحْمٰنُ', 'الرحمن'],
  ['ٱلْمُؤْمِن', 'المومن'],
  ['کریم', 'كريم'],
  ['الصلاة', 'الصلاه'],
  ["Kur'an", 'kuran'],
])('"%s" is found by "%s"', (text, query) => {
  expect(searchText(text)).toContain(searchText(query));
});

test.each([
  ['Cami', 'cami '],
  ['কি', 'কা'],
])('"%s" is not found by "%s"', (text, query) => {
  expect(searchText(text)).not.toContain(searchText(query));
});
