/*
 * Lays out the bottom of the ride sheet: an optional offer bar, an optional payment bar and the
 * control that books. Which labels are present decides the layout, and the resulting width is
 * handed to the slide as a number. The same confirm object drives either the slide or a plain
 * button, depending on the app's config and the screen reader.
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
import { MovingButtonSlide } from '../confirm/MovingButtonSlide';
import type { ConfirmControl } from '../confirm/use-confirm-choice';
import { CarSideWithArrow } from './CarSideWithArrow';
import { FerroxConfirmButton } from './FerroxConfirmButton';
import { FerroxPaymentBar } from './FerroxPaymentBar';
import { useFerroxPalette } from './ferrox-palette';
import { ferroxTexts } from './ferrox-texts';

/**
 * The margins are the px-4 of the footer on both sides, 16 each. The width is computed from them,
 * so a change of that padding has to be made here too.
 */
const [SIDE_MARGINS, GAP] = [32, 8];
/** Beside the knob of a shorter track there is room for one word. */
const SHORT_TRACK = 165;

export interface FerroxFooterProps {
  /** The name of the chosen option. */
  name?: string;
  confirm: ConfirmControl;
  /**
   * Already translated. Without it there is no offer bar, and the payment bar and the booking
   * control are stacked.
   */
  offerLabel?: string;
  onOfferPress(): void;
}

/** Without a label there is no payment bar. */
interface PaymentProps {
  paymentLabel?: string;
  paymentIcon?: 'cash' | 'card';
  wasCardDeclined?: boolean;
  onPaymentPress?(): void;
}

/**
 * Shows the label as it comes, since the caller has translated it. The text takes the free space
 * and is cut to one line, which keeps the chevron at the far end.
 */
function OfferBar({ label, onPress }: { label: string; onPress(): void }) {
  const theme = useTheme();
  const palette = useFerroxPalette();
  return (
    <Pressable
      testID="ferrox_offer_bar"
      eventName="ferrox_offer_bar"
      accessibilityRole="button"
      onPress={onPress}
      style={[
        theme.style('flex-row items-center gap-2 h-[42px] px-3 rounded-2xl'),
        { backgroundColor: palette.bgOfferBar },
      ]}
    >
      <LineIcon name="check" size={18} color={palette.discountTag} />
      <Text
        textWithoutTranslation={label}
        type="body-1"
        tone="success"
        numberOfLines={1}
        style={theme.style('flex-1')}
      />
      <LineIcon name="chevron-right" size={18} color={palette.discountTag} />
    </Pressable>
  );
}

/** Offer, payment and the way to book. Under an offer, the last two share a row. */
export function FerroxEstimatesFooter({
  name = '',
  confirm,
  offerLabel,
  onOfferPress,
  paymentLabel,
  paymentIcon = 'card',
  wasCardDeclined,
  onPaymentPress,
}: FerroxFooterProps & PaymentProps) {
  const t = useTranslate();
  const theme = useTheme();
  const palette = useFerroxPalette();
  const { bottom } = useSafeAreaInsets();
  const entering = useMountEnterStyle({
    fromTranslateY: 24,
    spring: { damping: 18, stiffness: 140, mass: 1 },
  });
  // Starts later than the footer's own entrance, so the booking control fades in after the bar
  // that holds it.
  const confirmEntering = useMountEnterStyle({ delay: 200, duration: 400, fromTranslateY: 8 });
  const { slideToConfirmRide } = useAppSelector(selectAppConfig).flowConfig;
  // A slide is hard to perform with a screen reader on, so the button takes its place even where
  // the config asks for the slide.
  const isScreenReaderOn = useAppSelector(selectScreenReaderEnabled);
  const [confirmColor, confirmDisabled] = [theme.primary, !confirm.isEnabled];
  // Both labels are needed: with one of them missing there is height enough for full-width rows.
  const isCompact = !!paymentLabel && !!offerLabel;
  const fullWidth = useWindowDimensions().width - SIDE_MARGINS;
  // On a window 360 wide, fullWidth is 328 and a compact control gets (328 - 8) / 2 = 160. On one
  // 390 wide it gets (358 - 8) / 2 = 175.
  const width = isCompact ? (fullWidth - GAP) / 2 : fullWidth;
  // A compact track of 160 is under 165 and takes the short word, while one of 175 takes the
  // longer label. Full-width tracks name the ride instead and ignore this key.
  const compactLabelKey = width < SHORT_TRACK ? ferroxTexts.BookShort : ferroxTexts.SlideToConfirm;
  // The payment bar loses its press handler while confirm is busy, so the way to pay can't be
  // opened in the middle of a booking. The wrapper has the same width as the slide's track, which
  // keeps the knob's travel in line with what is drawn.
  return (
    <Animated.View
      style={[
        theme.style('bg-surface border-t px-4 pt-3 gap-2'),
        { paddingBottom: bottom, borderColor: palette.footerDivider },
        entering,
      ]}
    >
      {!!offerLabel && <OfferBar label={offerLabel} onPress={onOfferPress} />}
      <View style={{ flexDirection: isCompact ? 'row' : 'column', gap: GAP }}>
        {!!paymentLabel && (
          <FerroxPaymentBar
            label={paymentLabel}
            icon={paymentIcon}
            compact={isCompact}
            wasDeclined={wasCardDeclined}
            onPress={confirm.isBusy ? undefined : onPaymentPress}
          />
        )}
        <Animated.View style={[{ width }, confirmEntering]}>
          {slideToConfirmRide && !isScreenReaderOn ? (
            <MovingButtonSlide
              label={isCompact ? t(compactLabelKey) : t('SlideToBook', [name])}
              trackWidth={width}
              confirm={confirm}
              colors={{
                track: confirmColor,
                label: theme.onPrimary,
                knob: theme.onPrimary,
              }}
              knobIcon={<CarSideWithArrow fillColor={confirmColor} />}
            />
          ) : (
            <FerroxConfirmButton
              text={t('BookRideOf', [name])}
              showArrow={!isCompact}
              bgColor={confirmColor}
              disabled={confirmDisabled}
              isLoading={confirm.isBusy}
              onPress={confirm.press}
            />
          )}
        </Animated.View>
      </View>
    </Animated.View>
  );
}
