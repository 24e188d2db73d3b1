import { type RefObject, useEffect, useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { MosqueMapMarker } from '@/components/mosque/MosqueMapMarker';
import { DEFAULT_REGION, MOVED_KM } from '@/constants/mosqueFinder';
import { useTranslation } from '@/i18n';
import type { Coordinates } from '@/platform/location';
import { hasMap, type MapHandle, MapLine, MapMarker, MapView, type Region } from '@/platform/map';
import { useScreenSize } from '@/platform/screenSize';
import { compareDistance, metresTo, type Mosque } from '@/services/mosqueApi';
import { type ColorScheme, resolveAll } from '@/theme/tokens';
import { kilometresBetween } from '@/utils/distance';
import { regionOf } from './regionOf';
import { useClusters } from './useClusters';

const MOST_PINS = 50;
const FITTED = 5;
/** In metres. Mosques farther away are shown without the user: a map that held both would be too small to show anything. */
const FAR = 50_000;
/** Buttons and the chip lie over the map's upper edge, where a pin stands above its mosque, and the panel over the lower one. */
const ABOVE = 64;
const MOVE_MS = 500;
const STREET_ZOOM = 17;
/** After this the map isn't called loading any more: where Google's services are missing, it says so itself. */
const PATIENCE_MS = 10_000;

const placeOf = ({ lat, lng }: Mosque) => ({ latitude: lat, longitude: lng });

export const flyTo = (map: MapHandle | null, mosque: Mosque) => map?.flyTo({ ...placeOf(mosque), zoom: STREET_ZOOM }, MOVE_MS);

/** Shows the user together with the nearest mosque. */
export function showUser(map: MapHandle | null, user: Coordinates, nearest: Mosque | undefined) {
  if (nearest) map?.showRegion(regionOf([user, placeOf(nearest)]), MOVE_MS);
  else map?.flyTo({ ...user, zoom: 15 }, MOVE_MS);
}

interface FinderMapProps {
  map: RefObject<MapHandle | null>;
  /** All that were loaded, whatever the filters. */
  mosques: Mosque[];
  /** Those that get a pin. */
  shown: Mosque[];
  user: Coordinates | null;
  activeId: string | undefined;
  nearestId: string | undefined;
  favorites: Mosque[];
  /** The opened mosque, to which a line is drawn. */
  goal: Mosque | undefined;
  topInset: number;
  /** How much of the map the panel covers. */
  below: number;
  creditBottom?: number;
  scheme: ColorScheme;
  onSelect: (mosque: Mosque) => void;
  onPress: () => void;
  onReady?: () => void;
}

export function FinderMap({ map, mosques, shown, user, activeId, nearestId, favorites, goal, topInset, below, creditBottom, scheme, onSelect, onPress, onReady }: FinderMapProps) {
  const { t } = useTranslation();
  const c = resolveAll(scheme);
  const { width } = useScreenSize();
  const [isReady, setReady] = useState(!hasMap);
  const [isLate, setLate] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setLate(true), PATIENCE_MS);
    return () => clearTimeout(timer);
  }, []);
  const [region, setRegion] = useState<Region>(DEFAULT_REGION);
  const pins = useClusters(shown.length > MOST_PINS ? shown.slice(0, MOST_PINS) : shown, region, width);

  // Every new list and every move of the user shows the nearest mosques, with the user among them. A load that fails
  // or brings the same again leaves the map where the user has moved it.
  const fitted = useRef<{ ids: string; user: Coordinates | null }>(null);
  const isAtOne = goal !== undefined;
  useEffect(() => {
    if (!isReady || isAtOne) return;
    const ids = mosques.map(({ id }) => id).sort().join();
    const before = fitted.current;
    const hasMoved = user && !(before?.user && kilometresBetween(before.user, user) < MOVED_KM);
    if (before?.ids === ids && !hasMoved) return;
    fitted.current = { ids, user };
    const near = [...mosques].sort(compareDistance).slice(0, FITTED);
    const isFar = near.length > 0 && metresTo(near[0]!) > FAR;
    const points = [...(user && !isFar ? [user] : []), ...near.map(placeOf)];
    if (points.length > 0) map.current?.showRegion(regionOf(points), MOVE_MS);
  }, [map, isReady, isAtOne, user, mosques]);

  return (
    <View style={styles.map}>
      <MapView
        ref={map}
        initialRegion={DEFAULT_REGION}
        padding={{ top: topInset + ABOVE, right: 8, bottom: below, left: 8 }}
        creditBottom={creditBottom}
        scheme={scheme}
        showsUser
        onReady={() => {
          setReady(true);
          onReady?.();
        }}
        onRegionChange={setRegion}
        onPress={onPress}
      >
        {pins.map((pin) =>
          'mosque' in pin ? (
            <MosqueMapMarker
              key={pin.mosque.id}
              mosque={pin.mosque}
              isSelected={pin.mosque.id === activeId}
              isNearest={pin.mosque.id === nearestId}
              isFavorite={favorites.some(({ id }) => id === pin.mosque.id)}
              onPress={onSelect}
            />
          ) : (
            <MapMarker
              key={`cluster-${pin.id}`}
              coordinate={pin}
              title={t('mosque.count', { count: pin.count })}
              look={`${pin.count}${scheme}`}
              onPress={() => map.current?.flyTo({ latitude: pin.latitude, longitude: pin.longitude, zoom: pin.opensAt }, MOVE_MS)}
            >
              <View collapsable={false} style={[styles.cluster, { backgroundColor: c.tintPrimary, borderColor: c.backgroundElevated }]}>
                <Text style={[styles.count, { color: c.tintPrimaryForeground }]}>{t.digits(pin.count)}</Text>
              </View>
            </MapMarker>
          ),
        )}
        {goal && user && <MapLine points={[user, placeOf(goal)]} color={c.tintPrimary} width={3} dash={[8, 6]} />}
      </MapView>
      {!isReady && !isLate && (
        <View style={[styles.cover, { backgroundColor: c.backgroundGrouped }]}>
          <ActivityIndicator size="large" color={c.tintPrimary} />
          <Text style={{ color: c.labelSecondary }}>{t('mosque.mapLoading')}</Text>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  map: { ...StyleSheet.absoluteFill, zIndex: -1 },
  cover: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', gap: 12 },
  cluster: { width: 38, height: 38, borderRadius: 19, alignItems: 'center', justifyContent: 'center', borderWidth: 2 },
  count: { fontSize: 14, fontWeight: '700' },
});
