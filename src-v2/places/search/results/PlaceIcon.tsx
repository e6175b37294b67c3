/*
 * Draws the icon of a place's row in a box of fixed size, so that titles line up whatever is in
 * it. A spinner takes precedence over any icon. After it come the favourite's own icon, the pin,
 * the other line icons and last the sign of a stop.
 */
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { useTheme } from '@/design/theme/theme';
import { FavouriteTagIcon } from '../../saved/FavouriteTagIcon';
import type { RecentSearchesVariant } from '../../suggestions/recent-searches-variant';
import type { PlaceIconChoice } from './place-icon';

/**
 * Handed to `LineIcon` in place of an icon name.
 */
const BUILDINGS = ['M3 21h18', 'M5 21V4h9v17', 'M14 10h5v11', 'M8.5 8h2M8.5 12h2M8.5 16h2'];
/**
 * Not taken from the theme: the sign keeps its colours in each one.
 */
const STOP_SIGN = { ground: '#470F2D', bus: '#FFE8A8' };

/** For a place of no known kind. */
function DefaultSearchPin({ isBare }: { isBare: boolean }) {
  const theme = useTheme();
  return <LineIcon name={isBare ? BUILDINGS : 'pin'} size={isBare ? 24 : 20} color={theme.muted} />;
}

interface PlaceIconProps {
  icon: PlaceIconChoice;
  variant?: RecentSearchesVariant;
  isLoading?: boolean;
}

/** What leads a place's row. The designs "ferrox" and "sivrel" draw it without its disc. */
export function PlaceIcon({ icon, variant, isLoading = false }: PlaceIconProps) {
  const theme = useTheme();
  const isBare = variant === 'ferrox' || variant === 'sivrel';
  const drawing = () => {
    if (isLoading) return <ActivityIndicator size="small" color={theme.text} />;
    if (typeof icon === 'object') return <FavouriteTagIcon tag={icon.favourite} />;
    if (icon === 'pin') return <DefaultSearchPin isBare={isBare} />;
    if (icon !== 'transit-stop') return <LineIcon name={icon} size={20} color={theme.muted} />;
    return (
      <View style={[theme.style('p-1.5 rounded-lg'), { backgroundColor: STOP_SIGN.ground }]}>
        <LineIcon name="bus" size={20} color={STOP_SIGN.bus} />
      </View>
    );
  };
  // A stop's sign brings its own ground. This goes by the icon and not by what is drawn, so a stop
  // that is loading has no disc behind its spinner either.
  const hasDisc = !isBare && icon !== 'transit-stop';
  return (
    <View style={theme.style('w-10 h-10 rounded-full items-center justify-center', hasDisc && 'bg-fill')}>
      {drawing()}
    </View>
  );
}
