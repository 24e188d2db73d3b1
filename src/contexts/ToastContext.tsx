import { createContext, use, useEffect, useState, type Dispatch, type ReactNode, type SetStateAction } from 'react';
import { Animated, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { CheckIcon, CloseIcon } from '@/components/icons/actions';
import { AlertTriangleIcon, InfoIcon } from '@/components/icons/signs';
import { InFront } from '@/platform/inFront';
import { shadows } from '@/theme/shadows';
import { hapticError, hapticSuccess, hapticWarning } from '@/utils/haptics';

export type ToastType = 'success' | 'error' | 'warning' | 'info';

export interface ToastItem {
  id: string;
  message: string;
  type: ToastType;
  /** How long it stays before it starts to leave, in milliseconds. */
  duration: number;
}

export interface ToastContextValue {
  showToast: (message: string, type?: ToastType, duration?: number) => void;
  hideToast: () => void;
}

const looks = {
  success: { channels: '16, 185, 129', Icon: CheckIcon, haptic: hapticSuccess },
  error: { channels: '239, 68, 68', Icon: CloseIcon, haptic: hapticError },
  warning: { channels: '245, 158, 11', Icon: AlertTriangleIcon, haptic: hapticWarning },
  info: { channels: '59, 130, 246', Icon: InfoIcon, haptic: undefined },
};
const FOREGROUND = '#FFFFFF';
/** Where a toast waits above its place. */
const AWAY = -100;
/** A layer that opens or closes takes the toast's view along, and the native driver throws when its view is gone. */
const NATIVE_DRIVER = false;

const ToastContext = createContext<ToastContextValue | null>(null);

export function useToast(): ToastContextValue {
  const context = use(ToastContext);
  if (!context) throw new Error('useToast must be used within ToastProvider');
  return context;
}

/** Shows one short message at a time above everything it wraps. */
export function ToastProvider({ children }: { children: ReactNode }) {
  const [toast, setToast] = useState<ToastItem | null>(null);
  // Made once, so that a toast draws none of the screens anew.
  const [value] = useState<ToastContextValue>(() => {
    let count = 0;
    return {
      showToast(message, type = 'info', duration = 2500) {
        count += 1;
        setToast({ id: `toast-${count}`, message, type, duration });
      },
      hideToast: () => setToast(null),
    };
  });
  return (
    <ToastContext value={value}>
      {children}
      <ToastLayer toast={toast} setToast={setToast} />
    </ToastContext>
  );
}

export default ToastProvider;

interface ToastLayerProps {
  toast: ToastItem | null;
  setToast: Dispatch<SetStateAction<ToastItem | null>>;
}

function ToastLayer({ toast, setToast }: ToastLayerProps) {
  const { top } = useSafeAreaInsets();
  const [offset] = useState(() => new Animated.Value(AWAY));
  const [opacity] = useState(() => new Animated.Value(0));

  useEffect(() => {
    if (!toast) {
      offset.setValue(AWAY);
      opacity.setValue(0);
      return;
    }
    // These animations also stop the former toast's leaving, should it be under way.
    Animated.spring(offset, { toValue: 0, tension: 100, friction: 10, useNativeDriver: NATIVE_DRIVER }).start();
    Animated.timing(opacity, { toValue: 1, duration: 200, useNativeDriver: NATIVE_DRIVER }).start();
    looks[toast.type].haptic?.();
    const timer = setTimeout(() => {
      Animated.parallel([
        Animated.timing(offset, { toValue: AWAY, duration: 250, useNativeDriver: NATIVE_DRIVER }),
        Animated.timing(opacity, { toValue: 0, duration: 200, useNativeDriver: NATIVE_DRIVER }),
      ]).start(() => setToast((current) => (current === toast ? null : current)));
    }, toast.duration);
    return () => clearTimeout(timer);
  }, [toast, offset, opacity, setToast]);

  const motion = { opacity, transform: [{ translateY: offset }] };
  return (
    <>
      {/* This view stays: values stop with the last view that they move, and a layer that closes takes the toast's along. */}
      <Animated.View style={[styles.anchor, motion]} />
      <InFront style={[styles.layer, { top: top + 10 }]}>
        <Animated.View style={[styles.band, motion]}>{toast && <Toast toast={toast} />}</Animated.View>
      </InFront>
    </>
  );
}

function Toast({ toast }: { toast: ToastItem }) {
  const { channels, Icon } = looks[toast.type];
  return (
    <View style={[styles.toast, { backgroundColor: `rgb(${channels})`, borderColor: `rgba(${channels}, 0.3)` }]}>
      <View style={styles.icon}>
        <Icon size={16} strokeWidth={2.5} color={FOREGROUND} />
      </View>
      <Text numberOfLines={2} style={styles.message}>
        {toast.message}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { position: 'absolute', start: 16, end: 16, zIndex: 9999, pointerEvents: 'none' },
  anchor: { position: 'absolute', pointerEvents: 'none' },
  band: { alignItems: 'center', pointerEvents: 'none' },
  toast: {
    width: '100%',
    maxWidth: 400,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 14,
    paddingHorizontal: 16,
    borderRadius: 16,
    borderWidth: 1,
    ...shadows.lg,
  },
  icon: {
    width: 28,
    height: 28,
    borderRadius: 14,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(255,255,255,0.2)',
  },
  message: { flex: 1, fontSize: 14, fontWeight: '500', lineHeight: 20, color: FOREGROUND },
});
