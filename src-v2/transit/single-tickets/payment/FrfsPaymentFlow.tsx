/*
 * Turns the quotes for one ride into a footer that offers exactly one thing at a time: a wait, a
 * retry, a ticket at the station, a ride on a pass, a choice of departure or a sale. The fitting
 * quote gives the passenger categories, the rider's counts make the passengers, and both make the
 * road that is handed to the purchase. Searching stays with the caller, which is asked for new
 * quotes when there is no fare or when a quote was already used.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { View } from 'react-native';
import type { FRFSQuoteAPIRes } from '@/api/entities/transit/ticket-quotes';
import { selectUserProfile } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { useEachSecond } from '@/app/time/use-each-second';
import { Button } from '@/design/button/Button';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { showToast } from '@/design/toast/show-toast';
import type { TextKey } from '@/i18n/english';
import { amountText } from '@/i18n/formats/money';
import { footerTexts } from '../../booking/footer/footer-texts';
import { LONG_BEFORE_MS } from '../../booking/footer/leg-on-sale';
import { PassNotValid } from '../../booking/footer/PassNotValid';
import { FooterSkeleton, PaymentFooterWithoutPPWidget } from '../../booking/footer/PaymentFooter';
import { ChooseDeparture } from '../../booking/journey/ChooseDeparture';
import { purchaseTexts } from '../../booking/purchase/purchase-texts';
import { selectIsQuoteUsed } from '../../booking/purchase/ticket-orders-slice';
import { usePurchase } from '../../booking/purchase/use-purchase';
import { RailwayPopUps } from '../../booking/railway/RailwayPopUps';
import { TicketAtStation } from '../../booking/railway/TicketAtStation';
import { useSoldAtStation } from '../../booking/railway/use-sold-at-station';
import { isPrebookedBusTier } from '../../buses/premium/premium-routes';
import { asAdultFare } from '../../legs/passengers/plain-fare';
import type { PaymentFooterUIConfig } from '../../legs/passengers/Stepper';
import { createLegCategorySelection, getMaxTicketsForLeg } from '../../legs/passengers/selections';
import { totalsOf } from '../../legs/passengers/totals';
import {
  type HeldPassengers,
  useFrfsCategorySelection,
} from '../../legs/passengers/use-frfs-category-selection';
import { modeOfVehicle } from '../../modes/modes';
import { useTimetables } from '../../timetable/use-timetables';
import { type OneRide, oneRideRoad } from './one-ride-road';
import { findAgain, fittingQuote } from './quote-choice';
import { isShownByCode, RideOnPass, usePassFor } from './RideOnPass';

interface FrfsPaymentFlowProps extends OneRide {
  /** The code of the bus that the rider is on. */
  busCode?: string;
  /** Where the ticket has to be for that route. */
  routeCode?: string;
  /** These five are what `useFrfsSearchAndPolling` gives. */
  quotes: readonly FRFSQuoteAPIRes[];
  isSearchLoading: boolean;
  /**
   * Leads to the retry only while there is no quote; a fitting quote is still sold.
   */
  observingFailures: boolean;
  refetchSearch(): void;
  /**
   * Must give the new quotes directly, since paying goes on with them without waiting for another
   * render.
   */
  renewQuotes(): Promise<readonly FRFSQuoteAPIRes[]>;
  maxTotalTickets?: number;
  heldPassengers?: HeldPassengers;
  paymentFooterUIConfig?: PaymentFooterUIConfig;
  frfsPaymentCallbacks?: {
    onFooterLayout?(height: number): void;
    /** The tier of the quote that is on sale. */
    onServiceTierResolved?(serviceTier: FRFSQuoteAPIRes['serviceTierType']): void;
    /** While `isConfirming` is true, the screen must not change the ride. */
    onConfirmingChange?(isConfirming: boolean): void;
  };
}

/**
 * A quote without categories, or with an empty list, is sold as a single adult fare at its own
 * price.
 */
const categoriesOf = (quote: FRFSQuoteAPIRes | undefined) =>
  quote?.categories?.length ? quote.categories : asAdultFare(quote?.priceWithCurrency);

/**
 * Whether the timetable has no bus within the time in which a ticket is surely good, as late in the evening.
 */
function useIsBusMuchLater(routeCode: string | undefined, stopCode: string | undefined, skip: boolean) {
  // The hook below has to be called on every render, so an unknown route or stop gives it an empty
  // request instead. The legOrder 0 is the key under which the times come back.
  const request =
    routeCode && stopCode ? [{ legOrder: '0', routeCode, stopCode, vehicleType: 'BUS' as const }] : [];
  const times = useTimetables(request, skip).legTimetables['0'] ?? [];
  return useEachSecond(() => {
    const now = serverNow();
    // An empty timetable proves nothing and gives false. Buses that have left don't count as near,
    // so a timetable whose last bus is gone gives true. One exactly LONG_BEFORE_MS away still
    // counts as near.
    return times.length > 0 && !times.some(({ time }) => time > now && time - now <= LONG_BEFORE_MS);
  });
}

