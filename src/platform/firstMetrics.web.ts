/** A browser's page has no notch; should it have one after all, it is measured a moment later. */
export const firstMetrics = {
  insets: { top: 0, right: 0, bottom: 0, left: 0 },
  frame: { x: 0, y: 0, width: window.innerWidth, height: window.innerHeight },
};
