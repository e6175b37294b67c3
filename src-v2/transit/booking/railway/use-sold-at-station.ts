import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { hasRailwaySdk } from '@/platform/railway/uts-service';
import type { VehicleType } from '../../modes/modes';

/** Tells which vehicles' tickets riders buy at the station, since this app can't sell them. */
export function useSoldAtStation() {
  const { metroBookingEnable } = useAppSelector(selectAppConfig).flowConfig;
  return (vehicle: VehicleType | undefined) =>
    (vehicle === 'METRO' && !metroBookingEnable) || (vehicle === 'SUBWAY' && !hasRailwaySdk());
}
