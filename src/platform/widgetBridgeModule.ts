import { requireOptionalNativeModule } from 'expo';

// The widgets of the home screen are drawn by a native module that comes from outside this project.

interface WidgetBridgeModule {
  syncWidgetData(payload: string): boolean;
  reloadAllWidgets(): Promise<void>;
  readWidgetTrackingUpdate(): Promise<string | null>;
  deleteWidgetTrackingUpdate(): Promise<void>;
}

const native = requireOptionalNativeModule<WidgetBridgeModule>('WidgetBridgeModule');

async function ask<T>(call: (module: WidgetBridgeModule) => Promise<T>): Promise<T | null> {
  try {
    return (native && (await call(native))) ?? null;
  } catch {
    return null;
  }
}

/** Answers null or false where the module is missing or fails. */
export const widgetBridgeModule = {
  isAvailable: (): boolean => native !== null,
  /** Whether the widgets have taken the text. */
  syncWidgetData(payload: string): boolean {
    try {
      return native?.syncWidgetData(payload) === true;
    } catch {
      return false;
    }
  },
  reloadAllWidgets: async (): Promise<void> => void (await ask((module) => module.reloadAllWidgets())),
  /** What was ticked on a widget since the last delete. */
  readWidgetTrackingUpdate: (): Promise<string | null> => ask((module) => module.readWidgetTrackingUpdate()),
  deleteWidgetTrackingUpdate: async (): Promise<void> => void (await ask((module) => module.deleteWidgetTrackingUpdate())),
};
