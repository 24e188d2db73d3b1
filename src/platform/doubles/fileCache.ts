import type { FileCache } from '../fileCache';

/** All files by folder and name, as in "photos/one.webp", with the address that each came from. */
export const files = new Map<string, string>();

/** What comes of a download: by default the file. Null stands for an empty one, a rejection for no network. */
export const answerDownload = jest.fn(async (address: string): Promise<string | null> => address);

export const createFileCache = (folder: string): FileCache => {
  const pathOf = (name: string) => `${folder}/${name}`;
  const find = (name: string) => (files.has(pathOf(name)) ? `file:///${pathOf(name)}` : null);
  const inside = () => [...files.keys()].filter((path) => path.startsWith(`${folder}/`));
  return {
    find,
    open: async (name) => find(name),
    async download(name, from) {
      const content = await answerDownload(from);
      if (content !== null) files.set(pathOf(name), content);
      return find(name);
    },
    async keep(name) {
      files.set(pathOf(name), 'built-in');
      return find(name);
    },
    remove: async (name) => void files.delete(pathOf(name)),
    size: async () => inside().length * 1000,
    clear: async () => inside().forEach((path) => files.delete(path)),
  };
};
