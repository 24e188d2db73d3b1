import { Linking } from 'react-native';

/** Opens a web page, a mail, a map or a profile outside the app. Rejects when nothing can open it. */
export async function openLink(address: string): Promise<void> {
  await Linking.openURL(address);
}

/** Whether an installed app can open it. Android tells only for the schemes named in app.json, under `manifestQueries`. */
export function canOpenLink(address: string): Promise<boolean> {
  return Linking.canOpenURL(address);
}
