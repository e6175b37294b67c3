import { Path } from 'react-native-svg';
import { Drawing } from '@/design/icons/Drawing';
import { useTheme } from '@/design/theme/theme';
import type { TopicIconData } from './topic-icons';

/** One of the icons of help; it fills its box. */
export function TopicIcon({ icon, fill }: { icon: TopicIconData; fill?: string }) {
  const { text } = useTheme();
  const ink = fill ?? text;
  return (
    <Drawing box={[icon.box, icon.box]}>
      {icon.paths.map(({ d, strokeWidth, color = ink, isLine }, index) => (
        <Path
          // biome-ignore lint/suspicious/noArrayIndexKey: a shape is its place
          key={index}
          d={d}
          fillRule="evenodd"
          fill={isLine ? 'none' : color}
          stroke={isLine ? color : undefined}
          strokeWidth={strokeWidth}
          strokeLinecap="round"
          strokeLinejoin="round"
        />
      ))}
    </Drawing>
  );
}