interface Situation {
  quote: FRFSQuoteAPIRes | undefined;
  hasNoFare: boolean;
  isSoldAtStation: boolean;
  ridesOnPass: boolean;
  lacksTrip: boolean;
}

/** What the footer offers for the ride as it stands. */
function offerIn({ quote, hasNoFare, isSoldAtStation, ridesOnPass, lacksTrip }: Situation) {
  // A quote comes before any failure: hasNoFare matters only where there is nothing to sell.
  if (!quote) return hasNoFare ? 'noFare' : 'loading';
  // The order decides where several hold. Sale at the station excludes all the rest, and a pass
  // makes a ticket needless before a departure is asked for.
  if (isSoldAtStation) return 'atStation';
  if (ridesOnPass) return 'onPass';
  return lacksTrip ? 'chooseDeparture' : 'forSale';
}

function NoFare({ onRetry }: { onRetry(): void }) {
  const theme = useTheme();
  return (
    <View style={theme.style('flex-row items-center gap-3')}>
      <Text
        textKey={footerTexts.TicketFareNotLoaded}
        type="body-1"
        accessibilityRole="alert"
        aria-live="assertive"
        style={theme.style('flex-1')}
      />
      <Button textKey="Retry" testID="fare-retry" onPress={onRetry} />
    </View>
  );
}

