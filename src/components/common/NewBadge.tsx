// No screen leads here: see "On no screen" in docs/lookup.md.
import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useState, type ReactNode } from 'react';
import { Animated, StyleSheet, Text, View } from 'react-native';
import { inCapitals } from '@/platform/capitals';
import { isLayoutRTL } from '@/platform/direction';
import { nativeDriver } from '@/platform/nativeDriver';

const types = {
  new: { colors: ['#EF4444', '#DC2626'], text: 'YENİ' },
  updated: { colors: ['#3B82F6', '#2563EB'], text: 'GÜNCELLENDİ' },
  popular: { colors: ['#8B5CF6', '#7C3AED'], text: 'POPÜLER' },
  featured: { colors: ['#F59E0B', '#D97706'], text: 'ÖNE ÇIKAN' },
} as const;

export type BadgeType = keyof typeof types;
export type BadgePosition = 'top-right' | 'top-left' | 'bottom-right' | 'bottom-left';

interface NewBadgeProps {
  type?: BadgeType;
  text?: string;
  visible?: boolean;
  animate?: boolean;
  /** A corner of what it sits on, the same in every reading direction. */
  position?: BadgePosition;
}

/** A small label on the corner of the element around it. */
export function NewBadge({ type = 'new', text, visible = true, animate = true, position = 'top-right' }: NewBadgeProps) {
  const [pulse] = useState(() => new Animated.Value(0));
  const moving = animate && visible;
  useEffect(() => {
    if (!moving) return;
    const to = (toValue: number) => Animated.timing(pulse, { toValue, duration: 1000, useNativeDriver: nativeDriver });
    const loop = Animated.loop(Animated.sequence([to(1), to(0)]));
    loop.start();
    return () => {
      loop.stop();
      pulse.setValue(0);
    };
  }, [moving, pulse]);

  if (!visible) return null;
  const { colors, text: usual } = types[type];
  return (
    <Animated.View
      style={[
        styles.badge,
        corner(position),
        {
          opacity: pulse.interpolate({ inputRange: [0, 1], outputRange: [1, 0.9] }),
          transform: [{ scale: pulse.interpolate({ inputRange: [0, 1], outputRange: [1, 1.05] }) }],
        },
      ]}
    >
      <LinearGradient colors={colors} start={{ x: 0, y: 0 }} end={{ x: 1, y: 1 }} style={[styles.label, { boxShadow: `0 2px 8px ${colors[0]}` }]}>
        <Text style={styles.text}>{inCapitals(text || usual)}</Text>
      </LinearGradient>
    </Animated.View>
  );
}

interface WithBadgeProps {
  children: ReactNode;
  badgeType?: BadgeType;
  badgeText?: string;
  showBadge?: boolean;
  badgePosition?: BadgePosition;
}

/** Puts a badge on its children. */
export function WithBadge({ children, badgeType, badgeText, showBadge = false, badgePosition }: WithBadgeProps) {
  return (
    <View>
      {children}
      <NewBadge type={badgeType} text={badgeText} visible={showBadge} position={badgePosition} />
    </View>
  );
}

/** The phone swaps `left` and `right` in right-to-left languages; a corner has to stay where it is. */
function corner(position: BadgePosition) {
  const atEnd = position.endsWith('right') !== isLayoutRTL();
  return { [position.startsWith('top') ? 'top' : 'bottom']: OVERHANG, [atEnd ? 'end' : 'start']: OVERHANG };
}

const OVERHANG = -5;

const styles = StyleSheet.create({
  badge: { position: 'absolute', zIndex: 100 },
  label: { paddingVertical: 3, paddingHorizontal: 8, borderRadius: 10 },
  text: { fontSize: 9, fontWeight: '700', letterSpacing: 0.5, textTransform: 'uppercase', color: '#FFFFFF' },
});
