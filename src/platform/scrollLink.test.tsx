import { act, render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { createScrollLink, LinkedView } from './scrollLink';

it('draws what follows the list in its first place again after a jump to the top', async () => {
  const link = createScrollLink();
  const bar = () => <LinkedView link={link} over={[0, 400]} translateY={[500, 100]} />;
  await render(bar());
  await act(() => {
    link.attach({ scrollToOffset: () => undefined });
    link.offset.setValue(900);
    link.toTop();
  });
  await screen.rerender(bar());
  expect(StyleSheet.flatten(screen.root?.props.style).transform).toEqual([{ translateY: 500 }]);
});
