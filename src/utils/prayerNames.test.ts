import { i18n } from '@/i18n';
import contract from '@/i18n/contract.json';
import { getFallbackPrayerTimes, getMonthName, getPrayerKeyFromName, getShortMonthName, PRAYER_KEYS } from './prayerNames';

it('are the times that the backend has, and each is read out with the day', () => {
  const { PRAYERS } = jest.requireActual<{ PRAYERS: string[] }>('../../backend/src/prayer/prayerTimes.ts');
  expect(PRAYERS).toEqual(PRAYER_KEYS);
  expect(contract['todayCard.a11y']).toEqual(expect.arrayContaining([...PRAYER_KEYS]));
});

it('reads names in the language of the moment', async () => {
  await i18n.changeLanguage('en');
  expect(['Fajr', 'Isha', 'ikindi', 'Yatsı', ''].map(getPrayerKeyFromName)).toEqual(['imsak', 'yatsi', 'ikindi', 'ogle', 'ogle']);
  expect([getShortMonthName(0), getMonthName(11), getMonthName(12), getMonthName(-1), getMonthName(1.5)]).toEqual([
    'JAN', 'December', 'January', 'January', 'January',
  ]);
  await i18n.changeLanguage('tr');
  expect(getPrayerKeyFromName('Yatsı')).toBe('yatsi');
  expect(getFallbackPrayerTimes()[5]).toEqual({ name: 'Yatsı', time: '19:35' });
});
