import { openLink } from '@/platform/links';
import { type MosqueApiRecord, prepareMosqueForUI } from '@/services/mosqueApi';
import { openDirections } from './directions';

it('the way to a mosque opens in a map app whatever its name holds, or else on the web', async () => {
  const addressFor = async (record: Partial<MosqueApiRecord>) => {
    await openDirections(prepareMosqueForUI({ id: 'a', name: '', lat: 41.5, lng: -29, ...record }));
    return jest.mocked(openLink).mock.lastCall![0];
  };
  const label = async (name: string) => /^geo:41\.5,-29\?q=41\.5,-29\(([\w%.~'-]+)\)$/.exec(await addressFor({ name }))?.[1];
  expect(decodeURIComponent((await label('Mecidiye Camii (Ortaköy)'))!)).toBe('Mecidiye Camii Ortaköy');
  expect(decodeURIComponent((await label('"Nur" & مسجد #1?'))!)).toBe('"Nur" & مسجد #1?');

  jest.mocked(openLink).mockRejectedValueOnce(new Error('no map app'));
  expect(await addressFor({})).toMatch(/^https:.*destination=41\.5,-29$/);
});
