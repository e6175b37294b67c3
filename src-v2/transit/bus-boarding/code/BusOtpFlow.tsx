import { useEffect } from 'react';
import { events } from '@/app/analytics/telemetry/boot/boot-events';
import { useIsInFront } from '@/app/routes/use-is-in-front';
import { BusOtpActivateUI } from './BusOtpActivateUI';
import { BusOtpUI, type BusOtpUIProps } from './BusOtpUI';

/** The rider enters the code of a bus: to buy a ticket on it, to activate one, or to show a pass. */
export function BusOtpFlow(props: BusOtpUIProps) {
  const isInFront = useIsInFront();
  useEffect(() => {
    if (!isInFront) return undefined;
    events.start('VR_BUS_OTP_SCREEN_TIME', Date.now());
    return () => events.end('VR_BUS_OTP_SCREEN_TIME', Date.now());
  }, [isInFront]);

  const isBooked = !!props.activePassId || (!!props.params && props.state !== 'Booking');
  return isBooked ? <BusOtpActivateUI {...props} /> : <BusOtpUI {...props} />;
}

/** The bus tab. */
export const BusOtpTab = () => <BusOtpFlow state="Booking" displaySearchBar isTabBarEmbedded />;
