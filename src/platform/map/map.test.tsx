import { act, render, screen } from '@testing-library/react-native';
import type * as React from 'react';
import type * as Native from 'react-native';
import { MosqueMapMarker } from '@/components/mosque/MosqueMapMarker';
import { ThemeProvider } from '@/contexts/ThemeContext';
import { prepareMosqueForUI } from '@/services/mosqueApi';
import type * as PhoneMap from './index';

/** Android opens the map, and opens it anew on each return from another tab. */
let mockOpen: () => void;

// As on Android: a marker is drawn once, and in a map that opens anew a line looks as it did at first.
jest.mock('react-native-maps', () => {
  const { createContext, use, useState } = jest.requireActual<typeof React>('react');
  const { Text, View } = jest.requireActual<typeof Native>('react-native');
  const Openings = createContext(0);
  return {
    __esModule: true,
    default: function GoogleMap({ children, onMapReady }: { children: React.ReactNode; onMapReady: () => void }) {
      const [openings, setOpenings] = useState(0);
      mockOpen = () => {
        setOpenings(openings + 1);
        onMapReady();
      };
      return <Openings value={openings}>{openings > 0 && children}</Openings>;
    },
    Marker: function Marker({ children }: { children: React.ReactNode }) {
      return <View testID="marker">{useState(children)[0]}</View>;
    },
    Polyline: function Polyline({ strokeColor }: { strokeColor: string }) {
      const openings = use(Openings);
      const [first] = useState({ openings, strokeColor });
      return <Text testID="line">{openings > first.openings ? first.strokeColor : strokeColor}</Text>;
    },
  };
});
jest.mock('@/platform/map', () => {
  process.env.EXPO_PUBLIC_GOOGLE_MAPS_KEY = 'key';
  return jest.requireActual<typeof PhoneMap>('@/platform/map');
});
jest.mock('@/components/mosque/MosqueIcons', () => {
  const { Text } = jest.requireActual<typeof Native>('react-native');
  return { MapPinSvg: ({ baseColor }: { baseColor: string }) => <Text>{baseColor}</Text> };
});

const { MapLine, MapView } = jest.requireMock<typeof PhoneMap>('@/platform/map');

const region = { latitude: 41, longitude: 29, latitudeDelta: 1, longitudeDelta: 1 };

test('a map that opens anew stays where the user left it, with its lines as they are now', async () => {
  const onReady = jest.fn();
  const draw = (color: string) => (
    <MapView initialRegion={region} scheme="light" onReady={onReady}>
      <MapLine points={[region]} color={color} width={4} />
    </MapView>
  );
  const { rerender } = await render(draw('blue'));
  await act(() => mockOpen());
  await rerender(draw('green'));
  await act(() => mockOpen());
  expect(onReady).toHaveBeenCalledTimes(1);
  expect(screen.getByTestId('line')).toHaveTextContent('green');
});

test("a mosque's pin changes its colour at once when it becomes a favourite", async () => {
  const mosque = prepareMosqueForUI({ id: '1', name: 'Fatih', lat: 41, lng: 29, distance: 300 });
  const draw = (isFavorite: boolean) => (
    <MosqueMapMarker mosque={mosque} isSelected={false} isNearest={false} isFavorite={isFavorite} onPress={() => {}} />
  );
  const { rerender } = await render(draw(false), { wrapper: ThemeProvider });
  const colour = () => screen.getByText(/^#/).props.children;
  const usual = colour();
  await rerender(draw(true));
  expect(colour()).not.toBe(usual);
});
