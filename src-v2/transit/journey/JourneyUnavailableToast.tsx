/*
 * Draws a card in the danger colours with two fixed texts: that the journey is unavailable, and
 * that there are no public transport options. It takes no props and keeps no state, so whoever
 * renders it decides when it appears and when it goes.
 */
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { floatingShadow } from '@/design/tokens/shadows';
import { useTranslate } from '@/i18n/translate';
import { planningTexts } from './planning-texts';

const { JourneyUnavailable, NoPublicTransportOptions } = planningTexts;

export function JourneyUnavailableToast() {
  const theme = useTheme();
  const t = useTranslate();
  // The card is one accessible element, so its label has to carry both texts itself. It also holds
  // them whole where the lines below are cut short.
  return (
    <View
      accessible
      role="alert"
      aria-live="polite"
      testID="journey-unavailable"
      accessibilityLabel={`${t(JourneyUnavailable)}. ${t(NoPublicTransportOptions)}`}
      style={[
        theme.style('w-full flex-row items-center gap-3 p-4 rounded-2xl bg-dangerSoft'),
        floatingShadow,
      ]}
    >
      <LineIcon name="alert" size={26} color={theme.danger} />
      <View style={theme.style('flex-1')}>
        <Text textKey={JourneyUnavailable} type="callout-1" tone="danger" numberOfLines={1} />
        <Text textKey={NoPublicTransportOptions} type="body-subtext" tone="danger" numberOfLines={3} />
      </View>
    </View>
  );
}
