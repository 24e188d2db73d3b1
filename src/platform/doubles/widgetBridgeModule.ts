/** A phone with widgets, if a test wants one. */
export const widgets = {
  isAvailable: false,
  /** Whether the phone has no room left for what the widgets show. */
  isFull: false,
  payloads: [] as Record<string, unknown>[],
  ticks: null as string | null,
};

export const widgetBridgeModule = {
  isAvailable: () => widgets.isAvailable,
  syncWidgetData(payload: string): boolean {
    const isTaken = widgets.isAvailable && !widgets.isFull;
    if (isTaken) widgets.payloads.push(JSON.parse(payload) as Record<string, unknown>);
    return isTaken;
  },
  reloadAllWidgets: async () => {},
  readWidgetTrackingUpdate: async () => widgets.ticks,
  deleteWidgetTrackingUpdate: async () => {
    widgets.ticks = null;
  },
};
