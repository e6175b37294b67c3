import { use } from 'react';
import Svg, { Path } from 'react-native-svg';
import { isRightToLeft } from '@/i18n/right-to-left';
import { CurrentLanguage } from '@/i18n/translate';
import { useTheme } from '../theme/theme';
import { type LineIconName, lineIcons } from './line-icons';

interface LineIconProps {
  /** One of the app's icons, or the paths of one that loads with its feature. */
  name: LineIconName | readonly string[];
  size?: number;
  color?: string;
  strokeWidth?: number;
  /** Points the same way in languages that are read from the right. */
  isFixed?: boolean;
}

const pointing: readonly LineIconName[] = [
  'arrow-left',
  'arrow-right',
  'chevron-left',
  'chevron-right',
  'logout',
];
/** Keeps a long text from squeezing the icon beside it, which happens in browsers. */
const firm = { flexShrink: 0 };
const mirrored = { ...firm, transform: [{ scaleX: -1 }] };

export function LineIcon({ name, size = 24, color, strokeWidth = 2, isFixed = false }: LineIconProps) {
  const theme = useTheme();
  const isMirrored =
    isRightToLeft(use(CurrentLanguage)) && !isFixed && pointing.includes(name as LineIconName);
  const paths = typeof name === 'string' ? lineIcons[name] : name;
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" fill="none" style={isMirrored ? mirrored : firm}>
      {paths.map(path => (
        <Path
          key={path}
          d={path}
          stroke={color ?? theme.text}
          strokeWidth={strokeWidth}
          strokeLinecap="round"
          strokeLinejoin="round"
        />
      ))}
    </Svg>
  );
}
