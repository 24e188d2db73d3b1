import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { Pressable, Text } from 'react-native';
import { ThemeProvider } from '@/contexts/ThemeContext';
import { setScreenReader } from '@/platform/doubles/accessibilitySettings';
import { stallSheets } from '@/platform/doubles/bottomSheet';
import { BottomPanel, BottomSheet, type SheetHandle, SheetScrollView } from './BottomSheet';
import { SelectionSheet } from './SelectionSheet';

/** The system's back action, which the phone gives to the layer around the sheet. */
const back = () => fireEvent(screen.root!, 'requestClose');
const tapBesideAtOnce = () => fireEvent.press(screen.getByTestId('backdrop', { includeHiddenElements: true }));
const tapBeside = () => {
  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 1000);
  return tapBesideAtOnce();
};
afterEach(() => jest.restoreAllMocks());

describe('SelectionSheet', () => {
  const onSelect = jest.fn();
  const onClose = jest.fn();
  const onPreview = jest.fn();
  const preview = (
    <Pressable role="button" aria-label="Play" onPress={onPreview}>
      <Text>▶</Text>
    </Pressable>
  );
  const options = ['one', 'two'].map((id) => ({ id, title: id, description: `${id}!`, icon: null, rightAction: preview }));
  const sheet = (visible: boolean, selectedId = 'one') => (
    <SelectionSheet visible={visible} title="Sound" options={options} selectedId={selectedId} onSelect={onSelect} onClose={onClose} />
  );
  beforeEach(() => jest.clearAllMocks());

  it('reports a choice and leaves closing to its caller', async () => {
    await render(sheet(true), { wrapper: ThemeProvider });
    expect(screen.getByRole('radio', { checked: true })).toHaveAccessibleName('one, one!');
    await fireEvent.press(screen.getByRole('radio', { name: 'two, two!' }));
    expect(onSelect).toHaveBeenCalledWith('two');
    expect(onClose).not.toHaveBeenCalled();
  });

  it('takes no choice from the second tap of the double tap that opened it', async () => {
    const now = jest.spyOn(Date, 'now').mockReturnValue(Date.now());
    await render(sheet(true), { wrapper: ThemeProvider });
    // On the phone what lies around a row is asked first whether it keeps the touch to itself.
    const isKept = () => {
      for (let view = screen.getByRole('radio', { name: 'two, two!' }).parent; view; view = view.parent) {
        if (view.props.onStartShouldSetResponderCapture?.()) return true;
      }
      return false;
    };
    expect(isKept()).toBe(true);
    now.mockReturnValue(Date.now() + 1000);
    expect(isKept()).toBe(false);
  });

  it('leaves a tap on a control inside a row to that control', async () => {
    await render(sheet(true), { wrapper: ThemeProvider });
    await fireEvent.press(screen.getAllByRole('button', { name: 'Play' })[1]!);
    expect(onPreview).toHaveBeenCalledTimes(1);
    expect(onSelect).not.toHaveBeenCalled();
  });

  it('marks nothing when the chosen one is gone, and draws nothing while hidden', async () => {
    const { rerender } = await render(sheet(true, 'gone'), { wrapper: ThemeProvider });
    expect(screen.queryByRole('radio', { checked: true })).toBeNull();
    await rerender(sheet(false));
    expect(screen.queryByText('Sound')).toBeNull();
  });
});

describe('BottomSheet', () => {
  const onClose = jest.fn();
  const sheet = (visible: boolean, closesOnBackdrop = true) => (
    <BottomSheet visible={visible} title="Mosque" onClose={onClose} closesOnBackdrop={closesOnBackdrop}>
      <SheetScrollView>
        <Text>Süleymaniye</Text>
      </SheetScrollView>
    </BottomSheet>
  );
  beforeEach(() => jest.clearAllMocks());

  it.each([
    ['its button', () => fireEvent.press(screen.getByRole('button', { name: 'Close' }))],
    ['a tap beside it', tapBeside],
    ['the back action', back],
  ])('asks once to be hidden after %s, then goes', async (_, leave) => {
    const { rerender } = await render(sheet(true), { wrapper: ThemeProvider });
    await leave();
    await rerender(sheet(false));
    expect(screen.queryByText('Süleymaniye')).toBeNull();
    expect(onClose).toHaveBeenCalledTimes(1);
  });

  it('comes though the phone was too busy to move it at first', async () => {
    stallSheets(true);
    await render(sheet(true), { wrapper: ThemeProvider });
    expect(screen.queryByText('Süleymaniye')).toBeNull();
    expect(await screen.findByText('Süleymaniye')).toBeVisible();
    stallSheets(false);
  });

  it('stays for the second tap of the double tap that opened it', async () => {
    // On a busy machine drawing the sheet alone can outlast a double tap.
    jest.spyOn(Date, 'now').mockReturnValue(Date.now());
    await render(sheet(true), { wrapper: ThemeProvider });
    await tapBesideAtOnce();
    expect(onClose).not.toHaveBeenCalled();
  });

  it('can ignore taps beside it', async () => {
    await render(sheet(true, false), { wrapper: ThemeProvider });
    await tapBeside();
    expect(onClose).not.toHaveBeenCalled();
  });
});

test('for a screen reader a sheet stands all the way up, where alone its content scrolls', async () => {
  const panel = createRef<SheetHandle>();
  const onIndexChange = jest.fn();
  await render(
    <BottomPanel ref={panel} snapPoints={['15%', '38%', '92%']} onIndexChange={onIndexChange}>
      <Text>Süleymaniye</Text>
    </BottomPanel>,
    { wrapper: ThemeProvider },
  );
  await act(() => setScreenReader(true));
  await act(() => panel.current!.snapTo(1));
  expect(onIndexChange.mock.lastCall?.[0]).toBe(2);
});
