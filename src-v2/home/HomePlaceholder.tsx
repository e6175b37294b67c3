import { View } from 'react-native';
import { useTheme } from '@/design/theme/theme';
import { sheetShadow } from '@/design/tokens/shadows';
import { useTranslate } from '@/i18n/translate';
import { MapPlaceholder } from '@/maps/MapPlaceholder';

const MAP_GROUND = '#F4F6FA';
/**
 * Shared by the round bars; each adds its own height and width.
 */
const bar = 'rounded-full bg-fill';

/** Stands in for the home screen while it loads: the ground of the map, and a sheet of its shape. */
export const HomePlaceholder = () => {
  const t = useTranslate();
  const theme = useTheme();
  return (
    <View
      accessibilityLabel={t('Loading')}
      style={[theme.style('flex-1 justify-end'), { backgroundColor: MAP_GROUND }]}
    >
      <MapPlaceholder />
      <View
        style={[theme.style('bg-surface rounded-t-3xl px-5 pt-8 gap-4'), { height: '45%', ...sheetShadow }]}
      >
        <View style={[theme.style('h-16 bg-fill'), { borderRadius: 18 }]} />
        <View style={theme.style('flex-row gap-2')}>
          <View style={theme.style(`${bar} h-10 w-24`)} />
          <View style={theme.style(`${bar} h-10 w-24`)} />
        </View>
        <View style={theme.style(`${bar} h-3 w-1/2 mt-4`)} />
        <View style={theme.style(`${bar} h-3 w-2/3`)} />
      </View>
    </View>
  );
};
