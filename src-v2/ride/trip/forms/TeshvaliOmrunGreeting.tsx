/*
 * Shows a card of thanks with a link to a story, either in place or floating above a sheet. Given
 * snap points, the card is placed just over the sheet's middle position and fades as the sheet
 * moves away from it in either direction. The floating form can be dismissed; the plain one can't.
 * Both draw the same card, which passes its form on to the analytics event.
 */
import { useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import Animated, { interpolate, useAnimatedStyle } from 'react-native-reanimated';
import { logEvent } from '@/app/analytics/log-event';
import { quietly } from '@/app/async/quietly';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { LineIcon } from '@/design/icons/LineIcon';
import { Image } from '@/design/pictures/Image';
import { Pressable } from '@/design/press/pressables';
import { useAnimatedContextValues } from '@/design/sheet-position/AnimatedValuesProvider';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { defineTexts } from '@/i18n/define-texts';
import { useTranslate } from '@/i18n/translate';
import { openOutside } from '@/platform/links/incoming-links';

const texts = defineTexts({
  ThanksForChoosingTeshvaliOmrun: 'Thanks for choosing Teshvali Omrun!',
  EveryTeshvaliOmrunTripSupportsWomenEntrepreneurs:
    'Every Teshvali Omrun trip supports women entrepreneurs and creates opportunities.',
  ReadFullStory: 'Read full story',
  Dismiss: 'Dismiss',
});

type SnapPoints = readonly (string | number)[];

/**
 * The card is placed for this one snap point and doesn't follow the sheet. It is also the index at
 * which the fading below reaches full opacity, so the two must change together.
 */
const MIDDLE_SNAP_POINT_INDEX = 1;
const GAP = 16;
const EXTRA_HEIGHT = 10;
const FALLBACK_HEIGHT = 380;

/**
 * Gives the height between the top of the screen and the sheet, plus a small overlap. On a screen
 * 800 high, a point of 300 gives 800 - 300 + 10 = 510 and one of '50%' gives 400 + 10 = 410.
 */
function getVisibleHeightAboveSheet(snapPoints: SnapPoints, screenHeight: number, index = 0) {
  const point = snapPoints[index];
  if (typeof point === 'number') return screenHeight - point + EXTRA_HEIGHT;
  // A string that is no percentage, or an index beyond the list, has no height to work with and
  // takes the fixed one.
  if (!point?.endsWith('%')) return FALLBACK_HEIGHT;
  return screenHeight * (1 - Number.parseFloat(point) / 100) + EXTRA_HEIGHT;
}

function Greeting({ isFloating }: { isFloating: boolean }) {
  const theme = useTheme();
  // Without an address in the config the link is left out, so `openStory` runs with one to open.
  const { fullStoryUrl } = useAppSelector(selectAppConfig).uiConfig.teshvaliOmrunConfig;
  const openStory = () => {
    logEvent('TESHVALI_OMRUN_GREETING_READ_FULL_STORY_CLICK', { isFloating });
    // The press doesn't wait for the story to open; `void` marks the promise as left alone on
    // purpose.
    void quietly('The story was not opened:', () => openOutside(fullStoryUrl));
  };
  return (
    <View
      testID="women-driver-greeting"
      style={theme.style('gap-1 p-4 pe-24 rounded-2xl bg-surface border border-line overflow-hidden')}
    >
      <Image
        image="zv_ic_women_ev_auto_side"
        resizeMode="contain"
        style={{ position: 'absolute', end: -28, bottom: 0, width: 124, height: 78 }}
      />
      <Text textKey={texts.ThanksForChoosingTeshvaliOmrun} type="body-1" />
      <Text textKey={texts.EveryTeshvaliOmrunTripSupportsWomenEntrepreneurs} type="body-4" tone="muted" />
      {!!fullStoryUrl && (
        <Pressable
          testID="read-full-story"
          eventName="read-full-story"
          accessibilityRole="link"
          hitSlop={12}
          onPress={openStory}
          style={theme.style('self-start')}
        >
          <Text textKey={texts.ReadFullStory} type="body-1" tone="info" />
        </Pressable>
      )}
    </View>
  );
}

function FloatingGreeting({ snapPoints }: { snapPoints: SnapPoints }) {
  const t = useTranslate();
  const theme = useTheme();
  const { height } = useWindowDimensions();
  const { sheetAnimatedIndex } = useAnimatedContextValues('rideConfirmed');
  // Kept just in this component, so the greeting is back when it is mounted anew.
  const [isDismissed, setIsDismissed] = useState(false);
  const fading = useAnimatedStyle(() => {
    // Opacity follows the sheet's index: 0 at the lowest point, 1 at the middle, 0 at the top, and
    // 0.5 halfway between. The clamp keeps it at 0 outside that range.
    const opacity = interpolate(sheetAnimatedIndex.get(), [0, 1, 2], [0, 1, 0], 'clamp');
    // An almost invisible card would still catch touches, so from 0.05 down they pass through to
    // what lies beneath.
    return { opacity, pointerEvents: opacity <= 0.05 ? 'none' : 'auto' };
  });
  if (isDismissed) return null;
  // Turns the height above the sheet into a distance from the bottom. With the sheet at '50%' of
  // 800 this is 800 - 410 + 16 = 406, which is 6 over the sheet's edge at 400: the gap less the
  // extra height.
  const bottom = height - getVisibleHeightAboveSheet(snapPoints, height, MIDDLE_SNAP_POINT_INDEX) + GAP;
  const dismiss = () => {
    logEvent('TESHVALI_OMRUN_GREETING_DISMISS_CLICK');
    setIsDismissed(true);
  };
  return (
    <Animated.View style={[theme.style('absolute left-4 right-4 gap-2'), { bottom }, fading]}>
      <Pressable
        testID="teshvali_omrun_greeting_dismiss"
        eventName="teshvali_omrun_greeting_dismiss"
        accessibilityRole="button"
        accessibilityLabel={t(texts.Dismiss)}
        hitSlop={8}
        onPress={dismiss}
        style={theme.style('self-end w-7 h-7 rounded-full bg-inverse items-center justify-center')}
      >
        <LineIcon name="close" size={14} color={theme.onInverse} />
      </Pressable>
      <Greeting isFloating />
    </Animated.View>
  );
}

/** Thanks the rider for choosing a woman driver. With the sheet's snap points it floats above the sheet. */
export const TeshvaliOmrunGreeting = ({ bottomSheetSnapPoints }: { bottomSheetSnapPoints?: SnapPoints }) =>
  bottomSheetSnapPoints ? (
    <FloatingGreeting snapPoints={bottomSheetSnapPoints} />
  ) : (
    <Greeting isFloating={false} />
  );
