/*
 * Lets the rider choose and book a vehicle for one taxi leg. The rides found are copied into the
 * search record under the leg's search id, and each pick is written there too, so the coupon row
 * can work from that id alone. The list, its confirm button and the rate card come from the shared
 * choice query, whose choices are given a pick handler here.
 */
import { useEffect, useEffectEvent } from 'react';
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { Button } from '@/design/button/Button';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { CouponRow } from '@/ride/choose-ride/coupons/CouponRow';
import type { PricingItem } from '@/ride/search/pricing/pricing-item';
import { selectSelectedPricingItems } from '@/ride/search/record/search-selectors';
import { searchActions } from '@/ride/search/record/search-slice';
import { PaymentRow } from '@/ride/shared/PaymentRow';
import { LegChoice } from '../../journey/changes/LegChoice';
import type { ChooseRideProps } from '../../live/engine/rules/view-data';
import { liveTexts } from '../../live/live-texts';
import { screenTexts as texts } from '../../live/screen-texts';
import { useTaxiChoices } from '../../planning/sheets/TaxiChoice';

/**
 * Keeps the rides for a leg as a search of its own, since an offer's code belongs to a
 * search until its ride is booked.
 */
function useLegSearch(
  searchId: string,
  currentId: string | undefined,
  { items = [], data }: ReturnType<typeof useTaxiChoices>,
) {
  // An undefined item is passed on as an undefined payload, not as a list that holds undefined.
  const choose = (item: PricingItem | undefined) =>
    dispatch(searchActions.setSelectedPricingItems({ id: searchId, payload: item && [item] }));
  // As an effect event this reads the latest items and current id without making the effect depend
  // on them. The items are stored before the selection that refers to them.
  const keep = useEffectEvent(() => {
    dispatch(searchActions.setPricingItems({ id: searchId, payload: items }));
    choose(items.find(({ id }) => id === currentId));
  });
  const areFound = items.length > 0;
  // Runs when the list goes from empty to filled. A refresh that swaps one filled list for another
  // leaves this flag true, so it doesn't reset what the rider has picked.
  useEffect(() => {
    if (areFound) keep();
  }, [areFound]);
  // Choices and items are paired by position, so both lists must keep the same order and length.
  return data?.map((choice, at) => ({ ...choice, onPick: () => choose(items[at]) }));
}

/** The vehicles for a taxi leg that is still to be booked. */
export function ChooseLegRide({
  searchId,
  selectedQuoteId,
  destination,
  isLoading,
  mayBeBooked,
  hadNoDriver,
  onBook,
  onPressWalk,
}: ChooseRideProps) {
  const theme = useTheme();
  const query = useTaxiChoices(searchId, selectedQuoteId, onBook);
  const data = useLegSearch(searchId, selectedQuoteId, query);
  const isPicked = useAppSelector(state => selectSelectedPricingItems(state, searchId).length > 0);
  // If both flags are set, mayBeBooked wins and the text is the warning. Closing the choice books
  // the quote that was already selected, if there is one.
  return (
    <View style={theme.style('-mx-4 -mt-6')}>
      {(mayBeBooked || hadNoDriver) && (
        <Text
          textKey={mayBeBooked ? liveTexts.StepMayBeBooked : liveTexts.StepNoDriver}
          type="body-1"
          tone={mayBeBooked ? 'warning' : 'danger'}
          style={theme.style('px-4 pt-6 -mb-4')}
        />
      )}
      <LegChoice
        titleKey={texts.ChooseYourRideTo}
        titleArgs={[destination]}
        query={{ ...query, data }}
        currentId={selectedQuoteId}
        confirmKey={texts.BookRide}
        isConfirming={isLoading}
        onClose={() => selectedQuoteId && onBook(selectedQuoteId)}
      >
        {isPicked && <CouponRow searchId={searchId} />}
        <PaymentRow isBooking={isLoading || !!mayBeBooked} />
      </LegChoice>
      {query.rateCard}
      <Button
        type="link"
        size="md"
        testID="detail-walk-instead"
        textKey={texts.WalkInstead}
        disabled={isLoading}
        onPress={onPressWalk}
      />
    </View>
  );
}
