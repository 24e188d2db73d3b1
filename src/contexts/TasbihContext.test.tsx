import { act, renderHook } from '@testing-library/react-native';
import { TasbihProvider, useTasbih, useTasbihWidgetData } from './TasbihContext';

jest.mock('@react-navigation/native', () => ({ useIsFocused: () => true }));

it("shows no count of yesterday's on a card that stays open over midnight", async () => {
  jest.useFakeTimers({ now: new Date('2026-03-05T23:59:50') });
  const { result } = await renderHook(() => ({ tasbih: useTasbih(), card: useTasbihWidgetData() }), { wrapper: TasbihProvider });
  await act(() => jest.advanceTimersByTimeAsync(100));
  await act(() => void result.current.tasbih.incrementCount());
  expect(result.current.card.subhanallah.current).toBe(1);
  await act(() => jest.advanceTimersByTimeAsync(15_000));
  expect(result.current.card.subhanallah.current).toBe(0);
});
