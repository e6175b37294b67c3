/*
 * Draws the sheet of ride options from the state it is given. The state decides between
 * placeholders, cards and a notice, and journeys by public transport may be put among the rows.
 * The choice is not held here: a press goes up through `onAction` and comes back as new props.
 * What the view does by itself is scroll, to show the chosen card when options arrive and to make
 * room for a card that opens.
 */
import { BottomSheetScrollView, type BottomSheetScrollViewMethods } from '@gorhom/bottom-sheet';
import { useEffect, useEffectEvent, useRef } from 'react';
import { View } from 'react-native';
import Animated from 'react-native-reanimated';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { JourneysAmongEstimates, ViewJourneyFooter } from '@/transit/options/JourneysAmongEstimates';
import { ChooseRideFooter } from './confirm/ChooseRideFooter';
import type { RideOption } from './flow/use-ride-options';
import { offerKeyOf, type PricingItem } from './pricing/pricing-item';
import { CARD_GAP, CARD_HEIGHT, CardEstimates } from './sheet/CardEstimates';
import { CardEstimatesShimmer } from './sheet/CardEstimatesShimmer';
import { ListExpandedView } from './sheet/ListExpandedView';
import { SearchNotice } from './sheet/SearchNotice';
import { StaleFares } from './sheet/StaleFares';
import type { RideSchedule } from './sheet/schedule-for';
import { TimeAndDistanceMemo } from './sheet/TimeAndDistanceMemo';
import { useEstimatesSheet } from './sheet/use-estimates-sheet';

/**
 * 'stale' and 'refreshing' can both show cards, the first after a failed search and the second
 * while fares are renewed. The last three replace the list with a notice.
 */
export type ChooseRideState = 'loading' | 'options' | 'refreshing' | 'stale' | 'none' | 'failed' | 'offline';

export type ChooseRideAction =
  | { type: 'CARD_CHOSEN'; items: readonly PricingItem[] }
  | { type: 'AMBULANCE_CHOSEN'; id: string }
  | { type: 'RETRY_CLICKED' }
  | { type: 'CHANGE_PICKUP_CLICKED' };

interface ChooseRideViewProps {
  state: ChooseRideState;
  /** The sheet is as high as its contents then. */
  isSingleEstimate: boolean;
  options: readonly RideOption[];
  /**
   * Holds more than one item when the chosen card stands for a group.
   */
  chosen: readonly PricingItem[];
  chosenName?: string;
  /** How many options stand before the chosen one. */
  ridesAbove: number;
  schedule: RideSchedule;
  /** Metres and seconds. */
  trip?: { distance: number; duration?: number };
  /** Given when journeys by public transport stand among the rides. */
  transit?: { isOnTop: boolean; isChosen: boolean };
  onAction(action: ChooseRideAction): void;
}

/** So many options are whole on screen when the sheet opens. */
const CARDS_IN_SIGHT = 5;
/** Journeys that aren't on top come after so many rides, where the rider still sees them. */
const RIDES_BEFORE_JOURNEYS = 2;
/**
 * The names serve as keys; their number is how many placeholders show while loading.
 */
const SHIMMERS = ['first', 'second', 'third', 'fourth'];

/**
 * Being offline shares its title with a failed search and differs in the advice. The keys are
 * states, so a new state with a notice needs an entry here and a place in the check that picks it.
 */
const notices = {
  none: { icon: 'search', titleKey: 'NoRidesNearby', descriptionKey: 'NoRidesNearbyDescription' },
  failed: { icon: 'alert', titleKey: 'FaresNotLoaded', descriptionKey: 'FaresNotLoadedDescription' },
  offline: { icon: 'wifi', titleKey: 'FaresNotLoaded', descriptionKey: 'CheckConnection' },
} as const;

/**
 * The gap is the one that the scroll position is reckoned with, so it has to stay the same
 * constant.
 */
const listPadding = { paddingHorizontal: 16, paddingBottom: 12, gap: CARD_GAP };

