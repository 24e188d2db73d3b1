import { createFileCache } from '@/platform/fileCache';

/** All photos for shared texts, the built-in and the downloaded ones, each in the file that `fileOf` names. */
export const sharePhotoFiles = createFileCache('share-photos');
export const fileOf = (id: string) => `${id}.webp`;

const PHOTOS: Record<string, number> = {
  'mosque-01': require('@/../assets/share-photos/mosque-01.webp'),
  'mosque-02': require('@/../assets/share-photos/mosque-02.webp'),
  'mosque-05': require('@/../assets/share-photos/mosque-05.webp'),
  'mosque-07': require('@/../assets/share-photos/mosque-07.webp'),
  'mosque-08': require('@/../assets/share-photos/mosque-08.webp'),
  'mosque-09': require('@/../assets/share-photos/mosque-09.webp'),
  'mosque-14': require('@/../assets/share-photos/mosque-14.webp'),
  'mosque-18': require('@/../assets/share-photos/mosque-18.webp'),
  'mosque-27': require('@/../assets/share-photos/mosque-27.webp'),
  'mosque-31': require('@/../assets/share-photos/mosque-31.webp'),
  'aurora-31': require('@/../assets/share-photos/aurora-31.webp'),
  'darkgreen-10': require('@/../assets/share-photos/darkgreen-10.webp'),
  'eclipse-01': require('@/../assets/share-photos/eclipse-01.webp'),
  'flowers-12': require('@/../assets/share-photos/flowers-12.webp'),
  'green-02': require('@/../assets/share-photos/green-02.webp'),
  'lavender-40': require('@/../assets/share-photos/lavender-40.webp'),
  'leafy-45': require('@/../assets/share-photos/leafy-45.webp'),
  'rivers-09': require('@/../assets/share-photos/rivers-09.webp'),
  'trees-44': require('@/../assets/share-photos/trees-44.webp'),
  'water-23': require('@/../assets/share-photos/water-23.webp'),
};

export const BUNDLED_PHOTO_IDS: readonly string[] = Object.keys(PHOTOS);

/** Resolves to the ids of the built-in photos that are there afterwards. */
export async function copyBundledPhotosToCache(): Promise<string[]> {
  const copies = await Promise.allSettled(
    BUNDLED_PHOTO_IDS.map(async (id) => (await sharePhotoFiles.open(fileOf(id))) ?? sharePhotoFiles.keep(fileOf(id), PHOTOS[id]!)),
  );
  return BUNDLED_PHOTO_IDS.filter((_, index) => {
    const copy = copies[index]!;
    return copy.status === 'fulfilled' && copy.value !== null;
  });
}
