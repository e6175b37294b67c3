/*
 * Returns a handler for a chosen search result, which logs it, hides the keyboard, saves it to the
 * recent searches and then opens the next screen.
 */
import { Keyboard } from 'react-native';
import { logEvent } from '@/app/analytics/log-event';
import { goToJourneyDetails } from '@/app/routes/go-to-journey-details';
import { openBusRoute } from '../../buses/open-bus-tracking';
import type { SearchResultItem } from '../../network/search/result-items';
import { usePublicTransportUtils } from '../../network/use-public-transport-utils';
import { useRecentSearches } from '../../search/use-recent-searches';
import { openRouteStops } from './onward';

/** Leads on from a route that the rider found by its number, in place of a bus's code. */
export function useRouteChoice() {
  const { getStationByCode } = usePublicTransportUtils();
  const { addSearch } = useRecentSearches();

  return (item: SearchResultItem, otp = '') => {
    const { title: itemName, routeCode, stopCode } = item;
    logEvent('VR_BUS_OTP_FALLBACK_ITEM_SELECTED', { otp, itemName, routeCode, stopCode });
    Keyboard.dismiss();
    addSearch(item);
    // The route code wins when an item has both codes. A stop alone becomes the destination of a
    // journey by bus, and an item with neither is logged and saved but opens nothing.
    if (routeCode) openBusRoute({ routeCode, flow: 'busOtp' }, () => openRouteStops(otp, routeCode));
    else if (stopCode)
      goToJourneyDetails({
        destinationStop: getStationByCode(stopCode),
        vehicleType: 'BUS',
        returnsToOpener: true,
      });
  };
}
