import { act, render, screen } from '@testing-library/react-native';
import { StyleSheet, Text } from 'react-native';
import { createScrollLink, LinkedView, StuckView } from './scrollLink';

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

it.each([
  ['goes along with the list', 300, 0],
  ['stays where it is to stay', 900, 500],
])('a part of the head %s', async (_, offset, translateY) => {
  const link = createScrollLink();
  link.offset.setValue(offset);
  await render(
    <StuckView link={link} from={500} top={100}>
      <Text>Sure</Text>
    </StuckView>,
  );
  expect(StyleSheet.flatten(screen.getByText('Sure').parent?.props.style).transform).toEqual([{ translateY }]);
});
