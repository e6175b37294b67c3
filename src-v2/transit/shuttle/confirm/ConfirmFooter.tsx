/*
 * Provides the confirmation's two footers that consist of a single wide button, one for a trip
 * that can't be booked and one for moving a booked ride. Both only choose the text, the action and
 * the busy state, while FooterButton does the drawing. Neither holds state, so the screen has to
 * pass in whether a reschedule is running.
 */
import { ActivityIndicator, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ScalePressable } from '@/design/press/ScalePressable';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { DefinedTextKey } from '@/i18n/define-texts';
import { useTranslate } from '@/i18n/translate';
import { seatTexts } from '../../tickets/seat-texts';
import { shuttleTexts as texts } from '../shuttle-texts';

interface FooterButtonProps {
  testID: string;
  textKey: DefinedTextKey;
  /**
   * While true, the button shows a spinner and takes no presses, but keeps its label for screen
   * readers.
   */
  isBusy?: boolean;
  onPress(): void;
}

function FooterButton({ testID, textKey, isBusy = false, onPress }: FooterButtonProps) {
  const theme = useTheme();
  const t = useTranslate();
  // An inset of 34 gives a bottom padding of 44, and no inset gives 20.
  const { bottom } = useSafeAreaInsets();
  return (
    <View
      style={[
        theme.style('px-4 pt-4 border-t border-fill bg-surface'),
        { paddingBottom: bottom > 0 ? bottom + 10 : 20 },
      ]}
    >
      <ScalePressable
        testID={testID}
        accessibilityLabel={t(textKey)}
        aria-busy={isBusy}
        disabled={isBusy}
        onPress={onPress}
        style={theme.style('h-13 items-center justify-center rounded-2xl bg-primary')}
      >
        {isBusy ? (
          <ActivityIndicator size="small" color={theme.onPrimary} aria-hidden />
        ) : (
          <Text textKey={textKey} type="callout" tone="onPrimary" />
        )}
      </ScalePressable>
    </View>
  );
}

/** For a trip that can't be booked any more: on to the next one, or back to all. */
export const ShuttlePassedFooter = ({
  hasOtherTrips,
  onSeeOtherTrips,
  onBack,
}: {
  /**
   * Chooses the text and the action alike, so both have to follow the same flag.
   */
  hasOtherTrips: boolean;
  onSeeOtherTrips(): void;
  onBack(): void;
}) => (
  <FooterButton
    testID="shuttle-passed-cta"
    textKey={hasOtherTrips ? texts.ShuttleSeeOtherTrips : texts.ShuttleGoBack}
    onPress={hasOtherTrips ? onSeeOtherTrips : onBack}
  />
);

/** Moves the booked ride to the chosen trip. */
export const ShuttleRescheduleFooter = (props: { isSubmitting: boolean; onConfirm(): void }) => (
  <FooterButton
    testID="shuttle-confirm-reschedule"
    textKey={seatTexts.ConfirmReschedule}
    isBusy={props.isSubmitting}
    onPress={props.onConfirm}
  />
);
