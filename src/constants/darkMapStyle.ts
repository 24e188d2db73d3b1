interface MapStyleRule {
  featureType?: string;
  elementType?: string;
  stylers: Record<string, string>[];
}

const paint = (featureType: string | undefined, elementType: string, color: string): MapStyleRule => ({
  ...(featureType && { featureType }),
  elementType,
  stylers: [{ color }],
});

/** The dark look of Google's map. */
export const darkMapStyle: MapStyleRule[] = [
  paint(undefined, 'geometry', '#212121'),
  { elementType: 'labels.icon', stylers: [{ visibility: 'off' }] },
  paint(undefined, 'labels.text.fill', '#757575'),
  paint(undefined, 'labels.text.stroke', '#212121'),
  paint('administrative', 'geometry', '#757575'),
  paint('administrative.country', 'labels.text.fill', '#9e9e9e'),
  { featureType: 'administrative.land_parcel', stylers: [{ visibility: 'off' }] },
  paint('administrative.locality', 'labels.text.fill', '#bdbdbd'),
  paint('poi', 'labels.text.fill', '#757575'),
  paint('poi.park', 'geometry', '#181818'),
  paint('poi.park', 'labels.text.fill', '#616161'),
  paint('poi.park', 'labels.text.stroke', '#1b1b1b'),
  paint('road', 'geometry.fill', '#2c2c2c'),
  paint('road', 'labels.text.fill', '#8a8a8a'),
  paint('road.arterial', 'geometry', '#373737'),
  paint('road.highway', 'geometry', '#3c3c3c'),
  paint('road.highway.controlled_access', 'geometry', '#4e4e4e'),
  paint('road.local', 'labels.text.fill', '#616161'),
  paint('transit', 'labels.text.fill', '#757575'),
  paint('water', 'geometry', '#000000'),
  paint('water', 'labels.text.fill', '#3d3d3d'),
];
