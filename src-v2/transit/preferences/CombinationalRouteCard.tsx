/*
 * Draws a row of icons that leads from a locate icon through the chain of modes to a home icon,
 * with a caption beneath. The chain depends on transitModes alone, so the picture changes as soon
 * as the caller passes another list.
 */
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { ModeChain } from '../modes/ModeChain';
import type { TransitType } from '../modes/modes';
import { preferenceTexts } from './preference-texts';

/** Pictures a trip that combines the chosen modes. */
export function CombinationalRouteCard({ transitModes }: { transitModes: readonly TransitType[] }) {
  const theme = useTheme();
  // One element serves on both sides of the chain. React elements are only descriptions, so the
  // same one may be rendered twice.
  const onward = <LineIcon name="arrow-right" size={16} color={theme.faint} />;
  return (
    <View style={theme.style('items-center gap-1.5')}>
      <View style={theme.style('flex-row items-center gap-2.5')}>
        <LineIcon name="locate" size={20} color={theme.muted} />
        {onward}
        <View style={theme.style('px-3 py-2 rounded-full bg-fill')}>
          <ModeChain types={transitModes} size={18} color={theme.text} />
        </View>
        {onward}
        <LineIcon name="home" size={20} color={theme.muted} />
      </View>
      <Text textKey={preferenceTexts.FromYourLocationToHome} type="body-4" tone="muted" />
    </View>
  );
}
