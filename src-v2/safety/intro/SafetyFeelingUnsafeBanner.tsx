/*
 * Shows a speech bubble about safety until it is closed or has been up for eight seconds. A flag
 * in the session slice decides whether it appears, and both the timer and the cross set that flag
 * through markShown. There is no local state for being open: setting the flag is what takes the
 * bubble away.
 */
import { useEffect } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { useIsInFront } from '@/app/routes/use-is-in-front';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { floatingShadow } from '@/design/tokens/shadows';
import { defineTexts } from '@/i18n/define-texts';
import { useTranslate } from '@/i18n/translate';

const texts = defineTexts({
  FeelingUnsafeWeGotYouCovered: 'Feeling unsafe? We’ve got you covered.',
  CloseBanner: 'Close banner',
});

const SHOWN_MS = 8000;

/** A speech bubble that hangs under the Safety pill. Presses go through it, but for its cross. */
function SafetyFeelingUnsafeBanner({ onClose }: { onClose(): void }) {
  const t = useTranslate();
  const theme = useTheme();
  // At most 260 wide, and narrower where the window leaves less: a window of 280 gives 248, and
  // from 292 on it stays at 260.
  const width = Math.min(260, useWindowDimensions().width - 32);
  return (
    <View
      pointerEvents="box-none"
      style={[theme.style('absolute top-full mt-2.5'), { end: 0, width, zIndex: 1000 }]}
    >
      <View
        pointerEvents="none"
        style={[
          theme.style('absolute -top-1.5 w-4 h-4 bg-inverse'),
          { end: 42, transform: [{ rotate: '45deg' }] },
        ]}
      />
      <View
        pointerEvents="none"
        style={[theme.style('py-3 ps-4 pe-11 rounded-xl bg-inverse'), floatingShadow]}
      >
        <Text textKey={texts.FeelingUnsafeWeGotYouCovered} type="body-1" tone="onInverse" />
      </View>
      <Pressable
        testID="safety-banner-close"
        eventName="safety-banner-close"
        accessibilityRole="button"
        accessibilityLabel={t(texts.CloseBanner)}
        onPress={onClose}
        style={[theme.style('absolute top-0 bottom-0 w-11 items-center justify-center'), { end: 0 }]}
      >
        <LineIcon name="close" size={18} color={theme.onInverse} />
      </Pressable>
    </View>
  );
}

/**
 * Stands outside the components, so the timer and the cross share one function that needs nothing
 * from a render.
 */
const markShown = () => void dispatch(sessionActions.setHasSafetyBannerShown(true));

/** Points the rider to the safety tools once, for a few seconds of the first ride. */
export function FirstRideSafetyBanner() {
  const hasBeenShown = useAppSelector(({ session }) => session.hasSafetyBannerShown);
  // The hook must stay on the left of &&. On the right it would be skipped once the flag is set,
  // and React needs the same hooks in each render.
  const isShown = useIsInFront() && !hasBeenShown;
  useEffect(() => {
    if (!isShown) return;
    // Runs only while the bubble is shown. If the screen leaves the front after five seconds, the
    // cleanup drops the timer with the flag still unset, and on return the bubble gets its full
    // eight seconds again.
    const timer = setTimeout(markShown, SHOWN_MS);
    return () => clearTimeout(timer);
  }, [isShown]);
  return isShown ? <SafetyFeelingUnsafeBanner onClose={markShown} /> : null;
}
