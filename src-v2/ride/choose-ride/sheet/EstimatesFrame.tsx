/*
 * Lays out the sheet of ride options: header, list and footer, or a notice where there are no
 * fares to show. `state` picks what stands in the middle, while `options` and `transit` supply the
 * rows. Each press in a card or a notice leaves through `onAction`, so nothing is booked or
 * fetched here. The frame itself looks after scroll position, row order and whether the header
 * stays fixed.
 */
import { BottomSheetScrollView, type BottomSheetScrollViewMethods } from '@gorhom/bottom-sheet';
import { type ComponentType, type ReactNode, useEffect, useEffectEvent, useRef } from 'react';
import { useWindowDimensions, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useRetryUnanswered } from '@/app/http/connection/use-retry-unanswered';
import { tailwind } from '@/design/styling/utility-classes';
import { useTranslate } from '@/i18n/translate';
import { CancellationChargesMark } from '../../booking/cancel/fee/CancellationChargesMark';
import { WhenFree } from '../../later/overlap/WhenFree';
import { CardEstimatesShimmer } from '../../search/cards/CardEstimatesShimmer';
import type { EstimateCardProps } from '../../search/cards/estimate-card';
import { chooseRideTexts as texts } from '../../search/choose-ride-texts';
import { LIST_SHARE } from '../../search/map/estimates-sheet-stops';
import { useEstimatesSheet } from '../../search/map/use-estimates-sheet';
import { offerKeyOf, type PricingItem } from '../../search/pricing/pricing-item';
import { searchError } from '../../search/request/ride-search-api';
import { WalkAndSave } from '../../search/walk/WalkAndSave';
import { SearchNotice, type SearchNoticeProps } from './SearchNotice';
import { SheetDragArea } from './SheetDragArea';
import { StaleFares } from './StaleFares';
import type { ChooseRideState, ChooseRideViewProps } from './view-props';

interface EstimatesFrameProps extends ChooseRideViewProps {
  header: ReactNode;
  Card: ComponentType<EstimateCardProps>;
  /** Of a card that isn't chosen. */
  cardSize: { height: number; gap: number };
  footer: ReactNode;
}

/** What header, toggle and footer take of the sheet as it opens. The rest is for the cards. */
const AROUND_LIST_DP = 270;
/** Journeys that aren't on top come after so many rides, where the rider still sees them. */
const RIDES_BEFORE_JOURNEYS = 2;
const NARROW_SCREEN = 390;
/** On a lower screen, such as an enlarged page, header and footer scroll with the list to leave it room. */
const LOW_SCREEN = 480;
/**
 * Ten characters. A longer fare such as "₹1,000–1,200", with twelve, makes the layout tight.
 */
const LONG_FARE = '₹999–1,000'.length;
const SHIMMERS = ['first', 'second', 'third', 'fourth'];

/** Stays the same when an option gets a new fare, also by a walk, so that its card isn't mounted anew. */
const getEstimateKey = (item: PricingItem) => `${item.serviceTierName} ${offerKeyOf(item)}`;

/**
 * States without an entry, such as `loading`, `refreshing`, `stale` and `options`, show rows
 * instead of a notice.
 */
const notices: Partial<
  Record<ChooseRideState, Pick<SearchNoticeProps, 'icon' | 'titleKey' | 'descriptionKey'>>
> = {
  none: { icon: 'search', titleKey: 'NoRidesNearby', descriptionKey: 'NoRidesNearbyDescription' },
  failed: { icon: 'alert', titleKey: 'FaresNotLoaded', descriptionKey: 'FaresNotLoadedDescription' },
  offline: { icon: 'wifi', titleKey: 'FaresNotLoaded', descriptionKey: 'CheckConnection' },
  tooLate: { icon: 'clock', titleKey: texts.PickupTimePassed, descriptionKey: texts.RideNowOrLater },
};

/**
 * What both designs share: the list between header and footer, and what stands in its place without fares.
 */
