/*
 * Sets an icon beside a translated text in muted colours. The text takes the rest of the row and
 * wraps there, so the icon keeps its place.
 */
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { AnyTextKey } from '@/i18n/translate';
import type { ToolIcon } from './ToolCenterCard';

interface PointersViewProps {
  pointerIcon: ToolIcon;
  /**
   * Falls back to the theme's muted colour, to match the text.
   */
  pointerColor?: string;
  descriptionTextKey: AnyTextKey;
  /**
   * Values for the placeholders of descriptionTextKey, in their order.
   */
  descriptionArgs?: readonly string[];
}

/** One fact with its icon. */
export function PointersView({
  pointerIcon,
  pointerColor,
  descriptionTextKey,
  descriptionArgs,
}: PointersViewProps) {
  const theme = useTheme();
  return (
    <View style={theme.style('flex-row items-center gap-2.5')}>
      <LineIcon name={pointerIcon} size={18} color={pointerColor ?? theme.muted} />
      <Text
        textKey={descriptionTextKey}
        args={descriptionArgs}
        type="body"
        tone="muted"
        style={theme.style('flex-1')}
      />
    </View>
  );
}
