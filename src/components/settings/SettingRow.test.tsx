import { fireEvent, render, screen } from '@testing-library/react-native';
import { ThemeProvider } from '@/contexts/ThemeContext';
import { felt } from '@/platform/doubles/haptics';
import { SettingRow } from './SettingRow';

const activate = (row: Parameters<typeof fireEvent>[0]) => fireEvent(row, 'accessibilityAction', { nativeEvent: { actionName: 'activate' } });

beforeEach(() => {
  felt.length = 0;
});

it('is a switch that a screen reader can flip, while a tap on the row does nothing', async () => {
  const onToggle = jest.fn();
  await render(<SettingRow title="Haptics" toggle={{ value: true, onToggle }} />, { wrapper: ThemeProvider });
  const row = screen.getByRole('switch', { name: 'Haptics, On', checked: true });
  await fireEvent.press(row);
  expect(onToggle).not.toHaveBeenCalled();
  await activate(row);
  expect(onToggle).toHaveBeenCalledWith(false);
});

it('says of a switch what stands below its title', async () => {
  const toggle = { value: true, onToggle: jest.fn() };
  await render(<SettingRow title="Do Not Disturb" subtitle="22:00 – 07:00" toggle={toggle} />, { wrapper: ThemeProvider });
  expect(screen.getByRole('switch', { name: 'Do Not Disturb, On, 22:00 – 07:00' })).toBeOnTheScreen();
});

it('takes a tap anywhere where it should', async () => {
  const onToggle = jest.fn();
  const row = <SettingRow title="Tajweed" toggle={{ value: true, onToggle, byRow: true }} />;
  await render(row, { wrapper: ThemeProvider });
  await fireEvent.press(screen.getByText('Tajweed'));
  await activate(screen.getByRole('switch', { name: 'Tajweed, On' }));
  expect(onToggle.mock.calls).toEqual([[false], [false]]);
});

it('reads the address that it leads to', async () => {
  await render(<SettingRow title="Website" drillDown={{ address: 'example.org', onPress: jest.fn() }} />, { wrapper: ThemeProvider });
  expect(screen.getByRole('button', { name: 'Website, example.org' })).toBeOnTheScreen();
  expect(screen.getByText('example.org')).toBeOnTheScreen();
});

it('leads on with a light touch, and names the current choice', async () => {
  const onPress = jest.fn();
  await render(<SettingRow title="Language" drillDown={{ value: 'Türkçe', onPress }} />, { wrapper: ThemeProvider });
  await fireEvent.press(screen.getByRole('button', { name: 'Language, Türkçe' }));
  expect(onPress).toHaveBeenCalledTimes(1);
  expect(felt).toEqual(['light']);
});

it('is a button with a switch of its own when it does both', async () => {
  const onToggle = jest.fn();
  const onPress = jest.fn();
  await render(<SettingRow title="Reminder" toggle={{ value: false, onToggle }} drillDown={{ onPress }} />, { wrapper: ThemeProvider });
  await fireEvent(screen.getByLabelText('Reminder, Off'), 'valueChange', true);
  expect(onToggle).toHaveBeenCalledWith(true);
  expect(onPress).not.toHaveBeenCalled();
  await fireEvent.press(screen.getByRole('button', { name: 'Reminder' }));
  expect(onPress).toHaveBeenCalledTimes(1);
});

it('rests while it is disabled', async () => {
  const onPress = jest.fn();
  await render(<SettingRow disabled title="Language" drillDown={{ value: 'Türkçe', onPress }} />, { wrapper: ThemeProvider });
  await fireEvent.press(screen.getByText('Türkçe'));
  expect(onPress).not.toHaveBeenCalled();
  expect(screen.queryByRole('button')).toBeNull();
});
