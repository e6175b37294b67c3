/*
 * Bridges the time between an accepted booking and the details that are still to come. A shimmer
 * stands for the first three seconds; after that, a text says what is awaited, with the chosen
 * options and the route below it. The options are found by way of the search that belongs to the
 * booking, so they can be shown before the driver is known.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { selectActiveRideSearchId, selectRideSearch } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { DrawnPicture } from '@/design/pictures/DrawnPicture';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { defineTexts } from '@/i18n/define-texts';
import { getBookAnyImage, pictureOf } from '../../search/options/card-pictures';
import { selectSelectedPricingItems } from '../../search/record/search-selectors';
import { TripRoute } from '../../shared/details/TripRoute';
import { RideConfirmedShimmer } from './RideConfirmedShimmer';

const texts = defineTexts({
  DriverHasAccepted: 'A driver has accepted. We’ll show who comes as soon as you’re online.',
  CodeIsToCome: 'Your cab is booked. Your code appears as soon as you’re online.',
});

/** On a good line it is known sooner who comes. */
const PATIENCE_MS = 3000;

/** Stands in the ride's sheet until its booking names the driver who has accepted, or the code to board with. */
export function UnnamedDriver({ bookingId }: { bookingId: string }) {
  const theme = useTheme();
  const [isLate, setIsLate] = useState(false);
  // Runs once per mount, so another `bookingId` doesn't start the wait again. The cleanup stops
  // the timer when the driver is named in time and this goes away.
  useEffect(() => {
    const timer = setTimeout(() => setIsLate(true), PATIENCE_MS);
    return () => clearTimeout(timer);
  }, []);
  const searchId = useAppSelector(state => selectActiveRideSearchId(state, bookingId));
  const items = useAppSelector(state => selectSelectedPricingItems(state, searchId));
  // Undefined when no options are known; the row with picture and names is then left out, and the
  // text and the route still show.
  const [first] = items;
  const isWithCode = useAppSelector(state => selectRideSearch(state, bookingId)?.isWithCode);
  // Has to come after the hooks above, which must run in the same order on each render.
  if (!isLate) return <RideConfirmedShimmer />;
  // `||` rather than `??`, so that an empty tier name falls back to the short description as well.
  // Several options share one joint picture and one line, their names joined by commas.
  const names = items.map(
    ({ serviceTierName, serviceTierShortDesc }) => serviceTierName || serviceTierShortDesc,
  );
  return (
    <View testID="unnamed-driver" aria-live="polite" style={theme.style('gap-4')}>
      <Text
        textKey={isWithCode ? texts.CodeIsToCome : texts.DriverHasAccepted}
        type="title-3"
        accessibilityRole="header"
      />
      {first && (
        <View style={theme.style('flex-row items-center gap-3')}>
          <View style={{ width: 64, height: 40 }}>
            <DrawnPicture name={items.length > 1 ? getBookAnyImage(items) : pictureOf(first, [])} />
          </View>
          <Text textWithoutTranslation={names.join(', ')} type="callout" style={theme.style('flex-1')} />
        </View>
      )}
      <TripRoute bookingId={bookingId} />
    </View>
  );
}
