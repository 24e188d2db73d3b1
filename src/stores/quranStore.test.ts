import { loadAnew } from '@/platform/doubles/restart';
import { storage } from '@/platform/storage';
import { announceDataCleared } from '@/storage/dataCleared';
import { getMealFieldValue, MEAL_CONFIGS, mealsIn, useQuranStore } from './quranStore';

const settled = () => new Promise((resolve) => setTimeout(resolve, 5));
const state = () => useQuranStore.getState();
const stored = async () => JSON.parse((await storage.getItem('quran-store')) ?? 'null')?.state;

/** Another start of the app. */
async function startWith(record: unknown) {
  await storage.setItem('quran-store', JSON.stringify(record));
  const store = loadAnew(() => jest.requireActual<{ useQuranStore: typeof useQuranStore }>('./quranStore').useQuranStore);
  return store;
}

beforeEach(() => announceDataCleared());

it('shows another reading mode for the time being and keeps the user\'s own', async () => {
  state().setReadingMode('mushaf');
  const endFirst = state().overrideReadingMode('verse');
  const endSecond = state().overrideReadingMode('scroll');
  endFirst();
  expect(state().readingMode).toBe('scroll');
  state().setReadingMode('verse');
  await settled();
  expect(await stored()).toMatchObject({ readingMode: 'mushaf' });
  endSecond();
  expect(state().readingMode).toBe('mushaf');
});

it('holds a mode that was opened before the stored settings came', async () => {
  const store = await startWith({ state: { readingMode: 'mushaf', showMeal: false, showOkunus: 'no' }, version: 2 });
  const end = store.getState().overrideReadingMode('verse');
  await settled();
  expect(store.getState()).toMatchObject({ readingMode: 'verse', showMeal: false, showOkunus: true });
  end();
  expect(store.getState().readingMode).toBe('mushaf');
});

it.each([
  ['image', 'diyanet'],
  ['text', 'text'],
])('reads the earlier mushaf view %s as %s', async (mushafViewMode, view) => {
  const store = await startWith({ state: { mushafViewMode }, version: 1 });
  await settled();
  expect(store.getState().mushafViewMode).toBe(view);
});

it('keeps the settings that no screen offers where a record has them, but not an open panel', async () => {
  const earlier = {
    selectedTafsir: 'other',
    playbackSpeed: 1.5,
    audioMode: 'meal',
    selectedMealNarrator: 'tts',
    hasSeenOnboarding: true,
    mushafFitMode: 'width',
  };
  const store = await startWith({ state: { ...earlier, isSettingsPanelOpen: true }, version: 2 });
  await settled();
  expect(store.getState()).toMatchObject({ ...earlier, isSettingsPanelOpen: false });
  store.getState().toggleSettingsPanel();
  store.getState().toggleMeal();
  await settled();
  expect(await stored()).toMatchObject({ ...earlier, showMeal: false });
  expect(await stored()).not.toHaveProperty('isSettingsPanelOpen');
});

it('adds no field to the record that an account would take for a choice', async () => {
  state().toggleMushafFitMode();
  state().toggleMushafFitMode();
  await settled();
  expect(Object.keys(await stored()).sort().join(' ')).toBe(
    'arabicFont arabicFontSize mealFontSize mushafViewMode okunusFontSize readingMode selectedMeal selectedReciter ' +
      'showMeal showOkunus showTajweed showWordHighlight translationMode',
  );
});

it.each([
  [3, 2],
  [0.25, 0.5],
])('keeps a speed of %d within its bounds', (speed, kept) => {
  state().setPlaybackSpeed(speed);
  expect(state().playbackSpeed).toBe(kept);
});

it('keeps font sizes within their bounds', () => {
  state().setArabicFontSize(100);
  state().increaseArabicFont();
  expect(state().arabicFontSize).toBe(48);
  state().setArabicFontSize(25);
  state().increaseArabicFont();
  expect(state().arabicFontSize).toBe(27);
});

it.each([
  ['diyanet_isleri', { meal: 'a', meal_diyanet_isleri: 'b' }, 'b'],
  ['diyanet_isleri', { meal: 'a', meal_diyanet_isleri: '  ' }, 'a'],
  ['unknown', { meal: 'a' }, 'a'],
  ['diyanet_vakfi', {}, ''],
])('takes the translation %s of %j', (key, verse, text) => {
  expect(getMealFieldValue(verse, key)).toBe(text);
});

it.each([
  [{ meal: 'a', cevirmen: 'Rowwad Tercüme Merkezi' }, ['Rowwad Tercüme Merkezi']],
  [{ meal: 'a', meal_diyanet_isleri: 'b', meal_elmalili: ' ' }, ['D. Vakfı', 'D. İşleri']],
  [undefined, ['D. Vakfı']],
])('offers the translations that a verse carries, under their own names (%#)', (verse, names) => {
  expect(mealsIn(verse, MEAL_CONFIGS).map(({ shortLabel }) => shortLabel)).toEqual(names);
});
