/*
 * Shows a short message floating near the bottom of the screen, with an icon for success or
 * failure. It calls `onClose` after five seconds or when the close button is pressed. The parent
 * decides whether the toast exists, so it has to stop rendering it in response.
 */
import { useEffect, useEffectEvent } from 'react';
import Animated, { FadeInDown, FadeOutDown } from 'react-native-reanimated';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { floatingShadow } from '@/design/tokens/shadows';
import { useTranslate } from '@/i18n/translate';
import { fundraisingTexts as texts } from '../fundraising-texts';

const SHOWN_MS = 5000;
const ABOVE_BOTTOM = 120;

interface FundraisingContributionToastProps {
  /** Comes translated. For a new message, render a new toast with another `key`. */
  message: string;
  /**
   * Changes only the icon; the wording in `message` has to say what went wrong.
   */
  isError: boolean;
  onClose(): void;
}

/** Says over the ride screen how a contribution went, and goes by itself. */
export function FundraisingContributionToast({
  message,
  isError,
  onClose,
}: FundraisingContributionToastProps) {
  const t = useTranslate();
  const theme = useTheme();
  // Lets the timer call the newest `onClose` although the effect runs only once.
  const close = useEffectEvent(onClose);
  // The countdown starts on mount and isn't restarted by later renders. A new message in the same
  // toast would get only the time left over, hence the need for another `key`.
  useEffect(() => {
    const timer = setTimeout(() => close(), SHOWN_MS);
    // Closing by hand unmounts the toast and cancels the timer, so `onClose` isn't called a second
    // time for a toast that has gone.
    return () => clearTimeout(timer);
  }, []);
  return (
    <Animated.View
      testID="fundraising-toast"
      role="alert"
      accessibilityLiveRegion="polite"
      entering={FadeInDown.duration(250)}
      exiting={FadeOutDown.duration(200)}
      style={[
        theme.style('absolute flex-row items-center gap-3 px-4 py-3 rounded-2xl bg-inverse'),
        floatingShadow,
        { start: 16, end: 16, bottom: ABOVE_BOTTOM },
      ]}
    >
      <LineIcon name={isError ? 'alert' : 'check'} size={22} color={theme.onInverse} />
      <Text textWithoutTranslation={message} type="body" tone="onInverse" style={theme.style('flex-1')} />
      <Pressable
        testID="fundraising_toast_close"
        eventName="fundraising_toast_close"
        accessibilityRole="button"
        accessibilityLabel={t(texts.DismissMessage)}
        hitSlop={8}
        onPress={onClose}
        style={theme.style('w-7 h-7 items-center justify-center')}
      >
        <LineIcon name="close" size={18} color={theme.onInverse} />
      </Pressable>
    </Animated.View>
  );
}
