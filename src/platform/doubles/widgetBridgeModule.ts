/** A phone with widgets, if a test wants one. */
export const widgets = { isAvailable: false, payloads: [] as Record<string, unknown>[], ticks: null as string | null };

export const widgetBridgeModule = {
  isAvailable: () => widgets.isAvailable,
  syncWidgetData(payload: string): boolean {
    if (widgets.isAvailable) widgets.payloads.push(JSON.parse(payload) as Record<string, unknown>);
    return widgets.isAvailable;
  },
  reloadAllWidgets: async () => {},
  readWidgetTrackingUpdate: async () => widgets.ticks,
  deleteWidgetTrackingUpdate: async () => {
    widgets.ticks = null;
  },
};
