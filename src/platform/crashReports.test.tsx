import type { ReactNode } from 'react';
import { render } from '@testing-library/react-native';
import { CardBoundary } from '@/components/common/CardBoundary';
import { ErrorBoundary } from '@/components/common/ErrorBoundary';
import { startCrashReports } from './crashReports';

const mockReported: unknown[] = [];
jest.mock('@sentry/react-native', () => ({ init: jest.fn(), captureException: (error: unknown) => mockReported.push(error) }));

it.each([
  ['screen', (content: ReactNode) => <ErrorBoundary>{content}</ErrorBoundary>],
  ['card', (content: ReactNode) => <CardBoundary>{content}</CardBoundary>],
])('a %s that fails to draw is reported, though the app goes on', async (name, guard) => {
  process.env.EXPO_PUBLIC_CRASH_REPORT_ADDRESS = 'https://key@crashes.example/1';
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  startCrashReports();
  const error = new Error(name);
  const Broken = () => {
    throw error;
  };
  await render(guard(<Broken />));
  expect(mockReported.splice(0)).toEqual([error]);
});
