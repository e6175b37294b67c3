/*
 * Draws the waiting screen of a payment, with the amount, a picture, a sign of activity and a
 * message. It asks for no status itself: `isReachable` and the product arrive as props, and
 * leaving is handed to `onBack`. Elapsed time and reachability are reduced to `takesLong` and
 * `delay`, which choose the icon, the message and whether the note at the bottom appears.
 */
import { useState } from 'react';
import { View } from 'react-native';
import Animated, { FadeInDown } from 'react-native-reanimated';
import { useEachSecond } from '@/app/time/use-each-second';
import { LoadingDots } from '@/design/animations/LoadingDots';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { DrawnPicture } from '@/design/pictures/DrawnPicture';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { planningTexts } from '../../journey/planning-texts';
import { amountLine, type Product } from './product';
import { resultTexts as texts } from './result-texts';

/** After this the screen says that the payment is taking long. */
const PATIENCE_MS = 40_000;

/** Shown until the bank has answered. */
export function PaymentProcessing({
  isReachable,
  onBack,
  ...product
}: Product & { isReachable: boolean; onBack(): void }) {
  const theme = useTheme();
  const t = useTranslate();
  // The insets are applied as padding on the outer view, so the background reaches the edges of
  // the screen while the header and the note keep clear of them.
  const { top, bottom } = useSafeAreaInsets();
  // `Date.now` is passed uncalled, so React runs it for the first render and keeps the result.
  // Calling it in the body would move the start with each render, and the wait would never seem
  // long. Mounting the screen again starts the count anew.
  const [since] = useState(Date.now);
  // The comparison is strict: at exactly 40,000 ms this is still false, and a later tick turns it
  // true.
  const takesLong = useEachSecond(() => Date.now() - since > PATIENCE_MS);
  // Being out of reach takes precedence over a long wait. Unreachable after 10 seconds gives the
  // out-of-reach text, though the dots keep moving because the icon follows `takesLong` alone.
  // Reachable after 50 seconds gives the text about a long payment and the clock. Reachable after
  // 10 seconds gives false, so the usual message and the note at the bottom are shown.
  const delay = isReachable ? takesLong && texts.PaymentTakesLong : texts.PaymentStatusOutOfReach;
  const centred = theme.style('text-center');
  return (
    <View
      testID="payment-processing"
      style={[theme.style('flex-1 px-4 bg-inverse'), { paddingTop: top, paddingBottom: bottom }]}
    >
      <View style={theme.style('flex-row items-center gap-3')}>
        <Pressable
          testID="payment-processing-back"
          eventName="map_location_back_press"
          accessibilityRole="button"
          accessibilityLabel={t(planningTexts.GoBackToPreviousScreen)}
          onPress={onBack}
          style={theme.style('w-11 h-11 items-center justify-center rounded-full bg-white/15')}
        >
          <LineIcon name="arrow-left" size={20} color={theme.onInverse} />
        </Pressable>
        <View>
          <Text textKey={texts.PaymentDetails} type="callout" tone="onInverse" accessibilityRole="header" />
          <Text textWithoutTranslation={amountLine(product)} type="body-4" tone="onInverse" />
        </View>
      </View>
      <View style={theme.style('flex-1 items-center justify-center gap-5 px-4')}>
        <View aria-hidden style={theme.style('w-52 h-28')}>
          <DrawnPicture name={product.isPass ? 'bus' : 'metro'} />
        </View>
        <View style={theme.style('h-6')}>
          {takesLong ? <LineIcon name="clock" size={24} color={theme.onInverse} /> : <LoadingDots />}
        </View>
        <Animated.View
          entering={FadeInDown.delay(300)}
          accessible
          accessibilityRole="alert"
          aria-live="polite"
          style={theme.style('gap-2')}
        >
          <Text textKey={texts.PaymentProcessing} type="title-2" tone="onInverse" style={centred} />
          <Text
            textKey={delay || texts.ThepaymentforTicketsisgettingprocessed}
            args={[product.name]}
            type="body-2"
            tone="onInverse"
            style={centred}
          />
        </Animated.View>
      </View>
      {!delay && (
        <Text
          textKey={texts.TransactionNoteWarning}
          type="body-4"
          tone="onInverse"
          style={theme.style('px-6 text-center opacity-80')}
        />
      )}
    </View>
  );
}
