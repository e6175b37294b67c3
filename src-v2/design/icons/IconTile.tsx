/*
 * Centres a line icon on a rounded square in a matching pair of theme colours. Screen readers skip
 * it, so its meaning must also stand in text nearby.
 */
import { View } from 'react-native';
import { useTheme } from '../theme/theme';
import { LineIcon } from './LineIcon';
import type { LineIconName } from './line-icons';

/**
 * The theme role of the ground, then that of the icon.
 */
const looks = {
  plain: ['fill', 'text'],
  accent: ['accent', 'onAccent'],
  success: ['successSoft', 'success'],
  danger: ['dangerSoft', 'danger'],
} as const;

export interface IconTileProps {
  name: LineIconName;
  look?: keyof typeof looks;
  size?: number;
}

/**
 * Everything scales with `size`: 40 gives corners of 12.8 and an icon of 20. Above 48 the strokes
 * get thinner.
 */
export function IconTile({ name, look = 'plain', size = 40 }: IconTileProps) {
  const theme = useTheme();
  const [ground, color] = looks[look];
  return (
    <View
      aria-hidden
      style={[
        theme.style('items-center justify-center'),
        { width: size, height: size, borderRadius: size * 0.32, backgroundColor: theme[ground] },
      ]}
    >
      <LineIcon name={name} size={size / 2} color={theme[color]} strokeWidth={size > 48 ? 1.75 : 2} />
    </View>
  );
}
