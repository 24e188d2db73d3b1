import type { ReactNode } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { useModalAnimation } from '@/hooks/useModalAnimation';
import { ModalLayer } from '@/platform/modalLayer';
import { Backdrop } from './Backdrop';

interface ModalCardProps {
  visible: boolean;
  /** A tap beside the card or the back action; hiding it is the caller's part. */
  onClose: () => void;
  /** What a screen reader calls it. */
  label: string;
  maxWidth?: number;
  /** The card itself; it fills the width that is left. */
  children: ReactNode;
}

/** The frame of every centred dialog: dims the screen and lets its card rise into place. */
export function ModalCard({ visible, onClose, label, maxWidth = 400, children }: ModalCardProps) {
  const { fadeAnim, translateY } = useModalAnimation(visible);
  return (
    <ModalLayer visible={visible} onClose={onClose} label={label}>
      <View style={styles.layer}>
        {/* Beside the card rather than around it: so the card's own taps never get here. */}
        <Backdrop onPress={onClose} style={styles.backdrop} />
        {/* Two views: a browser stops blurring behind glass inside one that both faded and moved. */}
        <Animated.View accessibilityViewIsModal style={{ width: '100%', maxWidth, opacity: fadeAnim }}>
          <Animated.View style={{ transform: [{ translateY }] }}>{children}</Animated.View>
        </Animated.View>
      </View>
    </ModalLayer>
  );
}

const styles = StyleSheet.create({
  layer: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 24 },
  backdrop: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0, 0, 0, 0.4)' },
});
