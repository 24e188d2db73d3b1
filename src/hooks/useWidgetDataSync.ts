/** Will keep the home-screen widget's data in step with the app's. */
export const WidgetSyncManager = () => null;
