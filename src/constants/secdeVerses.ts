/** The verses at which a prostration is due, by surah. */
export const SECDE_VERSES: Readonly<Record<number, readonly number[]>> = {
  7: [206],
  13: [15],
  16: [50],
  17: [109],
  19: [58],
  22: [18, 77],
  25: [60],
  27: [26],
  32: [15],
  38: [24],
  41: [38],
  53: [62],
  84: [21],
  96: [19],
};
