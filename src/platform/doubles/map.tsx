import { useEffect, useImperativeHandle } from 'react';
import { Pressable, Text, View } from 'react-native';
import type { MapHandle, MapLineProps, MapMarkerProps, MapViewProps } from '../map/types';

export { regionAround } from '../map/regions';
export type { MapHandle, Region } from '../map/types';

/** The camera calls of whatever map is open. */
export const camera = { fitTo: jest.fn<void, Parameters<MapHandle['fitTo']>>(), flyTo: jest.fn<void, Parameters<MapHandle['flyTo']>>(), showRegion: jest.fn<void, Parameters<MapHandle['showRegion']>>() };

export const hasMap = true;
/** On a phone without Google's services a map never gets ready. */
export const services = { areMissing: false };

/** Ready at once; a test moves it through the props `onRegionChange` and `onPress` of the element "map". */
export function MapView({ ref, children, onReady, ...props }: MapViewProps) {
  useImperativeHandle(ref, () => camera);
  useEffect(() => {
    if (!services.areMissing) onReady?.();
    // eslint-disable-next-line react-hooks/exhaustive-deps -- A map gets ready once.
  }, []);
  return (
    <View testID="map" {...props}>
      {children}
    </View>
  );
}

/** A marker with a `rotation` has the test id "arrow". */
export function MapMarker({ title, rotation, onPress, children }: MapMarkerProps) {
  return (
    <Pressable testID={rotation === undefined ? undefined : 'arrow'} accessibilityLabel={title} onPress={onPress}>
      {children}
    </Pressable>
  );
}

export function MapLine({ points }: MapLineProps) {
  return <Text testID="line">{points.length}</Text>;
}
