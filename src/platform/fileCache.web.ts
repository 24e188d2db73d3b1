import { Asset } from 'expo-asset';
import { together } from '@/utils/together';
import type { FileCache } from './fileCache';
import { isPicture } from './isPicture';

/** The address of each file, made only once: the browser keeps in memory whatever has one. */
const addresses = new Map<string, string>();

/** Undefined where the browser keeps nothing, as on an address without encryption: files then last until the page closes. */
const openStore = async () => globalThis.caches?.open('files').catch(() => undefined);

const remember = (path: string, content: Blob) => {
  const known = addresses.get(path);
  if (known) return known;
  const address = URL.createObjectURL(content);
  addresses.set(path, address);
  return address;
};

const forget = (path: string) => {
  URL.revokeObjectURL(addresses.get(path) ?? '');
  addresses.delete(path);
};

/** Many servers let another site's page show a picture, but not read it. */
function canBeShown(address: string): Promise<boolean> {
  const picture = new Image();
  picture.src = address;
  return picture.decode().then(() => true, () => false);
}

export function createFileCache(folder: string): FileCache {
  const root = `/files/${folder}/`;
  const pathOf = (name: string) => root + name;

  const entries = async () => {
    const store = await openStore();
    const paths = (await store?.keys())?.map(({ url }) => decodeURI(new URL(url).pathname)) ?? [];
    return { store, paths: paths.filter((path) => path.startsWith(root)) };
  };

  const open = async (name: string) => {
    const path = pathOf(name);
    const known = addresses.get(path);
    if (known) return known;
    const kept = await (await openStore())?.match(path).catch(() => undefined);
    return kept ? remember(path, await kept.blob()) : null;
  };

  const download = together(async ({ name, from }: { name: string; from: string }) => {
    const path = pathOf(name);
    const reply = await fetch(from).catch(async (error) => {
      if (await canBeShown(from)) return null;
      throw error;
    });
    if (!reply) {
      addresses.set(path, from);
      return from;
    }
    if (!reply.ok) throw new Error(`${from} answered ${reply.status}`);
    const content = await reply.blob();
    if (!isPicture(new Uint8Array(await content.slice(0, 4).arrayBuffer()))) return null;
    // A full disk doesn't keep the picture from being shown.
    await (await openStore())?.put(path, new Response(content)).catch(() => undefined);
    forget(path);
    return remember(path, content);
  });

  return {
    find: (name) => addresses.get(pathOf(name)) ?? null,
    open,
    download: (name, from) => download({ name, from }),
    keep: (name, builtIn) => download({ name, from: Asset.fromModule(builtIn).uri }),
    async remove(name) {
      forget(pathOf(name));
      await (await openStore())?.delete(pathOf(name));
    },
    async size() {
      const { store, paths } = await entries();
      const files = paths.filter((path) => !path.slice(root.length).includes('/'));
      const sizes = await Promise.all(files.map(async (path) => (await (await store?.match(path))?.blob())?.size ?? 0));
      return sizes.reduce((sum, size) => sum + size, 0);
    },
    async clear() {
      const { store, paths } = await entries();
      for (const path of [...addresses.keys()].filter((known) => known.startsWith(root))) forget(path);
      await Promise.all(paths.map((path) => store?.delete(path)));
    },
  };
}
