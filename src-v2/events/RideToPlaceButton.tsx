/*
 * Offers a ride to a venue, for which the button needs the venue's coordinates. A press runs the
 * lookup through the one-at-a-time hook, which also drives the loading state. The lookup then ends
 * in one of two callbacks handed to the lead: a failure message, or the step to the home screen
 * where the search starts.
 */
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { logger } from '@/app/log/logger';
import { navigate } from '@/app/routes/navigate';
import { Button, type ButtonProps } from '@/design/button/Button';
import { tailwind } from '@/design/styling/utility-classes';
import { beginLead } from '@/design/toast/begin-lead';
import { tellFailure } from '@/design/toast/tell-failure';
import { getTranslationString } from '@/i18n/translate';
import { getLocationObjectAndServiceability } from '@/places/resolve/resolve-place';
import { startRideTo } from '@/places/search/start/start-search';
import { eventsTexts } from './events-texts';

interface RideToPlaceButtonProps extends Pick<ButtonProps, 'type' | 'testID' | 'eventProps'> {
  placeName: string;
  lat?: number;
  lon?: number;
}

/** The place is looked up at the press: merely showing it must not change where the rider is going. */
async function rideTo(placeName: string, lat: number, lon: number) {
  const lead = beginLead();
  // A rejected lookup is logged and becomes undefined, so it ends in the same failure branch as an
  // answer without a location.
  const found = await getLocationObjectAndServiceability(
    { tag: 'ByLatLong', contents: { lat, lon } },
    { heading: placeName, input: 'source' },
  ).catch(error => void logger.warn('The venue was not resolved:', error));
  if (!found?.location) return void lead(() => tellFailure(eventsTexts.RideToPlaceFailed));
  // The venue's own name replaces whatever title the lookup gave.
  const place = { ...found.location, title: placeName };
  const open = () => {
    navigate('homeTab_homeScreen');
    startRideTo(place, 'searchForRides_dest');
  };
  lead(open, { text: getTranslationString(eventsTexts.BookRidetoWithDestination, [placeName]) });
}

export function RideToPlaceButton({ placeName, lat, lon, ...button }: RideToPlaceButtonProps) {
  const { isRunning, run } = useOneAtATime();
  // Without both coordinates there is nothing to look up, so nothing is drawn; 0 counts as missing
  // too. The hook stays above this return, since hooks must run on every render.
  if (!lat || !lon) return null;
  return (
    <Button
      testID="book_ride_to_eventplace"
      {...button}
      eventName="book_ride_to_eventplace"
      textKey={eventsTexts.BookRidetoWithDestination}
      args={[placeName]}
      numberOfLines={2}
      textStyle={tailwind.style('px-3 text-center')}
      isLoading={isRunning}
      onPress={() => run(() => rideTo(placeName, lat, lon))}
    />
  );
}
