/*
 * Joins the parts of buying one ride: the flow hook holds the ride, the map is worked out from its
 * leg, and the footer either takes the payment or says that the service is closed. Page, footer
 * and sheets share this one ride and report choices through its mpDispatch. The ride's sheet value
 * names the sheet to show, so two can't be open at once, and none opens before there is a leg.
 */
import { useDebounceBackPress } from '@/app/back-press/use-debounce-back-press';
import { selectOperatingCity } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { useTheme } from '@/design/theme/theme';
import { BusRouteChoice } from '../../journey/changes/BusRouteChoice';
import { FrfsPaymentFlow } from '../../single-tickets/payment/FrfsPaymentFlow';
import { useMetroSubwayServiceability } from '../../timetable/use-metro-subway-serviceability';
import { useEstimateMapJourney } from '../map/use-estimate-map-journey';
import { MetroStationChoice } from '../sheets/MetroStationChoice';
import { DirectBookingUI } from './DirectBookingUI';
import { ExploreOtherServices } from './DirectPopUps';
import { type SingleModeParams, useSingleModeFlow } from './use-single-mode-flow';
import { ViaChoice } from './ViaChoice';

/** Sells one ride by metro, bus or train between two stops. */
export function SingleModeFlow(params: SingleModeParams) {
  const theme = useTheme();
  const ride = useSingleModeFlow(params);
  const { leg, quote, search, sheet, mpDispatch } = ride;
  const merchantOperatingCityName = useAppSelector(selectOperatingCity);
  // The map hook takes a whole journey, so the leg is wrapped as the only one of it. While there
  // is no leg, the missing value itself is passed on.
  const { journeyMapData } = useEstimateMapJourney(
    leg && { journeyId: '', legs: [leg], merchantOperatingCityName },
  );
  const { isServiceable } = useMetroSubwayServiceability(params.vehicleType);

  // Returning true follows React Native's rule for a back press that has been handled, so leaving
  // is left to GO_BACK.
  useDebounceBackPress(() => {
    mpDispatch({ type: 'GO_BACK' });
    return true;
  });

  // Payment gets just the chosen quote, or an empty list before there is one, so it can't sell a
  // route other than the one on show. While the service is closed the payment flow isn't mounted
  // at all.
  const footer = isServiceable ? (
    <FrfsPaymentFlow
      {...ride.codes}
      quotes={quote ? [quote] : []}
      routeCode={quote?.routeCode}
      serviceTier={quote?.serviceTierType}
      isSearchLoading={search.isLoading}
      observingFailures={search.observingFailures}
      refetchSearch={search.refetch}
      renewQuotes={search.renew}
      frfsPaymentCallbacks={{ onConfirmingChange: ride.setIsConfirming }}
    />
  ) : (
    <ExploreOtherServices
      vehicleType={params.vehicleType}
      onExploreOtherServices={() => mpDispatch({ type: 'GO_BACK_TO_SEARCH' })}
    />
  );
  return (
    <>
      <DirectBookingUI ride={ride} mapData={journeyMapData} footer={footer} />
      {sheet && leg && (
        <ShownSheet backgroundColor={theme.page} onClose={() => mpDispatch({ type: 'CLOSE_SHEET' })}>
          {sheet === 'viaPoints' && <ViaChoice ride={ride} />}
          {sheet === 'busRoutes' && <BusRouteChoice leg={leg} mpDispatch={mpDispatch} />}
          {sheet === 'metroStations' && (
            <MetroStationChoice leg={leg} mapEntries={journeyMapData[leg.order]} mpDispatch={mpDispatch} />
          )}
        </ShownSheet>
      )}
    </>
  );
}
