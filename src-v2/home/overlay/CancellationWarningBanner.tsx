/*
 * Shows a dismissible warning that follows the bottom sheet through two shared values, one for its
 * index and one for its position. The animated style reads both on the UI thread, so the banner
 * moves with the sheet without React rendering again. Whether it shows is up to the parent: the
 * button just calls onDismiss, and the banner stays until `visible` turns false.
 */
import { StyleSheet, View } from 'react-native';
import Animated, {
  FadeInDown,
  FadeOutDown,
  type SharedValue,
  useAnimatedStyle,
} from 'react-native-reanimated';
import { useAppSelector } from '@/app/store/hooks';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { floatingShadow } from '@/design/tokens/shadows';
import { selectLanguage } from '@/i18n/effective-language';
import { type BannerTexts, bannerText } from './cancellation-warning';
import { overlayTexts } from './overlay-texts';

interface CancellationWarningBannerProps {
  visible: boolean;
  onDismiss(): void;
  bannerTexts?: BannerTexts;
  /**
   * The fade needs this and the position together. With either missing, the banner stays at the
   * top of its parent and follows `visible` alone.
   */
  sheetAnimatedIndex?: SharedValue<number>;
  sheetAnimatedPosition?: SharedValue<number>;
  /** Lifts it further above the sheet. */
  additionalOffset?: number;
}

/**
 * Distance from the sheet's top edge up to the banner's top edge, not the gap between them: the
 * banner's own height comes out of it, so taller content needs a larger value.
 */
const ABOVE_SHEET = 185;
/**
 * Sheet index at which fading starts; it ends at index 1. This must stay below 1, as the style
 * divides by 1 minus it.
 */
const FADES_FROM = 0.8;
const MOVING_MS = 500;

/**
 * Tells riders who cancel often what that may lead to. It rides on the home sheet and fades as that opens.
 */
export function CancellationWarningBanner({
  visible,
  onDismiss,
  bannerTexts,
  sheetAnimatedIndex,
  sheetAnimatedPosition,
  additionalOffset = 0,
}: CancellationWarningBannerProps) {
  const theme = useTheme();
  const language = useAppSelector(selectLanguage);
  // Runs as a worklet. The props it uses are captured from the render, while the shared values are
  // read anew as they change.
  const docked = useAnimatedStyle(() => {
    if (!sheetAnimatedIndex || !sheetAnimatedPosition) return { opacity: visible ? 1 : 0 };
    // The opacity falls from 1 to 0 over the last fifth before index 1: 0.8 gives 1, 0.9 gives 0.5
    // and 1 gives 0. Below 0.8 the quotient exceeds 1, for example 5 at index 0, and Math.min caps
    // it. For the position, a sheet at 600 with no extra offset puts the banner at 600 - 185 =
    // 415.
    return {
      opacity: Math.min(1, (1 - sheetAnimatedIndex.get()) / (1 - FADES_FROM)),
      transform: [{ translateY: sheetAnimatedPosition.get() - ABOVE_SHEET - additionalOffset }],
    };
  });
  // Comes after the hooks, so their order stays the same when `visible` changes.
  if (!visible) return null;
  // The outer view carries the position and opacity, the inner one the entering and exiting
  // animations. Kept apart, the two don't compete for the same transform and opacity. With
  // box-none the full-width layer lets touches through beside the card.
  return (
    <Animated.View pointerEvents="box-none" style={[styles.layer, docked]}>
      <Animated.View
        testID="cancellation-warning"
        role="alert"
        aria-live="assertive"
        entering={FadeInDown.duration(MOVING_MS)}
        exiting={FadeOutDown.duration(MOVING_MS)}
        style={[theme.style('flex-row items-center gap-3 mx-4 p-4 bg-surface'), styles.card]}
      >
        <View
          aria-hidden
          style={theme.style('w-10 h-10 rounded-full items-center justify-center bg-warningSoft')}
        >
          <LineIcon name="alert" size={22} color={theme.warning} />
        </View>
        <View style={theme.style('flex-1 gap-0.5')}>
          <Text
            textWithoutTranslation={bannerText(bannerTexts, 'title', language)}
            type="subhead-1"
            numberOfLines={2}
          />
          <Text
            textWithoutTranslation={bannerText(bannerTexts, 'description', language)}
            type="body-subtext"
            tone="muted"
            numberOfLines={2}
          />
        </View>
        <Button
          testID="cancellation_warning_okay_btn"
          size="sm"
          textKey={overlayTexts.Okay}
          textColor="#000000"
          bgColor="#FFD54F"
          showLoader={false}
          style={styles.button}
          onPress={onDismiss}
        />
      </Animated.View>
    </Animated.View>
  );
}

/**
 * The layer is pinned to the top of its parent, so translateY is measured from there. Its zIndex
 * is one above FloatingHeader's default of 99.
 */
const styles = StyleSheet.create({
  layer: { position: 'absolute', top: 0, left: 0, right: 0, zIndex: 100 },
  card: { borderRadius: 20, ...floatingShadow },
  button: { minWidth: 70, borderRadius: 16 },
});
