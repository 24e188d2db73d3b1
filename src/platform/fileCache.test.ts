import { File } from 'expo-file-system';
import type * as FileCacheModule from './fileCache';

/** The phone's disk: each path with its content. */
const mockDisk = new Map<string, string>();

jest.mock('expo-file-system', () => {
  const join = (parts: (string | { uri: string })[]) => parts.map((part) => (typeof part === 'string' ? part : part.uri)).join('/');
  class File {
    uri: string;
    constructor(...parts: (string | { uri: string })[]) {
      this.uri = join(parts);
    }
    get exists() {
      return mockDisk.has(this.uri);
    }
    get size() {
      return mockDisk.get(this.uri)?.length ?? 0;
    }
    delete() {
      mockDisk.delete(this.uri);
    }
    async move(target: File) {
      mockDisk.set(target.uri, mockDisk.get(this.uri)!);
      mockDisk.delete(this.uri);
    }
    open() {
      const text = mockDisk.get(this.uri) ?? '';
      return { readBytes: async (length: number) => Uint8Array.from(text.slice(0, length), (letter) => letter.charCodeAt(0)), close() {} };
    }
    static downloadFileAsync = jest.fn();
  }
  class Directory {
    uri: string;
    constructor(...parts: (string | { uri: string })[]) {
      this.uri = join(parts);
    }
    create() {}
  }
  return { File, Directory, FileMode: {}, Paths: { cache: 'cache' } };
});

const { createFileCache } = jest.requireActual<typeof FileCacheModule>('./fileCache');
const photos = createFileCache('photos');
const answer = (content: string, error?: Error) =>
  jest.mocked(File.downloadFileAsync).mockImplementationOnce(async (_address, target) => {
    mockDisk.set(target.uri, content);
    if (error) throw error;
    return target as File;
  });

beforeEach(() => mockDisk.clear());

it('takes a download for a file only once it is whole', async () => {
  answer('RIFF, and then the line broke', new Error('offline'));
  await expect(photos.download('one.webp', 'http://photos/1')).rejects.toThrow('offline');
  expect(photos.find('one.webp')).toBeNull();

  answer('RIFF with all that follows');
  expect(await photos.download('one.webp', 'http://photos/1')).toBe('cache/photos/one.webp');
  expect(photos.find('one.webp')).toBe('cache/photos/one.webp');
});

it.each(['', '<html>Please sign in to the network</html>'])('keeps no "%s" in place of a picture', async (content) => {
  answer(content);
  expect(await photos.download('two.webp', 'http://photos/2')).toBeNull();
  expect(mockDisk.size).toBe(0);
});

it('fetches a file once for all who ask at the same time', async () => {
  answer('RIFF');
  const asked = [photos.download('three.webp', 'http://photos/3'), photos.download('three.webp', 'http://photos/3')];
  expect(new Set(await Promise.all(asked))).toEqual(new Set(['cache/photos/three.webp']));
});
