import type { ScreenProps } from '@/app/routes/screen-params';
import { selectValidBusOtpLastClickLocation } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { useHeldPassengers } from '../../../legs/passengers/use-frfs-category-selection';
import { BusOtpFrfsPaymentFooter } from '../BusOtpFrfsPaymentFooter';
import { PickSourceDestinationContent } from './PickSourceDestinationContent';
import { usePickStops } from './use-pick-stops';

type Params = ScreenProps<'busOTPViaTicketBookingFlow'>;

function PickStops(params: Params) {
  const pick = usePickStops(params);
  const heldPassengers = useHeldPassengers();
  const { sourceStation, destinationStation, detectedRoute } = pick;
  const busLocationData = useAppSelector(selectValidBusOtpLastClickLocation) ?? undefined;
  return (
    <PickSourceDestinationContent
      pick={pick}
      footer={
        sourceStation &&
        destinationStation && (
          <BusOtpFrfsPaymentFooter
            fromStationCode={sourceStation.code}
            fromStationName={sourceStation.name}
            toStationCode={destinationStation.code}
            // A route code means that the rider chose the route by name, because `otp` led to no bus.
            vehicleNumber={params.routeCode ? undefined : params.otp}
            routeCode={detectedRoute?.code}
            busLocationData={busLocationData}
            serviceTier={detectedRoute?.serviceType}
            heldPassengers={heldPassengers}
          />
        )
      }
    />
  );
}

/** Chooses the two stops of a ride on the bus that the rider is at, and sells the ticket. */
export const PickSourceDestinationFlow = (params: Params) => (
  <PickStops key={`${params.otp} ${params.routeCode} ${params.resetKey}`} {...params} />
);
