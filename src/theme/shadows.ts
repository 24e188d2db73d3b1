export const shadows = {
  sm: { elevation: 2 },
  md: { elevation: 4 },
  lg: { elevation: 8 },
  glow: {
    primary: { elevation: 6 },
    accent: { elevation: 6 },
    moon: { elevation: 10 },
    sun: { elevation: 12 },
  },
};
