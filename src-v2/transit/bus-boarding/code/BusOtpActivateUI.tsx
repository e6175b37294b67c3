/*
 * Gives the code screen one of two actions to submit to: showing a pass or activating the ticket
 * in `params`. Both hooks run on each render, and `useCodeEntry` gets the chosen action with its
 * purpose.
 */
import type { ScreenProps } from '@/app/routes/screen-params';
import { BusOtpScreen } from './BusOtpScreen';
import { PassVerificationFailedModal } from './sheets/PassVerificationFailedModal';
import { useCodeEntry } from './use-code-entry';
import { usePassOnBus } from './use-pass-on-bus';
import { useTicketActivation } from './use-ticket-activation';

/** Activates a booked ticket on the bus with the entered code, or shows a pass there. */
export function BusOtpActivateUI({
  activePassId,
  locationData,
  params,
  ...screen
}: ScreenProps<'busOtpFlow'>) {
  const passOnBus = usePassOnBus(activePassId, locationData);
  const activation = useTicketActivation(params);
  // A pass takes precedence where both a pass and a ticket are given.
  const entry = activePassId
    ? ({ purpose: 'Pass', submit: passOnBus.show } as const)
    : ({ purpose: 'Activate', submit: activation.activate } as const);
  const code = useCodeEntry(entry.purpose, entry.submit);
  const { verificationErrorMessage } = passOnBus;
  // Under the error sheet or a finished activation, the screen counts as not in front, which turns
  // off its camera and its listening for keys.
  const hasOverlay = verificationErrorMessage !== undefined || activation.isDone;
  return (
    <>
      <BusOtpScreen {...screen} {...code} isInFront={code.isInFront && !hasOverlay} />
      {verificationErrorMessage !== undefined && (
        <PassVerificationFailedModal
          errorMessage={verificationErrorMessage}
          onClose={passOnBus.onCloseVerificationFailedModal}
        />
      )}
      {activation.notice}
    </>
  );
}
