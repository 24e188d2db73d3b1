import { VisualSlider } from '@/components/calendar/VisualSlider';
import { useHolyDaySlides } from '@/hooks/useHolyDaySlides';

/** On its own, since it comes and goes by the clock. */
export function HolyDaySlides() {
  const { slides } = useHolyDaySlides();
  return <VisualSlider items={slides} />;
}
