/** The share card in points; its picture has three pixels for each. */
export const TEMPLATE_WIDTH = 360;
export const TEMPLATE_HEIGHT = 640;
export const CAPTURE_WIDTH = 1080;
export const CAPTURE_HEIGHT = 1920;
