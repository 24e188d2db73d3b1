export async function openAppSettings(): Promise<void> {
  throw new Error('A page cannot open the settings of its browser');
}
