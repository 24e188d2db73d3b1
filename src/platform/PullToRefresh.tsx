import { RefreshControl } from 'react-native';
import { useThemeMode } from '@/contexts/ThemeContext';
import { backgrounds, resolve, tint } from '@/theme/tokens';
import { type PullToRefreshProps, useRefreshing } from './useRefreshing';

/** For any scroll view or list: `refreshControl={<PullToRefresh onRefresh={reload} />}`. */
export function PullToRefresh({ onRefresh, topInset, ...list }: PullToRefreshProps) {
  const { colorScheme } = useThemeMode();
  const { refreshing, refresh } = useRefreshing(onRefresh);
  const color = resolve(tint.tintPrimary, colorScheme);
  // In `list` a list hands over its style and itself: on Android it lies within the control.
  return (
    <RefreshControl
      {...list}
      refreshing={refreshing}
      onRefresh={refresh}
      progressViewOffset={topInset}
      colors={[color]}
      tintColor={color}
      progressBackgroundColor={resolve(backgrounds.backgroundGrouped, colorScheme)}
    />
  );
}
