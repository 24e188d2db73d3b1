/** Will find the greetings for today and tomorrow; there are none yet. */
export const useHolyDaySlides = () => ({ slides: [] });
