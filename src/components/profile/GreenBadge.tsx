import { CheckIcon } from '@/components/icons/Icons';
import { useThemeMode } from '@/contexts/ThemeContext';
import { resolve, system, systemOverlays } from '@/theme/tokens';
import { BadgeLabel } from './BadgeLabel';

/** Marks what is in order, such as data that is backed up. */
export function GreenBadge({ text, hasCheck = false }: { text: string; hasCheck?: boolean }) {
  const { colorScheme } = useThemeMode();
  const color = resolve(system.systemGreenAccessible, colorScheme);
  return (
    <BadgeLabel
      text={text}
      color={color}
      backgroundColor={resolve(systemOverlays.systemGreenSubtle, colorScheme)}
      icon={hasCheck && <CheckIcon size={11} strokeWidth={3} color={color} />}
    />
  );
}
