/** The colour that stands for the map where there is none, or nothing to show. */
export const evenGround = { light: '#EEF1E6', dark: '#212121' };

export const water = { light: '#C9DEE8', dark: '#000000' };

export const coast = { light: '#A9B8B0', dark: '#757575' };

export const MIDDLE = { x: 0.5, y: 0.5 };

/** Room for the markers at the ends of what a map is fitted to. */
export const FIT_MARGIN = 24;
