/*
 * Provides a confirmation sheet with two buttons, and the hook that guards its action. A press on
 * the first button runs onConfirm through useAsyncAction, and the sheet is dismissed only after
 * that succeeds. The two components at the end fill in the texts for muting and for completing a
 * journey.
 */
import type { RefObject } from 'react';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { logger } from '@/app/log/logger';
import { Button } from '@/design/button/Button';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import type { TextKey } from '@/i18n/english';
import { useTranslate } from '@/i18n/translate';
import { screenTexts as texts } from '../../live/screen-texts';
import { PopUpModalConfig } from './PopUpModalConfig';

/** Runs an action, one call at a time. A failure is only logged, so that the rider can try again. */
export function useAsyncAction(action: () => unknown) {
  const { isRunning, run } = useOneAtATime();
  // The async wrapper turns an error thrown at once by a plain function into a rejection, so that
  // the one catch below handles both kinds of failure.
  const attempt = async () => action();
  return {
    isLoading: isRunning,
    // The catch sits inside run, so a failed action ends like a finished one and its error doesn't
    // reach the caller of execute.
    execute: () => run(() => attempt().catch(error => logger.warn('action failed:', error))),
  };
}

interface Confirmation {
  sheetRef: RefObject<SheetHandle | null>;
  /**
   * May return a promise, which is awaited before the sheet closes.
   */
  onConfirm(): unknown;
}

interface MultimodalConfirmationModalProps extends Confirmation {
  headingTextKey: TextKey;
  descriptionTextKey: TextKey;
  primaryButtonTextKey: TextKey;
  secondaryButtonTextKey?: TextKey;
}

/** Asks before something that can't be undone. It stays open when that fails, for another try. */
export function MultimodalConfirmationModal({
  sheetRef,
  onConfirm,
  secondaryButtonTextKey = 'Cancel',
  ...keys
}: MultimodalConfirmationModalProps) {
  const t = useTranslate();
  const close = () => sheetRef.current?.dismiss();
  const { execute, isLoading } = useAsyncAction(async () => {
    // The order matters: if onConfirm fails, the error skips close and the sheet stays. Without
    // the await, the sheet would close before the outcome is known.
    await onConfirm();
    close();
  });
  return (
    <PopUpModalConfig
      testID="journey-confirmation"
      sheetRef={sheetRef}
      title={t(keys.headingTextKey)}
      message={t(keys.descriptionTextKey)}
    >
      <Button
        testID="journey-confirm-button"
        textKey={keys.primaryButtonTextKey}
        isLoading={isLoading}
        onPress={execute}
      />
      <Button
        type="secondary"
        testID="journey-cancel-button"
        textKey={secondaryButtonTextKey}
        disabled={isLoading}
        onPress={close}
      />
    </PopUpModalConfig>
  );
}

export const MuteJourneyConfirmModal = (props: Confirmation) => (
  <MultimodalConfirmationModal
    {...props}
    headingTextKey={texts.MuteJourney}
    descriptionTextKey={texts.YouWillNotReceiveAnyNotificationsForThisJourneyAreYouSure}
    primaryButtonTextKey={texts.Mute}
  />
);

/**
 * hasTicket is taken out here, as it only picks the description, and the rest is passed on.
 */
export const CompleteJourneyConfirmModal = ({
  hasTicket,
  ...props
}: Confirmation & { hasTicket: boolean }) => (
  <MultimodalConfirmationModal
    {...props}
    headingTextKey={texts.CompleteJourney}
    descriptionTextKey={
      hasTicket ? texts.YourTicketWillGetExpiredIfYouCompleteTheJourneyAreYouSure : texts.JourneyGuidanceEnds
    }
    primaryButtonTextKey={texts.Complete}
  />
);