export function EstimatesFrame({ header, Card, cardSize, footer, ...view }: EstimatesFrameProps) {
  const { state, isSingleEstimate, options, ridesAbove, transit, onAction } = view;
  const t = useTranslate();
  const listStyle = useEstimatesSheet();
  const listRef = useRef<BottomSheetScrollViewMethods>(null);
  const { width, height } = useWindowDimensions();
  // One value for the whole list: a single long fare makes every card tight, so that they keep the
  // same proportions.
  const isTight = width < NARROW_SCREEN || options.some(({ card }) => card.fare.length > LONG_FARE);
  const isFilled = options.length > 0;
  // The first card that shows more than its plain form, or -1 when there is none.
  const unfolded = options.findIndex(
    ({ card }) => card.choices || (card.isSelected && card.isWomenDriverTier),
  );

  // Counts each card as `cardSize.height + cardSize.gap`, so with 73 and 9 card 2 starts at 164.
  // The ref is set only on the list with a fixed header. In the other layouts this does nothing.
  const scrollTo = (card: number, animated: boolean) =>
    listRef.current?.scrollTo({ y: card * (cardSize.height + cardSize.gap), animated });
  // Brings the chosen card into view as the last one in sight. With room for 200 points and steps
  // of 82, two cards fit. With three rides above the chosen one, the list goes to card 3 - 2 + 1 =
  // 2, which shows cards 2 and 3. With one ride above, it stays put. `Math.max` counts at least
  // one card in sight, even when the room is negative on a low screen.
  const showChosen = useEffectEvent(() => {
    const room = height * LIST_SHARE - AROUND_LIST_DP;
    const inSight = Math.max(1, Math.floor(room / (cardSize.height + cardSize.gap)));
    if (ridesAbove >= inSight) scrollTo(ridesAbove - inSight + 1, false);
  });
  // Runs when the list goes from empty to filled, not on each new choice or fare, so it doesn't
  // pull the list away from where the rider has scrolled. The effect event still reads the latest
  // values.
  useEffect(() => {
    if (isFilled) showChosen();
  }, [isFilled]);

  // Waits for the contents to change size, since an unfolding card makes the list longer. Index 0
  // is a valid card, hence the comparison with 0.
  const onListContentSizeChange = () => unfolded >= 0 && scrollTo(unfolded, true);

  const retry = () => onAction({ type: 'RETRY_CLICKED' });
  const error = searchError.useValue();
  const hasFailed = state === 'failed' || state === 'offline' || state === 'stale';
  // The error is handed over only in a failed state, so one left from an earlier search sets off
  // nothing once fares are there.
  const isUnanswered = useRetryUnanswered(hasFailed ? error : undefined, retry);
  // A failed search that went unanswered is worded as a connection problem, though `state` itself
  // stays `failed`.
  const notice = notices[state === 'failed' && isUnanswered ? 'offline' : state];
  const listPadding = { paddingHorizontal: 16, paddingBottom: 12, gap: cardSize.gap };
  const cards = options.map(({ item, card }, index) => (
    <Card key={getEstimateKey(item)} card={card} index={index} isTight={isTight} onAction={onAction} />
  ));
  const journeys = transit && (
    <transit.Journeys key="journeys" isSearching={state === 'loading' || state === 'refreshing'} />
  );
  // While loading, placeholders stand in for the cards. A refresh keeps the old cards and dims
  // them further down.
  const rows = state === 'loading' ? SHIMMERS.map(place => <CardEstimatesShimmer key={place} />) : cards;
  // Both sources of `rows` are new arrays in each render, so changing them in place is harmless.
  // With fewer than two rides, `splice` puts the journeys at the end.
  if (journeys) rows.splice(transit.isOnTop ? 0 : RIDES_BEFORE_JOURNEYS, 0, journeys);

  // A notice or a single estimate has no long list that would need the room.
  const scrollsWhole = height < LOW_SCREEN && !notice && !isSingleEstimate;
  const walk = state === 'options' && (
    <>
      <WhenFree />
      <WalkAndSave />
    </>
  );
  // A chosen journey brings its own footer, even beside a notice. The usual footer is left out
  // when a notice is shown.
  const end = transit?.isChosen ? <transit.JourneyFooter /> : !notice && footer;
  // The order of the cases matters: a notice wins over a single estimate, and that over both
  // scrolling forms. Journeys get a place of their own in state `none`, because the notice there
  // replaces the rows that would hold them.
  return (
    <Animated.View style={isSingleEstimate ? undefined : listStyle}>
      {!scrollsWhole && <SheetDragArea>{header}</SheetDragArea>}
      {!scrollsWhole && walk}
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
      ) : scrollsWhole ? (
        <BottomSheetScrollView style={tailwind.style('flex-1')}>
          {header}
          {walk}
          <View accessibilityRole="radiogroup" accessibilityLabel={t('ChooseARide')} style={listPadding}>
            {rows}
          </View>
          {end}
        </BottomSheetScrollView>
      ) : (
        <BottomSheetScrollView
          ref={listRef}
          accessibilityRole="radiogroup"
          accessibilityLabel={t('ChooseARide')}
          onContentSizeChange={onListContentSizeChange}
          style={[tailwind.style('flex-1'), { opacity: state === 'refreshing' ? 0.5 : 1 }]}
          contentContainerStyle={listPadding}
        >
          {rows}
        </BottomSheetScrollView>
      )}
      {state === 'options' && <CancellationChargesMark />}
      {!scrollsWhole && end}
    </Animated.View>
  );
}
