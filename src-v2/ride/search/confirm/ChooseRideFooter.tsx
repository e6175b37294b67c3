/*
 * Offers the control that books the chosen option, as a button or a slide, along with the
 * questions some rides need answered first. `useConfirmChoice` owns the booking state, and both
 * controls use its functions, so they follow the same path: check the fares, then either route on
 * or report that they expired. While `asked` names a question, the matching modal is visible and
 * its answer goes back through `agree` or `refuse`.
 */
import { View } from 'react-native';
import { selectScreenReaderEnabled } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { selectNewFeatureFlags } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { useTheme } from '@/design/theme/theme';
import { useGlimraTranslation } from '@/i18n/translate';
import type { PricingItem } from '../pricing/pricing-item';
import { AmbulanceConfirmationModal } from './AmbulanceConfirmationModal';
import { MovingButtonSlide } from './MovingButtonSlide';
import { PaymentRow } from './PaymentRow';
import { PetRideConfirmationModal } from './PetRideConfirmationModal';
import { useConfirmChoice } from './use-confirm-choice';

interface ChooseRideFooterProps {
  /** The name of the chosen option, as its card tells it. */
  name?: string;
  /**
   * The options that `useConfirmChoice` works on; `name` only serves the labels and the enabled
   * check.
   */
  chosen: readonly PricingItem[];
  /** False while there is nothing to book, or the fares are being renewed. */
  isReady: boolean;
}

/** The one thing to do next: book what is chosen. Screen readers get a button in place of the slide. */
export function ChooseRideFooter({ name, chosen, isReady }: ChooseRideFooterProps) {
  const theme = useTheme();
  const { bottom } = useSafeAreaInsets();
  const hasButton = useAppSelector(selectScreenReaderEnabled);
  const isPaymentChosen = useAppSelector(selectNewFeatureFlags).enableStripePayments;
  const choice = useConfirmChoice(chosen);
  // `asked` holds one value at a time, so the pet and the ambulance modal cannot both be visible.
  const { isConfirming, asked, areFaresValid, onExpired, routeAfterConfirm, agree, refuse } = choice;
  // Both labels are made on every render, whichever control is shown, because hooks may not be
  // called conditionally. The empty name is only a filler: without a name the control is disabled.
  const slideLabel = useGlimraTranslation('SlideToBook', [name ?? '']);
  const buttonLabel = useGlimraTranslation('BookRideOf', [name ?? '']);
  // Turns false as soon as confirming starts, which blocks a second booking while the first is
  // under way.
  const isEnabled = isReady && !isConfirming && name !== undefined;

  // Validity is asked at the moment of the press, not at render, as fares can run out while the
  // footer is on screen. `routeAfterConfirm` expects a function that pulls the knob back; a button
  // has no knob, so it gets an empty one.
  const press = () => (areFaresValid() ? routeAfterConfirm(() => {}) : onExpired());
  return (
    <View style={[theme.style('bg-surface border-t border-fill px-4 pt-3'), { paddingBottom: bottom }]}>
      {isPaymentChosen && <PaymentRow />}
      {hasButton ? (
        <Button
          text={buttonLabel}
          testID="confirm-ride"
          eventName="confirm-ride"
          disabled={!isEnabled}
          isLoading={isConfirming}
          onPress={press}
        />
      ) : (
        <MovingButtonSlide
          label={slideLabel}
          isEnabled={isEnabled}
          isBusy={isConfirming}
          areFaresValid={areFaresValid}
          onExpired={onExpired}
          onComplete={routeAfterConfirm}
        />
      )}
      <PetRideConfirmationModal visible={asked === 'pet'} onClose={refuse} onConfirm={agree} />
      <AmbulanceConfirmationModal visible={asked === 'ambulance'} onClose={refuse} onConfirm={agree} />
    </View>
  );
}
