/*
 * Floats a button over the bottom of a screen that takes the rider to the live tab with their
 * journey showing. The wrapper spans the full width to centre the pill, and its box-none setting
 * lets touches beside the pill reach what lies beneath.
 */
import { View } from 'react-native';
import { navigate } from '@/app/routes/navigate';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { floatingShadow } from '@/design/tokens/shadows';
import { defineTexts } from '@/i18n/define-texts';

const texts = defineTexts({ FollowYourJourney: 'Follow your journey' });

/** Over rides, it leaves them their place at the bottom. */
export function LiveJourneyPill({ isOverRides }: { isOverRides: boolean }) {
  const theme = useTheme();
  // The higher place keeps the pill clear of the rides. Both places count from the bottom of the
  // parent, since the wrapper is positioned absolutely.
  const place = isOverRides ? 'bottom-24' : 'bottom-4';
  return (
    <View pointerEvents="box-none" style={theme.style(`absolute ${place} left-0 right-0 items-center`)}>
      <Pressable
        testID="live-journey-pill"
        eventName="live-journey-pill"
        accessibilityRole="button"
        onPress={() => navigate('liveTab_homeScreen', { showsJourney: true })}
        style={[theme.style('h-12 flex-row items-center gap-2 px-5 rounded-full bg-inverse'), floatingShadow]}
      >
        <LineIcon name="navigation" size={18} color={theme.onInverse} />
        <Text textKey={texts.FollowYourJourney} type="callout-2" tone="onInverse" />
      </Pressable>
    </View>
  );
}