/** The sheet with the ride options. */
export function ChooseRideView(props: ChooseRideViewProps) {
  const { state, isSingleEstimate, options, chosen, chosenName, ridesAbove, schedule, trip, onAction } =
    props;
  const visiblePart = useEstimatesSheet();
  // Stays empty when the rows are drawn without a scroll view, as for a single estimate. Scrolling
  // then does nothing.
  const list = useRef<BottomSheetScrollViewMethods>(null);
  const isFilled = options.length > 0;

  // Counts on all cards above being closed and of equal height: the card with index 2 starts two
  // heights and two gaps down.
  const scrollTo = (card: number, animated: boolean) =>
    list.current?.scrollTo({ y: card * (CARD_HEIGHT + CARD_GAP), animated });
  // An effect event reads the latest `ridesAbove` without making the effect depend on it.
  // Otherwise the list would jump each time the rider chose another card.
  const showChosen = useEffectEvent(() => {
    // Scrolls just far enough to make the chosen card the last one in sight. With 5 rides above,
    // it goes to card 1, and cards 1 to 5 show; with 4 above, the chosen card is in sight already.
    if (ridesAbove >= CARDS_IN_SIGHT) scrollTo(ridesAbove - CARDS_IN_SIGHT + 1, false);
  });
  // Runs when the list goes from empty to filled, so it happens again if the options vanish and
  // return.
  useEffect(() => {
    if (isFilled) showChosen();
  }, [isFilled]);

  const notice = state === 'none' || state === 'failed' || state === 'offline' ? notices[state] : undefined;
  const retry = () => onAction({ type: 'RETRY_CLICKED' });
  // Pressing a card sends all the items behind it, not just the one it shows. The details open
  // under the selected card, and the scroll waits for their layout, since before that the list may
  // be too short to bring the card to the top. A variant is marked as selected when exactly one
  // item is chosen; for a group none is.
  const cards = options.map(({ item, card, behind }, index) => (
    <CardEstimates
      key={`${card.name} ${offerKeyOf(item)}`}
      card={card}
      onPress={() => onAction({ type: 'CARD_CHOSEN', items: behind })}
    >
      {card.isSelected && item.expandedData && (
        <View onLayout={() => scrollTo(index, true)}>
          <ListExpandedView
            expandedData={item.expandedData}
            selectedId={chosen.length === 1 ? chosen[0]?.id : undefined}
            onTagSelect={([id = '']) => onAction({ type: 'AMBULANCE_CHOSEN', id })}
          />
        </View>
      )}
    </CardEstimates>
  ));
  const { transit } = props;
  const journeys = transit && (
    <JourneysAmongEstimates key="journeys" isSearching={state === 'loading' || state === 'refreshing'} />
  );
  // Loading is the one state with placeholders. A refresh keeps the cards, which are dimmed
  // further down.
  const rows = state === 'loading' ? SHIMMERS.map(place => <CardEstimatesShimmer key={place} />) : cards;
  // Changing the array in place is fine, as it was made in this render. With four placeholders the
  // journeys become the third row; with a single card they come last, because `splice` stops at
  // the end of the list.
  if (journeys) rows.splice(transit.isOnTop ? 0 : RIDES_BEFORE_JOURNEYS, 0, journeys);

  // In the header a running refresh comes before a planned pickup, and that before the trip's
  // length. Journeys are drawn separately in the state 'none', because the notice takes the place
  // of the rows they were put into. The footer gives way to that of a chosen journey, and while
  // fares load or refresh it is shown but not ready.
  return (
    <Animated.View style={isSingleEstimate ? undefined : visiblePart}>
      <View style={tailwind.style('flex-row items-center justify-between px-4 pb-3')}>
        <Text textKey="ChooseARide" type="title-3" accessibilityRole="header" />
        {state === 'refreshing' ? (
          <Text textKey="UpdatingFares" type="body-5" tone="muted" />
        ) : schedule.kind === 'at' ? (
          <Text textKey="PickupScheduledFor" args={[schedule.label]} type="body-5" tone="muted" />
        ) : (
          trip && <TimeAndDistanceMemo {...trip} />
        )}
      </View>
      {state === 'stale' && <StaleFares onRetry={retry} />}
      {state === 'none' && journeys && <View style={listPadding}>{journeys}</View>}
      {notice ? (
        <SearchNotice
          {...notice}
          onRetry={retry}
          onChangePickup={() => onAction({ type: 'CHANGE_PICKUP_CLICKED' })}
        />
      ) : isSingleEstimate ? (
        <View style={listPadding}>{rows}</View>
      ) : (
        <BottomSheetScrollView
          ref={list}
          accessibilityRole="radiogroup"
          style={[tailwind.style('flex-1'), { opacity: state === 'refreshing' ? 0.5 : 1 }]}
          contentContainerStyle={listPadding}
        >
          {rows}
        </BottomSheetScrollView>
      )}
      {transit?.isChosen && <ViewJourneyFooter />}
      {!notice && !transit?.isChosen && (
        <ChooseRideFooter
          name={chosenName}
          chosen={chosen}
          isReady={state === 'options' || state === 'stale'}
        />
      )}
    </Animated.View>
  );
}
