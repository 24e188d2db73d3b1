import type { GeoJSONSource } from 'maplibre-gl';
import { type ComponentRef, createContext, type ReactNode, use, useEffect, useEffectEvent, useId, useImperativeHandle, useRef, useState } from 'react';
import { createPortal } from 'react-dom';
import { Image, StyleSheet, View } from 'react-native';
import { type Coordinates, watchPosition } from '../location';
import type * as Tools from './browserMap';
import { evenGround, FIT_MARGIN, MIDDLE } from './looks';
import { toLongitude, unwrapped } from './regions';
import type { MapLineProps, MapMarkerProps, MapViewProps, Region } from './types';

export { regionAround } from './regions';
export type { MapHandle, Region } from './types';

type Opened = { map: Tools.BrowserMap; tools: typeof Tools };

/** False where the browser can't draw a map. */
export const hasMap = canDraw();

function canDraw(): boolean {
  const pen = document.createElement('canvas').getContext('webgl2');
  // A page may have only a few such contexts at a time.
  pen?.getExtension('WEBGL_lose_context')?.loseContext();
  return pen !== null;
}

const loadTools = () => import('./browserMap');

const NO_PADDING = { top: 0, right: 0, bottom: 0, left: 0 };

const OpenedMap = createContext<Opened | null>(null);

const useOpenedMap = (): Opened => {
  const opened = use(OpenedMap);
  if (!opened) throw new Error('Markers and lines live on a MapView.');
  return opened;
};

const toPair = ({ latitude, longitude }: Coordinates): [number, number] => [longitude, latitude];

/** What can be seen between the paddings. */
function regionOf(map: Tools.BrowserMap): Region {
  const { top = 0, right = 0, bottom = 0, left = 0 } = map.getPadding();
  const { clientWidth, clientHeight } = map.getContainer();
  const corners = [left, clientWidth - right].flatMap((x) => [top, clientHeight - bottom].map((y) => map.unproject([x, y])));
  const latitudes = corners.map(({ lat }) => lat);
  const longitudes = corners.map(({ lng }) => lng);
  const [south, north] = [Math.min(...latitudes), Math.max(...latitudes)];
  const [west, east] = [Math.min(...longitudes), Math.max(...longitudes)];
  return {
    latitude: (south + north) / 2,
    longitude: toLongitude((west + east) / 2),
    latitudeDelta: north - south,
    longitudeDelta: Math.min(360, east - west),
  };
}

const isOnMarker = (event: MouseEvent) => event.target instanceof Element && event.target.closest('.maplibregl-marker') !== null;

export function MapView({
  ref,
  initialRegion,
  padding = NO_PADDING,
  creditBottom,
  scheme,
  showsUser = false,
  onReady,
  onRegionChange,
  onPress,
  children,
}: MapViewProps) {
  const container = useRef<ComponentRef<typeof View>>(null);
  const [opened, setOpened] = useState<Opened | null>(null);
  const { top, right, bottom, left } = padding;

  const open = useEffectEvent((tools: typeof Tools) =>
    tools.openMap(container.current as unknown as HTMLElement, { region: initialRegion, padding, scheme }));
  const tellReady = useEffectEvent(() => onReady?.());
  const tellRegion = useEffectEvent((map: Tools.BrowserMap) => onRegionChange?.(regionOf(map)));
  const tellPress = useEffectEvent((position: Coordinates) => onPress?.(position));

  useEffect(() => {
    let isClosed = false;
    let map: Tools.BrowserMap | undefined;
    (async () => {
      const tools = await loadTools();
      if (isClosed) return;
      map = await open(tools);
      if (isClosed) return map.remove();
      const opening = map;
      setOpened({ map, tools });
      map.once('load', tellReady);
      map.on('moveend', () => tellRegion(opening));
      map.on('click', ({ lngLat, originalEvent }) => {
        if (!isOnMarker(originalEvent)) tellPress({ latitude: lngLat.lat, longitude: toLongitude(lngLat.lng) });
      });
    })().catch(() => {
      // A browser that can't draw the map shows the even ground.
    });
    return () => {
      isClosed = true;
      map?.remove();
      setOpened(null);
    };
  }, []);

  useEffect(() => {
    const now = opened?.map.getPadding();
    // Even an unchanged padding would count as a move.
    if (now && (now.top !== top || now.right !== right || now.bottom !== bottom || now.left !== left)) {
      opened?.map.setPadding({ top, right, bottom, left });
    }
  }, [opened, top, right, bottom, left]);

  useEffect(() => {
    opened?.tools.placeCredit(opened.map, { top, right, bottom: creditBottom ?? bottom, left });
  }, [opened, top, right, bottom, creditBottom, left]);

  useEffect(() => {
    opened?.tools.paintMap(opened.map, scheme);
  }, [opened, scheme]);

  useImperativeHandle(
    ref,
    () => ({
      fitTo(points, animated) {
        const line = unwrapped(points);
        const [longitudes, latitudes] = [line.map(({ longitude }) => longitude), line.map(({ latitude }) => latitude)];
        opened?.map.fitBounds([Math.min(...longitudes), Math.min(...latitudes), Math.max(...longitudes), Math.max(...latitudes)], {
          padding: FIT_MARGIN,
          animate: animated,
          essential: true,
        });
      },
      // This map's tiles are twice as wide as Google's: each zoom is one less.
      flyTo: ({ zoom, ...target }, ms) => opened?.map.flyTo({ center: toPair(target), zoom: zoom - 1, bearing: 0, duration: ms, essential: true }),
      showRegion: (region, ms) => opened?.map.fitBounds(opened.tools.toBounds(region), { duration: ms, animate: ms > 0, essential: true }),
    }),
    [opened],
  );

  return (
    <View style={[styles.fill, { backgroundColor: evenGround[scheme] }]}>
      <View ref={container} style={styles.fill} />
      {opened && (
        <OpenedMap value={opened}>
          {showsUser && <User />}
          {children}
        </OpenedMap>
      )}
    </View>
  );
}

