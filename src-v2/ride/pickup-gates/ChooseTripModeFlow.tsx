/*
 * Offers the two ways of taking the chosen ride and books the one selected. The ways are worked
 * out from the store's chosen pricing item and turned into options for the view. A selection goes
 * back to the store as estimate ids, so the chosen item, the map's gate line and the button's tier
 * name all follow from there. Where there is nothing to choose between, the rider is sent back to
 * the choice of ride.
 */
import { useEffect, useState } from 'react';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { gotoStage } from '@/app/session/goto-stage';
import { BottomSheetStage } from '@/app/session/session-enums';
import { selectSearchedSource } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { renewExpiredFares } from '../booking/confirm/confirm-ride';
import { useConfirmRide } from '../booking/confirm/use-confirm-ride';
import { openSummary } from '../choose-ride/confirm/open-summary';
import { useFreeTime } from '../later/overlap/use-free-time';
import { areShownFaresValid } from '../search/flow/fares-valid';
import { selectCardEstimate } from '../search/flow/use-card-choice';
import { useFareBasis } from '../search/flow/use-fare-basis';
import { pictureOf } from '../search/options/card-pictures';
import { fareOfCard } from '../search/options/price-display';
import { twoWaysOf } from '../search/options/trip-mode-groups';
import { isFixedFare } from '../search/pricing/pricing-item';
import { selectSearch, selectSelectedPricingItems } from '../search/record/search-selectors';
import { getWalkTimeMinutes, resolveGate } from '../search/request/pickup-gates';
import { ChooseTripModeView, type TripModeOption } from './ChooseTripModeView';
import { gateTexts } from './gate-texts';
import {
  badgeEntriesOf,
  buildAreaSubtitle,
  buildPickupBadges,
  buildQueueBadges,
  selectGateBadgeEntry,
} from './trip-mode-badges';
import { useGateLine } from './use-gate-line';

/**
 * The stage in which a rider at an airport or a station chooses between a pickup
 * at the gate and the taxi queue.
 */
export function ChooseTripModeFlow() {
  const search = useAppSelector(state => selectSearch(state));
  const [chosen] = useAppSelector(state => selectSelectedPricingItems(state));
  const source = useAppSelector(selectSearchedSource);
  const rider = useAppSelector(({ session }) => session.currentLocation);
  const basis = useFareBasis(search);
  const { confirm, isConfirming } = useConfirmRide();
  const { isFreeToBook, tellOfRideAhead, notice } = useFreeTime();
  const { isRunning, run } = useOneAtATime();
  const ways = chosen ? twoWaysOf(chosen, search.pricingItems) : [];

  // After a restart in the middle of booking, the choice of ride finds out what became of it.
  const [wasInterrupted] = useState(isConfirming);
  // The first value is kept from the first render, so a booking that is confirmed from here later
  // on doesn't count as interrupted. Without a chosen item the list of ways is empty, which leads
  // back as well.
  const isLost = wasInterrupted || ways.length === 0;
  useEffect(() => {
    if (isLost) gotoStage(BottomSheetStage.ChooseRide, 'chooseTripMode_no_options');
  }, [isLost]);

  const zone = source?.specialLocation;
  // An area that names no gate of the zone falls back to the gate of the pickup itself, and the
  // result is undefined when there is neither.
  const gateOf = (area?: string) => resolveGate(area, zone) ?? source?.gateInfo;
  useGateLine(rider, gateOf(chosen?.area));

  const options = ways.map((item): TripModeOption => {
    const gate = gateOf(item.area);
    // A fixed fare is what marks the taxi queue. It decides the picture, the texts and which
    // badges are built.
    const isQueue = isFixedFare(item);
    const entry = selectGateBadgeEntry(badgeEntriesOf(zone?.id), gate?.id);
    return {
      id: item.tripMode,
      picture: isQueue ? 'taxi' : pictureOf(item, []),
      titleKey: isQueue ? gateTexts.JoinTaxiQueue : gateTexts.PickupAtGate,
      subtitle: buildAreaSubtitle(
        isQueue ? gateTexts.JoinTaxiQueueSubtitle : gateTexts.PickupAtGateSubtitle,
        gate?.name,
      ),
      price: fareOfCard([item], basis).fare,
      badges: (isQueue ? buildQueueBadges : buildPickupBadges)(getWalkTimeMinutes(rider, gate?.point), entry),
    };
  });
  // The order matters. Expired fares are only renewed, so this press books nothing and the rider
  // can see the new price first. With valid fares, a summary that opens ends the press too. Only
  // then is the rider's free time checked, and a ride is confirmed if that check passes.
  const book = () =>
    run(async () => {
      if (!areShownFaresValid()) renewExpiredFares();
      else if (!openSummary(chosen) && (await isFreeToBook())) await confirm(tellOfRideAhead);
    });
  return (
    <>
      <ChooseTripModeView
        options={options}
        selectedId={chosen?.tripMode}
        tierName={chosen?.serviceTierName}
        isBooking={isConfirming || isRunning}
        onSelect={mode =>
          selectCardEstimate(ways.filter(({ tripMode }) => tripMode === mode).map(({ id }) => id))
        }
        onConfirm={book}
      />
      {notice}
    </>
  );
}
