import { logger } from '@/app/log/logger';
import { navigate } from '@/app/routes/navigate';
import { isSearchRunning } from '@/app/session/driver-search';
import { gotoStage } from '@/app/session/goto-stage';
import type { LocationObject } from '@/app/session/places';
import { BottomSheetStage, SearchInput, SearchType } from '@/app/session/session-enums';
import { selectIsAmbulanceWanted } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { selectRidesUnderWay } from '@/booking/rides';
import { selectNewFeatureFlags } from '@/config/selectors';
import { refsContext } from '@/design/sheet/shared-refs/refs-context';
import { beginLead } from '@/design/toast/begin-lead';
import { getAddressFromComponents } from '@/places/addresses/parse-address';
import { fetchServiceability, getSpecialLocation } from '@/places/resolve/serviceability';
import { markNewSearch, watchNewestSearch } from '@/places/search/start/newest-search';
import { openTransitSearch, selectSearchesTransit } from '@/places/search/start/open-transit-search';
import { startRideTo, startSearch } from '@/places/search/start/start-search';
import { tellNoAmbulance } from '@/ride/booking/call-ambulance';

const SRC = 'Home_action_navigateToStage';

/** The stages that show a search which has its places. */
const laterStages: readonly string[] = [
  BottomSheetStage.ConfirmPickup,
  BottomSheetStage.ChooseRide,
  BottomSheetStage.IntercitySearchDetails,
];

/** Opens the home sheet at a stage. While places are missing, it opens at the search for them. */
export function navigateToStage(name: string, source?: string) {
  navigate('homeTab_homeScreen');
  if (name === BottomSheetStage.Search && selectSearchesTransit(store.getState()))
    return openTransitSearch(SRC);
  const hasPlaces = store.getState().session.searchedStops.some(Boolean);
  if (name === BottomSheetStage.Search || (laterStages.includes(name) && !hasPlaces)) {
    const isForAmbulance = source === 'AMBULANCE_SERVICE';
    if (isForAmbulance && isSearchRunning() && !selectIsAmbulanceWanted(store.getState()))
      return tellNoAmbulance('RideIsLookedFor');
    // Nobody is to learn only after the last step that the backend books none beside a ride.
    if (isForAmbulance && selectRidesUnderWay(store.getState()).length > 0)
      tellNoAmbulance('RideMayBeInTheWay');
    if (isForAmbulance) startSearch({ source: 'serviceOptionCard', product: 'AMBULANCE' });
    else startSearch({ source: SRC, product: null });
    dispatch(sessionActions.setActiveInput(SearchInput.Destination));
    return;
  }
  const stage = laterStages.includes(name) ? (name as BottomSheetStage) : BottomSheetStage.Home;
  gotoStage(stage, SRC);
}

/** Starts a place search that ends in a journey by public transport. */
export function startTransitSearch() {
  navigate('homeTab_homeScreen');
  startSearch({ source: 'velka_transit_button', searchType: SearchType.PUBLIC_TRANSPORT });
  dispatch(sessionActions.setIsTransitEnabled(true));
  dispatch(sessionActions.setActiveInput(SearchInput.Destination));
}

/** Introduces public transport first, unless the city leaves that out or the sheet for it isn't there. */
export function showVelkaTransitPopup() {
  const { skipBottomSheet } = selectNewFeatureFlags(store.getState()).velkaTransitServicePopupConfig ?? {};
  const sheet = refsContext.velkaTransitVideoBottomSheetModalRef.current;
  if (skipBottomSheet || !sheet) return startTransitSearch();
  sheet.present();
}

export interface Destination {
  lat: number;
  lon: number;
  name: string;
  address?: string;
}

/** The place with what the backend knows of it; of a special location its first gate. */
async function asStop({ lat, lon, name, address }: Destination): Promise<LocationObject> {
  const served = await fetchServiceability(lat, lon, 'Destination');
  const specialLocation = getSpecialLocation(served);
  const gate = specialLocation?.gatesInfo[0];
  return {
    title: gate?.name ?? name,
    subtitle: gate?.address ?? address,
    lat: gate?.point.lat ?? lat,
    lng: gate?.point.lon ?? lon,
    specialLocation,
    tag: 'AUTOCOMPLETE',
    addressComponents: getAddressFromComponents(address),
    serviceable: served.serviceable,
  };
}

/** Prepares a ride to a place, up to its confirmation. */
export async function destination(place?: Destination) {
  if (!place) return;
  const lead = beginLead();
  markNewSearch();
  const isNewest = watchNewestSearch();
  let stop: LocationObject;
  try {
    stop = await asStop(place);
  } catch (error) {
    logger.error('Error in serviceability dest call', error);
    return;
  }
  if (!isNewest()) return;
  const open = () => {
    navigate('homeTab_homeScreen');
    startRideTo(stop, 'Home_action_destination');
  };
  lead(open, { text: place.name });
}
