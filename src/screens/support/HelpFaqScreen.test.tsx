import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AppProviders } from '@/contexts/AppProviders';
import { i18n } from '@/i18n';
import { HelpFaqScreen } from './HelpFaqScreen';

jest.mock('@react-navigation/native', () => ({ useIsFocused: () => true, useNavigation: () => ({}) }));

it.each([
  ['tr', 'ezan çalmıyor', 'notificationMissing'],
  ['tr', 'Namaz vakti yanlış', 'prayerTimesDifferent'],
  ['en', 'no adhan sound', 'notificationSilent'],
  ['en', 'I lost my data', 'syncData'],
  ['ar', 'لا يوجد اذان', 'notificationMissing'],
  ['id', 'adzan tidak bunyi', 'notificationMissing'],
] as const)('in "%s", who complains "%s" finds the answer on %s, and not all the others', async (language, complaint, topic) => {
  jest.spyOn(globalThis, 'fetch').mockRejectedValue(new TypeError('Network request failed'));
  await render(
    <AppProviders>
      <HelpFaqScreen />
    </AppProviders>,
  );
  await act(() => i18n.changeLanguage(language));
  await fireEvent.changeText(screen.getByLabelText(i18n.t('help.searchPlaceholder')), complaint);
  expect(screen.getByRole('button', { name: i18n.t(`help.faq.${topic}.q`) })).toBeOnTheScreen();
  expect(screen.queryByRole('button', { name: i18n.t('help.faq.qiblaAccuracy.q') })).toBeNull();
});
