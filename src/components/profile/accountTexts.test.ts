import { i18n } from '@/i18n';
import { deviceAge, sessionAge, syncAge } from './ages';
import { translateError } from './authErrors';
import { getInitials } from './avatar';
import { codeOf } from './FormField';

it.each([
  ['Ayşe Yılmaz', 'AY'],
  ['ibrahim', 'I'],
  ['  Ali  Veli Can', 'AV'],
  ['محمد علي', 'مع'],
  ['😀 x', '😀X'],
  ['   ', '?'],
  [undefined, '?'],
])('the initials of %j are %j', (name, initials) => expect(getInitials(name)).toBe(initials));

it.each([
  ['12 34-56 78', '123456'],
  ['١٢٣٤٥٦', '123456'],
  ['۱۲۳۴۵۶', '123456'],
  ['১২৩৪৫৬', '123456'],
  ['Code: 007', '007'],
])('of %j a code keeps %j', (typed, code) => expect(codeOf(typed)).toBe(code));

it.each<[minutes: number, sync: string, device: string, session: string]>([
  [-5, 'Just now', 'Just now', 'Just now'],
  [59, '59 min ago', 'Just now', 'Just now'],
  [60, '1 hour ago', '1 hour ago', 'Last: 1h'],
  [24 * 60 - 1, '23 hours ago', '23 hours ago', 'Last: 23h'],
  [50 * 60, '2 days ago', '2 days ago', 'Last: 2 days'],
])('%i minutes read well', (minutes, ...texts) => {
  const time = new Date(Date.now() - minutes * 60_000).toISOString();
  expect([syncAge, deviceAge, sessionAge].map((age) => age(time, i18n.t))).toEqual(texts);
});

it.each([
  ['INVALID_CREDENTIALS', false, 'Invalid email or password'],
  ['Too many attempts', true, 'Too many attempts'],
  [undefined, false, 'Operation failed'],
  [undefined, true, 'Check your internet connection'],
])('the error %j, offline: %s, reads "%s"', (error, isOffline, text) => expect(translateError(error, isOffline, i18n.t)).toBe(text));
