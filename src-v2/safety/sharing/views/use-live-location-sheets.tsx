import { useState } from 'react';
import { navigate } from '@/app/routes/navigate';
import { selectLocationSharingContext } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { serverNow } from '@/app/time/each-second';
import { useEachSecond } from '@/app/time/use-each-second';
import { selectOwnRides } from '@/booking/rides';
import { formatLiveLocationDuration } from '@/i18n/formats/times';
import { endOf } from '../sharing-step';
import { LiveLocationSharingModal } from './LiveLocationSharingModal';
import { LocationDurationSelectionModal } from './LocationDurationSelectionModal';

/**
 * "Sharing (ends in 59 min)"; nothing while the location is not shared. The end of a ride ends the sharing
 * too, unless that belongs to an SOS.
 */
export function useSharingStatus() {
  const context = useAppSelector(selectLocationSharingContext);
  const endsWithRide = useAppSelector(state => selectOwnRides(state).length > 0) && !context?.sosOrigin;
  const minutesLeft = useEachSecond(() =>
    context && !context.sosOrigin
      ? Math.max(1, Math.ceil((endOf(context) - serverNow()) / 60_000))
      : undefined,
  );
  return context ? formatLiveLocationDuration(minutesLeft, endsWithRide) : undefined;
}

/**
 * The way to share the live location: for how long, then with whom. A running sharing opens its own screen.
 */
export function useLiveLocationSheets() {
  const isSharing = !!useAppSelector(selectLocationSharingContext);
  const [step, setStep] = useState<'duration' | { duration: number }>();
  const close = () => setStep(undefined);
  const sheets =
    step === 'duration' ? (
      <LocationDurationSelectionModal
        onDurationSelected={duration => setStep({ duration })}
        onClose={close}
      />
    ) : (
      step && <LiveLocationSharingModal duration={step.duration} onClose={close} />
    );
  return {
    isSharing,
    shareLiveLocation: () => (isSharing ? navigate('liveLocationSharing') : setStep('duration')),
    sheets,
  };
}
