import { popTo } from '@/app/routes/navigate';
import type { LocationObject, PickupGate } from '@/app/session/places';
import { SearchInput } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { selectLanguage } from '@/i18n/effective-language';
import '@/config/remote/remote-values-slice';
import { transformGatesInfoFullToLocation } from '@/maps/zones/gate-place';
import { startSearch } from '@/places/search/start/start-search';
import { buildSpecialZoneGateInfo, getPickupInstructions } from './pickup-instructions';

/** The gates to which there are walking directions, each with its steps. */
function gatesWithSteps(gates: readonly PickupGate[], here?: LocationObject | null, language?: string) {
  const zone = here?.specialLocation;
  return gates
    .map(gate => {
      const gateInfo = buildSpecialZoneGateInfo(zone, gate);
      return {
        gate,
        steps: getPickupInstructions({
          locationName: zone?.locationName,
          gateName: gate.name,
          language,
          gateInfo,
        }),
      };
    })
    .filter(({ steps }) => steps.length > 0);
}

/** Looks again when operators have changed the directions, which may arrive after the screen. */
export function useGatesWithSteps(gates: readonly PickupGate[], here?: LocationObject | null) {
  'use no memo'; // The compiler can't see that remote values change.
  useAppSelector(({ remoteValues }) => remoteValues.changes);
  return gatesWithSteps(gates, here, useAppSelector(selectLanguage));
}

/** Begins a search with the gate as its settled pickup. The destination is left to choose. */
export function searchFromGate(gate?: PickupGate, here?: LocationObject | null) {
  startSearch({ source: 'pickupInstruction' });
  if (gate && here) {
    const source = transformGatesInfoFullToLocation(gate, { resolved: here, edited: here, isPickup: true });
    dispatch(sessionActions.setSearchedSource(source));
  }
  dispatch(sessionActions.setSkipConfirmPickup(true));
  dispatch(sessionActions.setActiveInput(SearchInput.Destination));
  popTo('homeTab_homeScreen');
}
