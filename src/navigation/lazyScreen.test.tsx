import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { ThemeProvider } from '@/contexts/ThemeContext';
import { lazyScreen, ScreenFrame } from './lazyScreen';

beforeEach(() => jest.spyOn(console, 'error').mockImplementation(() => {}));

const onBack = jest.fn();
const press = (name: string) => act(async () => fireEvent.press(screen.getByRole('button', { name })));

test('a screen that could not be loaded leaves the way back, and is loaded anew on another try', async () => {
  const load = jest.fn().mockRejectedValueOnce(new Error('offline')).mockResolvedValue({ Late: () => <Text>Content</Text> });
  const Screen = lazyScreen<'Late'>(load, 'Late');
  await render(
    <ScreenFrame onBack={onBack}>
      <Screen />
    </ScreenFrame>,
    { wrapper: ThemeProvider },
  );
  await press('Back');
  expect(onBack).toHaveBeenCalledTimes(1);
  await press('Try Again');
  expect(await screen.findByText('Content')).toBeOnTheScreen();
});
