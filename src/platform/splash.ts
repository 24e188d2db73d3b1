import * as SplashScreen from 'expo-splash-screen';

/** Keeps the system's splash screen up until the app has something to show. */
export function holdSplash(fadeMs: number): void {
  SplashScreen.preventAutoHideAsync().catch(() => undefined);
  SplashScreen.setOptions({ fade: true, duration: fadeMs });
}

export function hideSplash(): void {
  SplashScreen.hide();
}
