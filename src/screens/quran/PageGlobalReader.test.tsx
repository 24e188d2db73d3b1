import { act, render } from '@testing-library/react-native';
import { setScreenReader } from '@/platform/doubles/accessibilitySettings';
import { useQuranStore } from '@/stores/quranStore';
import { PageGlobalReader } from './PageGlobalReader';

jest.mock('@react-navigation/native', () => ({ useRoute: () => ({ params: { pageNumber: 2 } }), useNavigation: () => ({}) }));
jest.mock('@/components/reader/ImmersiveReaderContent', () => ({ ImmersiveReaderContent: () => null }));
jest.mock('@/services/contentApi', () => ({ usePage: () => ({ ayetler: [] }) }));

test('a page opens as it is printed, but for a screen reader as verses that can be read aloud', async () => {
  await render(<PageGlobalReader />);
  expect(useQuranStore.getState().readingMode).toBe('mushaf');
  await act(() => setScreenReader(true));
  expect(useQuranStore.getState().readingMode).toBe('scroll');
});
