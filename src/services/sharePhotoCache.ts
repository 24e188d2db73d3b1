/** Will prepare the photos for shared pictures. */
export async function initSharePhotos(): Promise<void> {}

/** The address of a photo for the next shared picture; null while there is none. */
export function getRandomPhotoUri(): string | null {
  return null;
}
