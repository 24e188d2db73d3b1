/** Will prepare the photos for shared pictures. */
export async function initSharePhotos(): Promise<void> {}
