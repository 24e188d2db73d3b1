import { returnToApp } from './doubles/lifecycle';
import type * as Sharing from './sharing';

jest.mock('expo-file-system', () => ({}));
// As on Android, once it has closed the app's screen behind the share sheet.
jest.mock('expo-sharing', () => ({ shareAsync: () => new Promise(() => {}) }));

const { shareFile } = jest.requireActual<typeof Sharing>('./sharing');

it('waits for the share sheet no longer than until the app is back in front', async () => {
  const ended = jest.fn();
  const sharing = shareFile('file:///card.jpg', { name: 'card.jpg', mimeType: 'image/jpeg' }).then(ended);
  await new Promise(setImmediate);
  expect(ended).not.toHaveBeenCalled();
  returnToApp();
  await sharing;
});
