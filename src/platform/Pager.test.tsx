import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import type { TestInstance } from 'test-renderer';
import { setScreenReader } from './doubles/accessibilitySettings';
import { Pager } from './Pager';

const WIDTH = 300;

test('a page that the screen reader turns by itself is told, one on its way to where the app moves it is not', async () => {
  const onRest = jest.fn();
  const pagerAt = (page: number) => (
    <Pager width={WIDTH} page={page} onRest={onRest}>
      {['first', 'second', 'third', 'fourth'].map((text) => (
        <Text key={text}>{text}</Text>
      ))}
    </Pager>
  );
  const scrollOver = async (...places: number[]) => {
    const pages = screen.root!.children[0] as TestInstance;
    for (const place of places) await fireEvent.scroll(pages, { nativeEvent: { contentOffset: { x: place * WIDTH, y: 0 } } });
  };
  const { rerender } = await render(pagerAt(0));
  await act(() => setScreenReader(true));
  await scrollOver(0.1, 0.9, 1);
  expect(onRest.mock.calls).toEqual([[1]]);

  await rerender(pagerAt(1));
  await rerender(pagerAt(3));
  await scrollOver(1.01, 2, 2.9, 3);
  expect(onRest).toHaveBeenCalledTimes(1);
  await scrollOver(2.8, 2);
  expect(onRest).toHaveBeenLastCalledWith(2);
});
