import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { test as base, type BrowserContextOptions, expect, type Page } from '@playwright/test';

interface Place {
  latitude: number;
  longitude: number;
  city: string;
  country: string;
  timezone: string;
}

export const ISTANBUL: Place = {
  latitude: 41.0082,
  longitude: 28.9784,
  city: 'İstanbul',
  country: 'Türkiye',
  timezone: 'Europe/Istanbul',
};

type BackendRule = { path: string; method?: string; status?: number; body?: unknown; delay?: number; times?: number };

interface Backend {
  /** Fails or slows down the paths that begin so; replaces the earlier rules. */
  obey(rules: BackendRule[]): Promise<void>;
  /** Moves the backend's clock, which then runs on. The page has a clock of its own. */
  setNow(now: string): Promise<void>;
}

/** Each test has a clock and rules of its own in the one backend that all share. */
export const test = base.extend<{ backend: Backend }>({
  // eslint-disable-next-line no-empty-pattern -- Playwright reads the fixtures that are wanted from the pattern
  extraHTTPHeaders: async ({}, run, testInfo) => {
    await run({ 'X-Test-Scope': `${testInfo.testId}-${testInfo.retry}` });
  },
  backend: async ({ context }, run) => {
    const put = async (path: string, data: unknown) => {
      const reply = await context.request.put(path, { data });
      if (!reply.ok()) throw new Error(`${path} answered ${reply.status()}`);
    };
    await run({ obey: (rules) => put('/__test/rules', rules), setNow: (now) => put('/__test/now', { now }) });
  },
});

export { expect };

/** For `toBeInViewport`: how the browser measures it, what is in sight may reach out by a fraction of a pixel. */
export const WHOLLY = { ratio: 0.99 };

const NOTIFICATIONS = '@kestrun_notification_settings_v2';
/** Turns the notifications of a `knownUser` on. They are off because a prayer that begins during a test lays a banner over the page. */
export const ANNOUNCED = { [NOTIFICATIONS]: '{}' };

/** What the browser holds of a user who has been through the first run and all that the home screen asks. */
export function knownUser(
  place = ISTANBUL,
  more: Record<string, string> = {},
  origin = `http://127.0.0.1:${process.env.E2E_PORT ?? 8788}`,
): BrowserContextOptions['storageState'] {
  const records = {
    '@onboarding_done': 'true',
    '@calc_method_intro_shown_v1': 'true',
    [NOTIFICATIONS]: '{"globalEnabled":false}',
    '@location_settings_v1': JSON.stringify({ location: place, source: 'manual' }),
    ...more,
  };
  return { cookies: [], origins: [{ origin, localStorage: Object.entries(records).map(([name, value]) => ({ name, value })) }] };
}

/** A browser whose question about the location stays open until the returned function allows it. */
export async function holdLocationQuestion(page: Page): Promise<() => Promise<void>> {
  await page.addInitScript(() => {
    const { permissions, geolocation } = navigator;
    const [query, locate] = [permissions.query.bind(permissions), geolocation.getCurrentPosition.bind(geolocation)];
    let waiting: (() => void)[] | null = [];
    permissions.query = async (asked) => (waiting && asked.name === 'geolocation' ? ({ state: 'prompt' } as PermissionStatus) : query(asked));
    geolocation.getCurrentPosition = (...call) => void (waiting ? waiting.push(() => locate(...call)) : locate(...call));
    addEventListener('location-allowed', () => {
      const calls = waiting ?? [];
      waiting = null;
      for (const call of calls) call();
    });
  });
  return () => page.evaluate(() => void dispatchEvent(new Event('location-allowed')));
}

/**
 * Pulls the list down by the wheel, as a finger does at its top, until this text tells how the refresh ended:
 * while the list still scrolls there is nothing to pull, and a toast is soon gone.
 */
export async function pullDown(page: Page, outcome: string): Promise<void> {
  await page.mouse.move(200, 500);
  await expect(async () => {
    await page.mouse.wheel(0, -3000);
    await expect(page.getByText(outcome)).toBeVisible({ timeout: 1000 });
  }).toPass();
}

const KIT = 'dist-kit';

const besideBackend = ({ pathname }: URL) => !/^\/(api|quran|mushaf_v2|__test)\//.test(pathname);

/**
 * Answers these addresses with the kit's own build, which needs no server. By default it stands at the backend's, from
 * which its data, sounds and pages come.
 */
export async function serveKit(page: Page, addresses: string | typeof besideBackend = besideBackend): Promise<void> {
  await page.route(addresses, (route) => {
    const file = join(KIT, new URL(route.request().url()).pathname);
    return route.fulfill({ path: existsSync(file) && file.includes('.') ? file : join(KIT, 'index.html') });
  });
}

/** Collects what goes wrong in the page without anybody seeing it. */
export function watchErrors(page: Page): Error[] {
  const errors: Error[] = [];
  page.on('pageerror', (error) => errors.push(error));
  return errors;
}

/** Gives the kit's maps a style whose makers want "© Mapmakers" to be read; the app's own build has none. */
export async function serveMapStyle(page: Page): Promise<void> {
  const streets = { type: 'geojson', data: { type: 'FeatureCollection', features: [] }, attribution: '© Mapmakers' };
  const style = { version: 8, sources: { streets }, layers: [{ id: 'streets', type: 'line', source: 'streets' }] };
  await page.route('**/map-style.json', (route) => route.fulfill({ json: style }));
}
