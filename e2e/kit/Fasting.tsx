/*
 * Mounts the fasting widgets inside their own provider and turns fasting mode on as soon as the
 * list of days is filled. Both day trackers share the same days and the same completion callback,
 * so a change made through one reaches the other by the context.
 */
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';
import { FastingTrackerWidget, IftarCountdownWidget, ImsakiyeHeader, OrucTakipWidget } from '@/components/calendar/ramadan';
import { MiniOrucumWidget } from '@/components/calendar/ramadan/MiniOrucumWidget';
import { OrucumProvider, useOrucum } from '@/contexts/OrucumContext';

/** The fasting cards that no screen shows. */
export function Fasting() {
  // Widgets is a separate component because useOrucum has to run below the provider; called here,
  // it would miss it.
  return (
    <OrucumProvider>
      <Widgets />
    </OrucumProvider>
  );
}

function Widgets() {
  const { fastingDays, markDayComplete, isOrucumActive, toggleOrucum } = useOrucum();
  const isKnown = fastingDays.length > 0;
  // An effect event reads the latest isOrucumActive without making it a dependency. Otherwise
  // switching fasting off by hand would run the effect again and switch it straight back on.
  const startFasting = useEffectEvent(() => {
    if (!isOrucumActive) toggleOrucum();
  });
  useEffect(() => {
    if (isKnown) startFasting();
  }, [isKnown]);
  const times = { sahurTime: '05:00', iftarTime: '19:00' };
  return (
    <View style={styles.list}>
      <ImsakiyeHeader />
      <MiniOrucumWidget {...times} />
      <IftarCountdownWidget {...times} />
      <OrucTakipWidget days={fastingDays} onDayComplete={markDayComplete} />
      <FastingTrackerWidget days={fastingDays} onDayComplete={markDayComplete} />
    </View>
  );
}

const styles = StyleSheet.create({
  list: { gap: 16, padding: 16 },
});
