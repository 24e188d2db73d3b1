/**
 * The screens by name. To load one from here loads them all, so the routes take each from its own module.
 */
export { AboutScreen } from './about/AboutScreen';
export { CalendarScreen } from './calendar/CalendarScreen';
export { ImsakiyeScreen } from './calendar/ImsakiyeScreen';
export { DuasScreen } from './duas/DuasScreen';
export { EsmaScreen } from './esma/EsmaScreen';
export { HadithsScreen } from './hadiths/HadithsScreen';
export { SimpleHomeScreen } from './home/SimpleHomeScreen';
export { MoreScreen } from './more/MoreScreen';
export { NotificationHistoryScreen } from './notifications/NotificationHistoryScreen';
export { NotificationSettingsScreen } from './notifications/NotificationSettingsScreen';
export { SoundSettingsScreen } from './notifications/SoundSettingsScreen';
export { PrayerTrackingScreen } from './prayerTracking/PrayerTrackingScreen';
export { ProfileScreen } from './profile/ProfileScreen';
export { QiblaScreen } from './qibla/QiblaScreen';
export { BookmarksScreen } from './quran/BookmarksScreen';
export { CategorySurahsScreen } from './quran/CategorySurahsScreen';
export { JuzGlobalReader as JuzDetailScreen } from './quran/JuzGlobalReader';
export { PageGlobalReader as PageDetailScreen } from './quran/PageGlobalReader';
export { QuranScreen } from './quran/QuranScreen';
export { QuranSearchScreen } from './quran/QuranSearchScreen';
export { ReadingProgressScreen } from './quran/ReadingProgressScreen';
export { SearchScreen } from './quran/SearchScreen';
export { StreakDetailScreen } from './quran/StreakDetailScreen';
export { SurahGlobalReader as SurahDetailScreen } from './quran/SurahGlobalReader';
export { SettingsScreen } from './settings/SettingsScreen';
export { TasbihScreen } from './tasbih/TasbihScreen';
