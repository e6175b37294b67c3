import { quietly } from '@/app/async/quietly';
import { beginLead } from '@/design/toast/begin-lead';
import { tellFailure } from '@/design/toast/tell-failure';

/** Follows a bus that was pressed on the map. Without a connection its screen may not load. */
export async function openBus(...bus: [routeCode: string, vehicleNumber: string, isPremium: boolean]) {
  const lead = beginLead();
  const tracking = await quietly(
    'The bus was not opened:',
    () => import('@/transit/buses/open-bus-tracking'),
  );
  if (tracking) lead(() => tracking.handleBusPress(...bus));
  else tellFailure('SomethingWentWrongPleaseTryAgain');
}
