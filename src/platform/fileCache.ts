import { Asset } from 'expo-asset';
import { Directory, File, FileMode, Paths } from 'expo-file-system';
import { Image } from 'react-native';
import { together } from '@/utils/together';
import { isPicture } from './isPicture';

/** Pictures that stay on the device after a download, each by its name. The system may empty the cache at any time. */
export interface FileCache {
  /** The address by which an image view shows the file, at once; null when it isn't there. A browser knows only files that were opened. */
  find(name: string): string | null;
  /** The file's address, or null when it isn't there; unlike `find`, a browser also looks for files that weren't opened yet. */
  open(name: string): Promise<string | null>;
  /**
   * Downloads a file and gives its address. It gets its name only once it is complete, and whoever asks for it meanwhile
   * shares the download. Null when what came was empty or no picture; rejects when nothing came.
   */
  download(name: string, from: string): Promise<string | null>;
  /** Puts a picture that is built into the app, as `require` gives it, among the files. */
  keep(name: string, builtIn: number): Promise<string | null>;
  /** Does nothing where there is no such file. */
  remove(name: string): Promise<void>;
  /** In bytes, without the folders inside. */
  size(): Promise<number>;
  /** Removes all files, those in folders inside, too. */
  clear(): Promise<void>;
}

/** A folder of the cache; it may lie in another, as in "pages/3X". */
export function createFileCache(folder: string): FileCache {
  const directory = new Directory(Paths.cache, folder);
  const find = (name: string) => {
    const file = new File(directory, name);
    return file.exists && file.size > 0 ? file.uri : null;
  };

  /** Gives a file that is complete its name, if it is a picture; else deletes it. */
  const admit = async (file: File, name: string) => {
    if (!isPicture(await firstBytes(file))) {
      file.delete();
      return null;
    }
    await file.move(new File(directory, name), { overwrite: true });
    return find(name);
  };

  const prepare = () => directory.create({ intermediates: true, idempotent: true });

  const fetchFile = together(async ({ name, from }: { name: string; from: string }) => {
    prepare();
    const unfinished = new File(directory, `${name}.part`);
    await File.downloadFileAsync(from, unfinished, { idempotent: true });
    return admit(unfinished, name);
  });

  return {
    find,
    open: async (name) => find(name),
    download: (name, from) => fetchFile({ name, from }),
    async keep(name, builtIn) {
      prepare();
      const { uri } = Image.resolveAssetSource(builtIn)!;
      // `Asset.fromModule` would give the name of a resource here, which image views understand but no file has.
      const { localUri } = await new Asset({ name, type: 'part', uri }).downloadAsync();
      return localUri ? admit(new File(localUri), name) : null;
    },
    async remove(name) {
      const file = new File(directory, name);
      if (file.exists) file.delete();
    },
    async size() {
      if (!directory.exists) return 0;
      return directory.list().reduce((sum, entry) => sum + (entry instanceof File ? entry.size : 0), 0);
    },
    async clear() {
      if (directory.exists) directory.delete();
    },
  };
}

async function firstBytes(file: File): Promise<Uint8Array> {
  const handle = file.open(FileMode.ReadOnly);
  try {
    return await handle.readBytes(4);
  } finally {
    handle.close();
  }
}
