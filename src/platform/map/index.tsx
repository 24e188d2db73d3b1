import { createContext, type ReactNode, use, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { PixelRatio, StyleSheet, View } from 'react-native';
import GoogleMap, { Marker, Polyline, PROVIDER_GOOGLE } from 'react-native-maps';
import { darkMapStyle } from '@/constants/darkMapStyle';
import { evenGround, FIT_MARGIN, MIDDLE } from './looks';
import type { MapLineProps, MapMarkerProps, MapViewProps, Region } from './types';

export { regionAround } from './regions';
export type { MapHandle, Region } from './types';

/** False where the build has no key for Google's map, which would end the app. */
export const hasMap = Boolean(process.env.EXPO_PUBLIC_GOOGLE_MAPS_KEY);

/** Google's bounds have two ends, which fall together at 360 degrees. */
const WIDEST = 359;
const fitMargin = PixelRatio.getPixelSizeForLayoutSize(FIT_MARGIN);
const fitPadding = { top: fitMargin, right: fitMargin, bottom: fitMargin, left: fitMargin };

const toGoogle = (region: Region): Region => ({ ...region, longitudeDelta: Math.min(WIDEST, region.longitudeDelta) });

/** Where the date line is in sight, Google's `longitudeDelta` is negative: east less west. */
const fromGoogle = ({ latitude, longitude, latitudeDelta, longitudeDelta }: Region): Region => ({
  latitude,
  longitude,
  latitudeDelta,
  longitudeDelta: longitudeDelta < 0 ? longitudeDelta + 360 : longitudeDelta,
});

/** How often the map has been opened anew: Android closes it while another tab is in front. */
const Reopenings = createContext(0);

export function MapView({ ref, initialRegion, padding, scheme, showsUser = false, onReady, onRegionChange, onPress, children }: MapViewProps) {
  const map = useRef<GoogleMap>(null);
  const isOpen = useRef(false);
  const [reopenings, setReopenings] = useState(0);

  useImperativeHandle(ref, () => ({
    fitTo: (points, animated) => map.current?.fitToCoordinates(points, { edgePadding: fitPadding, animated }),
    flyTo: ({ latitude, longitude, zoom }, ms) =>
      map.current?.animateCamera({ center: { latitude, longitude }, zoom, heading: 0, pitch: 0 }, { duration: ms }),
    showRegion: (region, ms) => map.current?.animateToRegion(toGoogle(region), ms),
  }));

  if (!hasMap) return <View style={[styles.fill, { backgroundColor: evenGround[scheme] }]} />;
  return (
    <GoogleMap
      ref={map}
      provider={PROVIDER_GOOGLE}
      style={styles.fill}
      initialRegion={toGoogle(initialRegion)}
      mapPadding={padding}
      userInterfaceStyle={scheme}
      // An empty list: without one the map keeps the dark look it had.
      customMapStyle={scheme === 'dark' ? darkMapStyle : []}
      showsUserLocation={showsUser}
      showsMyLocationButton={false}
      showsCompass={false}
      pitchEnabled={false}
      toolbarEnabled={false}
      moveOnMarkerPress={false}
      onMapReady={() => {
        if (isOpen.current) return setReopenings((count) => count + 1);
        isOpen.current = true;
        onReady?.();
      }}
      onRegionChangeComplete={onRegionChange && ((region) => onRegionChange(fromGoogle(region)))}
      onPress={onPress && (({ nativeEvent }) => onPress(nativeEvent.coordinate))}
    >
      <Reopenings value={reopenings}>{children}</Reopenings>
    </GoogleMap>
  );
}

export function MapMarker({ coordinate, anchor = MIDDLE, title, zIndex, onPress, ...drawing }: MapMarkerProps) {
  const shared = { coordinate, anchor, title, zIndex, onPress, stopPropagation: true };
  if (drawing.image !== undefined) {
    return <Marker {...shared} image={drawing.image} flat rotation={drawing.rotation ?? 0} tracksViewChanges={false} />;
  }
  return (
    <DrawnMarker key={drawing.look} {...shared}>
      {drawing.children}
    </DrawnMarker>
  );
}

/** For so long the map renews its snapshot of a new marker, whose drawing may not be complete at once. */
const FIRST_DRAWING_MS = 1000;

function DrawnMarker(marker: { coordinate: MapMarkerProps['coordinate']; children: ReactNode }) {
  const [isNew, setNew] = useState(true);
  useEffect(() => {
    const timer = setTimeout(() => setNew(false), FIRST_DRAWING_MS);
    return () => clearTimeout(timer);
  }, []);
  return <Marker {...marker} tracksViewChanges={isNew} />;
}

export function MapLine({ points, color, width, dash }: MapLineProps) {
  return (
    <Polyline
      // A map that opens anew draws a line as it was at first.
      key={use(Reopenings)}
      coordinates={points}
      geodesic
      strokeColor={color}
      strokeWidth={width}
      // With round ends Google's dashes turn into dots; their lengths are in the screen's own pixels.
      lineCap={dash ? 'butt' : 'round'}
      lineDashPattern={dash?.map((length) => PixelRatio.getPixelSizeForLayoutSize(length))}
    />
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
