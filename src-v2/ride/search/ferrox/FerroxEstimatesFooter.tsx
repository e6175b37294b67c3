/*
 * Lays out the offer bar, the payment bar and the control that confirms the ride at the bottom of
 * the estimates. Whether cards are on and whether there is an offer label decide between a column
 * and a shared row, and the width worked out from that goes to the control. App config and the
 * screen reader decide whether that control is a slider or a button; both work on the same
 * `confirm` object.
 */
import { useWindowDimensions, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { selectScreenReaderEnabled } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { useMountEnterStyle } from '@/design/motion/use-mount-enter-style';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { selectAreCardsOn } from '@/payments/cards/saved-cards';
import { MovingButtonSlide } from '../confirm/MovingButtonSlide';
import type { ConfirmControl } from '../confirm/use-confirm-choice';
import { FerroxConfirmButton } from './FerroxConfirmButton';
import { FerroxPaymentBar } from './FerroxPaymentBar';
import { ferroxTexts } from './ferrox-texts';

/**
 * The side margins are the left and right padding of `px-4` on the container, 16 each. A change to
 * that class has to be made here too, or the widths below no longer fit.
 */
const [SIDE_MARGINS, GAP] = [32, 8];

interface FerroxEstimatesFooterProps {
  /** The name of the chosen option. */
  name?: string;
  /**
   * The slider gets this object whole, while the button is given its `isEnabled`, `isBusy` and
   * `press`.
   */
  confirm: ConfirmControl;
  /**
   * Without a label the offer bar isn't drawn, and payment and confirm stand below each other at
   * full width.
   */
  offerLabel?: string;
  onOfferPress(): void;
}

/**
 * The label arrives translated. It is held to one line, since the bar has a fixed height.
 */
function OfferBar({ label, onPress }: { label: string; onPress(): void }) {
  const theme = useTheme();
  return (
    <Pressable
      testID="ferrox_offer_bar"
      eventName="ferrox_offer_bar"
      accessibilityRole="button"
      onPress={onPress}
      style={theme.style('flex-row items-center gap-2 h-[42px] px-3 rounded-2xl bg-successSoft')}
    >
      <LineIcon name="tag" size={18} color={theme.success} />
      <Text
        textWithoutTranslation={label}
        type="body-1"
        tone="success"
        numberOfLines={1}
        style={theme.style('flex-1')}
      />
      <LineIcon name="chevron-right" size={18} color={theme.success} />
    </Pressable>
  );
}

/** Offer, payment and the way to book. Under an offer, the last two share a row. */
export function FerroxEstimatesFooter({
  name = '',
  confirm,
  offerLabel,
  onOfferPress,
}: FerroxEstimatesFooterProps) {
  const t = useTranslate();
  const theme = useTheme();
  const { bottom } = useSafeAreaInsets();
  const entering = useMountEnterStyle({ duration: 450, fromTranslateY: 24 });
  const { slideToConfirmRide } = useAppSelector(selectAppConfig).flowConfig;
  // Sliding is a hard gesture with a screen reader on, so the button takes the slider's place
  // then, even if the config asks for the slider.
  const isScreenReaderOn = useAppSelector(selectScreenReaderEnabled);
  const showPayment = useAppSelector(selectAreCardsOn);
  // Both parts are needed for a shared row. Without the payment bar, the control would fill only
  // half of it.
  const isCompact = showPayment && !!offerLabel;
  const fullWidth = useWindowDimensions().width - SIDE_MARGINS;
  // In a window 360 wide, 328 remain between the margins. A shared row gives the control (328 - 8)
  // / 2 = 160, otherwise it has all 328. The slider is told this number as its track width, so it
  // must match the wrapping view.
  const width = isCompact ? (fullWidth - GAP) / 2 : fullWidth;
  return (
    <Animated.View
      style={[
        theme.style('bg-surface border-t border-line px-4 pt-3 gap-2'),
        { paddingBottom: bottom },
        entering,
      ]}
    >
      {!!offerLabel && <OfferBar label={offerLabel} onPress={onOfferPress} />}
      <View style={{ flexDirection: isCompact ? 'row' : 'column', gap: GAP }}>
        {showPayment && <FerroxPaymentBar compact={isCompact} />}
        <View style={{ width }}>
          {slideToConfirmRide && !isScreenReaderOn ? (
            <MovingButtonSlide
              label={isCompact ? t(ferroxTexts.SlideToConfirm) : t('SlideToBook', [name])}
              trackWidth={width}
              confirm={confirm}
              colors={{
                track: theme.primary,
                label: theme.onPrimary,
                knob: theme.onPrimary,
                arrow: theme.primary,
              }}
            />
          ) : (
            <FerroxConfirmButton
              text={t('BookRideOf', [name])}
              showArrow={!isCompact}
              disabled={!confirm.isEnabled}
              isLoading={confirm.isBusy}
              onPress={confirm.press}
            />
          )}
        </View>
      </View>
    </Animated.View>
  );
}