/** The footer that sells the tickets of one ride, from the fare to the payment's result. */
export function FrfsPaymentFlow({
  busCode,
  routeCode,
  quotes,
  isSearchLoading,
  observingFailures,
  refetchSearch,
  renewQuotes,
  maxTotalTickets,
  heldPassengers,
  paymentFooterUIConfig,
  frfsPaymentCallbacks: callbacks,
  ...ride
}: FrfsPaymentFlowProps) {
  const theme = useTheme();
  const { bottom } = useSafeAreaInsets();
  const { vehicleType, seatIds } = ride;
  const { isBuying, buy, question } = usePurchase();
  // While a search runs, no earlier quote may be shown or paid, so it counts as none and the
  // passengers fall back with it.
  const quote = isSearchLoading
    ? undefined
    : fittingQuote(quotes, { routeCode, serviceTier: ride.serviceTier });
  const categories = quote && categoriesOf(quote);
  const usualCap = getMaxTicketsForLeg(vehicleType === 'SUBWAY');
  // If the usual cap were 4 and the caller allowed 10, a SUBWAY ride would get 4 and a bus 10.
  const wantedCap = maxTotalTickets ?? usualCap;
  // The railway's limit holds whatever the caller allows.
  const maxTickets = vehicleType === 'SUBWAY' ? Math.min(wantedCap, usualCap) : wantedCap;

  // Chosen seats settle the number of passengers: three seats mean three tickets, and the rider
  // can change only who they are for.
  const isCountFixed = !!seatIds?.length;
  const { selections, hasLostSeats, handleCategoryQuantityChange } = useFrfsCategorySelection({
    categories,
    userGender: useAppSelector(selectUserProfile)?.gender,
    // A new quote keeps the rider's choice where it has the same categories.
    resetKey: categories?.map(({ categoryName }) => categoryName),
    initialQuantity: isCountFixed ? seatIds.length : 1,
    maxTickets,
    isCountFixed,
    held: heldPassengers,
  });
  // Takes the offer as an argument because paying may need the same counts at the prices of a
  // renewed quote.
  const passengersFor = (offer: FRFSQuoteAPIRes | undefined) =>
    createLegCategorySelection(
      categoriesOf(offer),
      selections,
      0,
      modeOfVehicle(vehicleType)?.travelMode ?? 'Bus',
    );
  const passengers = passengersFor(quote);

  const roadFor = (offer: FRFSQuoteAPIRes) => oneRideRoad(ride, offer, passengersFor(offer), refetchSearch);
  // Gives undefined, so returning it hands the purchase no road, just as when there is no quote.
  const refuse = (textKey: TextKey) => void showToast(textKey, { tone: 'danger' });
  const pay = () =>
    buy(async () => {
      if (!quote) return undefined;
      const road = roadFor(quote);
      // Read from the store at the moment of the press, not from the last render. A quote not yet
      // used for this subject goes straight to payment; only a used one has to be renewed.
      if (!selectIsQuoteUsed(store.getState(), quote.quoteId, road.subject)) return road;
      // A failed renewal becomes an empty list and so ends in the same message as one that brought
      // nothing.
      const renewed = await renewQuotes().catch(() => []);
      if (renewed.length === 0) return refuse(purchaseTexts.FRFSSomethingWentWrongTryAgain);
      const offer = findAgain(renewed, quote);
      if (!offer) return refuse(purchaseTexts.ChosenWayIsGone);
      const anew = roadFor(offer);
      // The rider agreed to the total on the screen. If two tickets came to 30 and the renewed
      // quote makes them 32, nothing is bought and a message says so.
      return anew.amount === road.amount ? anew : refuse(purchaseTexts.JourneyExpiredRefreshing);
    });

  // Reads the newest callback and tier, while the effect below runs only for a new quote.
  const reportTier = useEffectEvent(() => callbacks?.onServiceTierResolved?.(quote?.serviceTierType));
  useEffect(() => {
    if (hasLostSeats) showToast(footerTexts.SeatsForFewer, { tone: 'warning' });
  }, [hasLostSeats]);
  // The id is compared rather than the quote, so a new object for the same quote doesn't report
  // the tier again.
  const quoteId = quote?.quoteId;
  useEffect(() => {
    if (quoteId) reportTier();
  }, [quoteId]);
  const reportBuying = useEffectEvent((isConfirming: boolean) =>
    callbacks?.onConfirmingChange?.(isConfirming),
  );
  // Also runs on mount, so the caller first hears false.
  useEffect(() => void reportBuying(isBuying), [isBuying]);

  // Until a quote is there, the tier that the ride asks for decides.
  const isPrebooked = isPrebookedBusTier(quote?.serviceTierType ?? ride.serviceTier);
  // A bus ride without a trip or a seat to book. Only for such a ride are a pass, the boarding
  // stop and the timetable considered.
  const isBoardedAtOnce = vehicleType === 'BUS' && !ride.tripId && !isPrebooked;
  // A prebooked bus needs a trip, or the ticket would hold no
  // seat. Only a spot booking, made on board, goes without.
  const lacksTrip = isPrebooked && !ride.tripId && !ride.isSpotBooking;
  // A seat is booked whether or not a pass covers its bus.
  const pass = usePassFor(isBoardedAtOnce ? quote?.serviceTierType : undefined);
  // Set once the rider prefers a ticket to the pass. The pass stays on show, but its button to buy
  // goes and the sale appears below it.
  const [isBoughtDespitePass, setIsBoughtDespitePass] = useState(false);
  const ridesOnPass = !!pass && isShownByCode(pass) && !isBoughtDespitePass;
  // Quotes that came without a fitting one among them mean no fare. An empty list without a
  // reported failure still counts as loading, so the skeleton stays.
  const offer = offerIn({
    quote,
    hasNoFare: observingFailures || (!isSearchLoading && quotes.length > 0),
    isSoldAtStation: useSoldAtStation()(vehicleType),
    ridesOnPass,
    lacksTrip,
  });
  // The quote's stations run from boarding to the end of the ride, so the first and last are its
  // two stops. Without a quote both are undefined.
  const stops = quote?.stations ?? [];
  // Skipped for a rider whose bus is known by its code: they are on it already, and later buses
  // don't matter.
  const isBusMuchLater = useIsBusMuchLater(quote?.routeCode, stops[0]?.code, !isBoardedAtOnce || !!busCode);
  return (
    <View
      onLayout={({ nativeEvent }) => callbacks?.onFooterLayout?.(nativeEvent.layout.height)}
      style={[
        theme.style('px-4 pt-3 border-t border-fill'),
        { paddingBottom: bottom, backgroundColor: paymentFooterUIConfig?.backgroundColor ?? theme.surface },
      ]}
    >
      {pass && (
        <RideOnPass
          pass={pass}
          busCode={busCode}
          onBuyTicket={ridesOnPass ? () => setIsBoughtDespitePass(true) : undefined}
        />
      )}
      {!pass && isBoardedAtOnce && quote?.serviceTierType && (
        <PassNotValid
          tier={{ serviceTierType: quote.serviceTierType, serviceTierName: quote.serviceTierName }}
        />
      )}
      {offer === 'loading' && <FooterSkeleton />}
      {offer === 'noFare' && <NoFare onRetry={refetchSearch} />}
      {offer === 'atStation' && (
        <TicketAtStation vehicle={vehicleType} fare={amountText(totalsOf([passengers]).amount)} />
      )}
      {offer === 'chooseDeparture' && (
        <ChooseDeparture routeCode={quote?.routeCode} from={stops[0]} to={stops.at(-1)} />
      )}
      {offer === 'forSale' && (
        <PaymentFooterWithoutPPWidget
          legs={[{ ...passengers, maxTickets, isCountFixed, destination: stops.at(-1)?.name }]}
          onChange={(_, name, increment) => handleCategoryQuantityChange(name, increment)}
          paymentFooterUIConfig={paymentFooterUIConfig}
          busStop={isBoardedAtOnce ? stops[0] : undefined}
          isBusMuchLater={isBusMuchLater}
          isBuying={isBuying}
          question={question}
          onPay={pay}
        />
      )}
      {vehicleType === 'SUBWAY' && <RailwayPopUps onHandsetMoved={pay} />}
    </View>
  );
}
