import { type ComponentType, Fragment } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import type { IconProps } from '@/components/icons/drawing';
import { InsetGroupedSection } from '@/components/settings/InsetGroupedSection';
import { InsetSeparator } from '@/components/settings/InsetSeparator';
import { useThemeMode } from '@/contexts/ThemeContext';
import { useTranslation } from '@/i18n';
import type { SelectedPlace } from '@/services/placeKeeper';
import type { FoundPlace } from '@/services/placeSearch';
import { labels, resolve, tint, tintOverlays } from '@/theme/tokens';
import { withCommas } from '@/utils/lettering';

interface PlaceRowsProps {
  header: string;
  places: FoundPlace[];
  Icon: ComponentType<IconProps>;
  onPick: (place: SelectedPlace) => void;
}

export function PlaceRows({ header, places, Icon, onPick }: PlaceRowsProps) {
  const { t } = useTranslation();
  const { colorScheme } = useThemeMode();
  return (
    <InsetGroupedSection header={header}>
      {places.map(({ key, ...place }, index) => {
        const region = withCommas([place.stateName, place.countryName], t.language);
        return (
          <Fragment key={key}>
            {index > 0 && <InsetSeparator />}
            <Pressable
              role="button"
              aria-label={region ? `${place.name}, ${region}` : place.name}
              onPress={() => onPick(place)}
              style={({ pressed }) => [styles.row, pressed && styles.pressed]}
            >
              <View style={[styles.tile, { backgroundColor: resolve(tintOverlays.tintPrimarySubtle, colorScheme) }]}>
                <Icon size={16} color={resolve(tint.tintPrimary, colorScheme)} />
              </View>
              <View style={styles.texts}>
                <Text style={[styles.name, { color: resolve(labels.label, colorScheme) }]}>{place.name}</Text>
                {region ? <Text style={[styles.region, { color: resolve(labels.labelSecondary, colorScheme) }]}>{region}</Text> : null}
              </View>
            </Pressable>
          </Fragment>
        );
      })}
    </InsetGroupedSection>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 52, paddingHorizontal: 16, paddingVertical: 8 },
  pressed: { opacity: 0.5 },
  tile: { width: 28, height: 28, borderRadius: 6, alignItems: 'center', justifyContent: 'center' },
  texts: { flex: 1 },
  name: { fontSize: 17, lineHeight: 22 },
  region: { fontSize: 13, lineHeight: 18 },
});
