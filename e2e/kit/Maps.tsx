/*
 * Exercises the map wrapper with a line over the 180th meridian, two kinds of marker and three
 * buttons. Events from the map and its first marker flow into one line of text, which holds just
 * the latest of them. The buttons go the other way and steer the map through its ref or through
 * the marker's rotation.
 */
import { useRef, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useThemeMode } from '@/contexts/ThemeContext';
import { type MapHandle, MapLine, MapMarker, MapView, regionAround } from '@/platform/map';

/**
 * From here to Fiji the longitudes differ by 335.8 degrees, yet the short way across the date line
 * is only 24.2. Code that compares plain numbers would take the long way round.
 */
const HONOLULU = { latitude: 21.3, longitude: -157.9 };
const FIJI = { latitude: -17.8, longitude: 177.9 };
const TOKYO = { latitude: 35.7, longitude: 139.7 };
/**
 * The start region, both drawn lines and the fit button use this one list, so view and line cover
 * the same points.
 */
const LINE = [HONOLULU, FIJI, TOKYO];

/** A line across the date line, markers, and what they tell. */
export function Maps() {
  const { isLight } = useThemeMode();
  // Null until the map is mounted, hence the optional calls in the buttons.
  const map = useRef<MapHandle>(null);
  const [news, setNews] = useState('opening');
  // Grows by 45 with each press and is not wrapped, so the eighth press passes 360 as the
  // rotation.
  const [turn, setTurn] = useState(0);
  return (
    <>
      <View style={styles.map}>
        <MapView
          ref={map}
          initialRegion={regionAround(LINE)}
          padding={{ top: 0, right: 0, bottom: 40, left: 0 }}
          scheme={isLight ? 'light' : 'dark'}
          onReady={() => setNews('ready')}
          onRegionChange={({ longitude, longitudeDelta }) => setNews(`at ${Math.round(longitude)}, ${Math.round(longitudeDelta)} wide`)}
          onPress={() => setNews('ground')}
        >
          <MapLine points={LINE} color="rgba(0, 121, 107, 0.3)" width={10} />
          <MapLine points={LINE} color="#00796B" width={4} dash={[20, 12]} />
          <MapMarker coordinate={HONOLULU} title="Honolulu" onPress={() => setNews('Honolulu')}>
            <View style={styles.pin} />
          </MapMarker>
          <MapMarker coordinate={TOKYO} image={require('../../assets/images/favicon.png')} rotation={turn} />
        </MapView>
      </View>
      <Text>{news}</Text>
      <Pressable role="button" onPress={() => map.current?.flyTo({ ...TOKYO, zoom: 10 }, 300)}>
        <Text>to Tokyo</Text>
      </Pressable>
      <Pressable role="button" onPress={() => map.current?.fitTo(LINE, false)}>
        <Text>the whole line</Text>
      </Pressable>
      <Pressable role="button" onPress={() => setTurn(turn + 45)}>
        <Text>turn</Text>
      </Pressable>
    </>
  );
}

/**
 * The radius of 12 is half of the pin's side of 24, which makes it a circle.
 */
const styles = StyleSheet.create({
  map: { height: 400 },
  pin: { width: 24, height: 24, borderRadius: 12, backgroundColor: '#C9A44E' },
});
