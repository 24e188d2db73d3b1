import { createContext, use, useEffect, useRef, useState, type ReactNode } from 'react';
import { i18n } from '@/i18n';
import { watchOffline } from '@/platform/network';
import { useToast } from './ToastContext';

/** A connection that comes and goes within this time isn't worth a word. */
const SETTLE_MS = 3000;

const NetworkContext = createContext<{ isOffline: boolean } | null>(null);

export function NetworkProvider({ children }: { children: ReactNode }) {
  const { showToast } = useToast();
  const [isOffline, setOffline] = useState(false);
  const settled = useRef<boolean>(undefined);

  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const stop = watchOffline((offline) => {
      clearTimeout(timer);
      timer = setTimeout(() => {
        // How the app finds the network at its start is no news.
        const isNews = settled.current !== undefined && settled.current !== offline;
        settled.current = offline;
        setOffline(offline);
        if (isNews && offline) showToast(i18n.t('connection.offline'), 'warning', 3000);
        else if (isNews) showToast(i18n.t('connection.backOnline'), 'success', 2500);
      }, SETTLE_MS);
    });
    return () => {
      clearTimeout(timer);
      stop();
    };
  }, [showToast]);

  return <NetworkContext value={{ isOffline }}>{children}</NetworkContext>;
}

export function useNetwork(): { isOffline: boolean } {
  const value = use(NetworkContext);
  if (!value) throw new Error('useNetwork must be used within NetworkProvider');
  return value;
}
