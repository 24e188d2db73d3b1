import { VisualSlider } from '@/components/calendar/VisualSlider';
import { useHolyDaySlides } from '@/hooks/useHolyDaySlides';

/** On its own, so that slides that come and go by the clock draw nothing else of the screen. */
export function HolyDaySlides() {
  const { slides } = useHolyDaySlides();
  return <VisualSlider items={slides} />;
}
