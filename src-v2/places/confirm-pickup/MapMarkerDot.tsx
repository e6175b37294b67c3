import Svg, { Ellipse } from 'react-native-svg';
import { useThemeColors } from '@/design/tokens/use-theme-colors';

/** The shadow on the ground under a lifted pin. */
export function MapMarkerDot({ color }: { color?: string }) {
  const { APP_THEME_COLOR } = useThemeColors();
  return (
    <Svg width={15} height={10} viewBox="0 0 10 10" style={{ marginLeft: -7.5, marginTop: -3 }}>
      <Ellipse cx={4.95} cy={1.91} rx={4.52} ry={1.64} fill={color ?? APP_THEME_COLOR} />
    </Svg>
  );
}
