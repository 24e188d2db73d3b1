import type { ReactNode, Ref } from 'react';
import type { ImageRequireSource } from 'react-native';
import type { Coordinates } from '../location';

/** What a map shows: its centre and how many degrees it spans. */
export interface Region extends Coordinates {
  latitudeDelta: number;
  longitudeDelta: number;
}

export interface MapHandle {
  /** Shows all points, clear of the padding. */
  fitTo(points: Coordinates[], animated: boolean): void;
  /** Zoom 15 shows a neighbourhood, 10 a city; north comes to lie on top. */
  flyTo(target: Coordinates & { zoom: number }, ms: number): void;
  showRegion(region: Region, ms: number): void;
}

export interface MapViewProps {
  ref?: Ref<MapHandle>;
  /** Read once, when the map opens. */
  initialRegion: Region;
  /** What lies over the edges of the map. */
  padding?: { top: number; right: number; bottom: number; left: number };
  /** How far above the map's foot the credit of its makers is in sight, where a browser shows it; by default as far as the padding. */
  creditBottom?: number;
  scheme: 'light' | 'dark';
  /** Marks the user's position, if the app may know it. */
  showsUser?: boolean;
  /** Called once. */
  onReady?: () => void;
  /** Where the map came to rest. */
  onRegionChange?: (region: Region) => void;
  /** A tap on the map itself, not on a marker. */
  onPress?: (position: Coordinates) => void;
  children?: ReactNode;
}

interface MapMarkerBase {
  coordinate: Coordinates;
  /** Which point of the drawing stands on the coordinate, as fractions of its width and height; by default its middle. */
  anchor?: { x: number; y: number };
  /** Shown at a tap, and read out. */
  title?: string;
  zIndex?: number;
  onPress?: () => void;
}

/** A marker is a drawing of one's own, or a picture that lies flat on the map. */
export type MapMarkerProps = MapMarkerBase &
  (
    | {
        children: ReactNode;
        /** Names what the drawing looks like: a phone draws it once, and anew only when this changes. Its title closes then. */
        look?: string;
        image?: never;
        rotation?: never;
      }
    | {
        image: ImageRequireSource;
        /** Degrees clockwise from the map's north. */
        rotation?: number;
        children?: never;
        look?: never;
      }
  );

export interface MapLineProps {
  points: Coordinates[];
  color: string;
  width: number;
  /** How much is drawn, and how much is left out. */
  dash?: [number, number];
}