function User() {
  const [position, setPosition] = useState<Coordinates | null>(null);
  useEffect(() => watchPosition(setPosition), []);
  return (
    position && (
      <MapMarker coordinate={position}>
        <View style={styles.user} />
      </MapMarker>
    )
  );
}

export function MapMarker({ coordinate, anchor = MIDDLE, title, zIndex, onPress, ...look }: MapMarkerProps) {
  const { map, tools } = useOpenedMap();
  const { latitude, longitude } = coordinate;
  const [{ marker, element }] = useState(() => {
    // The element has no size, so the marker stands on its very point, and turns about it.
    const element = document.createElement('div');
    return { element, marker: new tools.Marker({ element, rotationAlignment: look.image === undefined ? 'viewport' : 'map' }) };
  });
  const [showsTitle, setShowsTitle] = useState(false);
  const rotation = look.rotation ?? 0;
  const canBePressed = Boolean(onPress ?? title);

  const press = () => {
    setShowsTitle(true);
    onPress?.();
  };
  const pressFromMap = useEffectEvent(press);

  useEffect(() => {
    marker.setLngLat([longitude, latitude]);
  }, [marker, latitude, longitude]);

  useEffect(() => {
    marker.setRotation(rotation);
  }, [marker, rotation]);

  useEffect(() => {
    marker.addTo(map);
    return () => void marker.remove();
  }, [marker, map]);

  useEffect(() => {
    element.style.setProperty('z-index', String(zIndex ?? 0));
  }, [element, zIndex]);

  useEffect(() => {
    if (!canBePressed) return;
    // By the map's own click, which leaves out the end of a drag.
    const subscription = map.on('click', ({ originalEvent }) => {
      if (element.contains(originalEvent.target as Node)) pressFromMap();
      else setShowsTitle(false);
    });
    return () => subscription.unsubscribe();
  }, [map, element, canBePressed]);

  const drawing: ReactNode = look.image === undefined ? look.children : <Image source={look.image} />;
  return createPortal(
    <div
      style={{
        position: 'absolute',
        top: 0,
        left: 0,
        transform: `translate(${-100 * anchor.x}%, ${-100 * anchor.y}%)`,
        cursor: canBePressed ? 'pointer' : undefined,
      }}
      {...(canBePressed && {
        role: 'button',
        tabIndex: 0,
        'aria-label': title,
        onKeyDown: ({ key }: { key: string }) => (key === 'Enter' || key === ' ') && press(),
      })}
    >
      {drawing}
      {showsTitle && title && <div style={titleLook}>{title}</div>}
    </div>,
    element,
  );
}

export function MapLine({ points, color, width, dash }: MapLineProps) {
  const { map } = useOpenedMap();
  const id = useId();
  const [drawn = 0, left = 0] = dash ?? [];

  useEffect(() => {
    map.addSource(id, { type: 'geojson', data: { type: 'FeatureCollection', features: [] } });
    map.addLayer({ id, type: 'line', source: id, layout: { 'line-cap': 'round', 'line-join': 'round' } });
    return () => {
      // A map that was closed has removed its layers itself.
      if (!map.style) return;
      map.removeLayer(id);
      map.removeSource(id);
    };
  }, [map, id]);

  useEffect(() => {
    map.getSource<GeoJSONSource>(id)?.setData({ type: 'LineString', coordinates: unwrapped(points).map(toPair) });
  }, [map, id, points]);

  useEffect(() => {
    map.setPaintProperty(id, 'line-color', color);
    map.setPaintProperty(id, 'line-width', width);
    // The dashes are measured in widths of the line.
    map.setPaintProperty(id, 'line-dasharray', drawn ? [drawn / width, left / width] : undefined);
  }, [map, id, color, width, drawn, left]);

  return null;
}

const titleLook = {
  position: 'absolute',
  bottom: '100%',
  left: '50%',
  transform: 'translate(-50%, -4px)',
  padding: '4px 8px',
  borderRadius: 6,
  background: '#FFFFFF',
  color: '#1C1C1E',
  font: '13px system-ui, sans-serif',
  whiteSpace: 'nowrap',
  boxShadow: '0 1px 4px rgba(0, 0, 0, 0.3)',
} as const;

const styles = StyleSheet.create({
  fill: { flex: 1 },
  user: { width: 16, height: 16, borderRadius: 8, borderWidth: 2.5, borderColor: '#FFFFFF', backgroundColor: '#007AFF' },
});
