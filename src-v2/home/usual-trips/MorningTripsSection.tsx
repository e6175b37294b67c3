/*
 * Draws the section of usual trips on the home screen: a heading for the part of the day, one
 * large card for the first suggestion and a row for each further one. A single hook gathers the
 * suggestions, the next departure and the distance to the boarding stop, and hands them on as
 * ready props, so the component only lays them out. Heading and rows depend on the first trip:
 * while that has no card data, nothing is drawn at all.
 */
import { View } from 'react-native';
import { hourInCity } from '@/app/time/city-clock';
import { serverNow } from '@/app/time/each-second';
import { useEachSecond } from '@/app/time/use-each-second';
import { LineIcon } from '@/design/icons/LineIcon';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { distanceMetres, fromLatLng } from '@/maps/geometry/spherical-geometry';
import { openQuickTrip } from '../quick-trips/open-quick-trip';
import { useQuickTrip } from '../quick-trips/use-quick-trip';
import { useSeenPosition } from '../seen-position';
import { NextBusTripCard } from './NextBusTripCard';
import { SecondaryTripRow } from './SecondaryTripRow';
import { buildSecondaryTripRowData } from './trip-card-data';
import { getTripsPeriod } from './trips-period';
import { useNextTrip } from './use-next-trip';
import { usualTripTexts as texts } from './usual-trip-texts';

const sun = ['M12 16a4 4 0 100-8 4 4 0 000 8z', 'M12 2.5v2M12 19.5v2M2.500 12h2M19.500 12h2'];
const periods = {
  morning: {
    textKey: texts.Morning,
    glyph: ['M3 18h18', 'M7 18a5 5 0 0110 0', 'M12 4v4M9.500 6L12 3.500 14.500 6'],
  },
  afternoon: { textKey: texts.Afternoon, glyph: sun },
  evening: { textKey: texts.Evening, glyph: ['M20 14.500A8.500 8.500 0 119.500 4a7 7 0 0010.500 10.500z'] },
};

function Heading() {
  const theme = useTheme();
  const t = useTranslate();
  // The hour is the city's, taken from the server's time, so the phone's own time zone doesn't
  // decide the word.
  const { textKey, glyph } = periods[useEachSecond(() => getTripsPeriod(hourInCity(serverNow())))];
  // Translated here and not by `Text`, because the same three words also make up the one label
  // that screen readers get for the whole heading, icons left out.
  const words = [texts.Your, textKey, texts.Trips].map(key => t(key));
  return (
    <View
      accessible
      accessibilityRole="header"
      accessibilityLabel={words.join(' ')}
      style={theme.style('flex-row flex-wrap items-center justify-center gap-1.5')}
    >
      <Text textWithoutTranslation={words[0]} type="subhead-700" />
      <LineIcon name={glyph} size={20} color={theme.warning} />
      <Text textWithoutTranslation={words[1]} type="subhead-700" />
      <LineIcon name="bus" size={17} />
      <Text textWithoutTranslation={words[2]} type="subhead-700" />
    </View>
  );
}

function useMorningTripsSection() {
  // With no suggestions `next` is undefined and `others` is empty. `useNextTrip` is still called,
  // since hooks must run in the same order on each render.
  const [next, ...others] = useQuickTrip();
  const trip = useNextTrip(next);
  const rider = useSeenPosition();
  // `nextTrip` needs both the suggestion and its card data. Without a known position
  // `stopDistanceMetres` stays undefined, and the card leaves the distance out.
  return {
    nextTrip: next &&
      trip && {
        trip,
        stopDistanceMetres: rider && distanceMetres(fromLatLng(rider), next.directBooking.fromStop),
        onPress: () => openQuickTrip(next),
      },
    secondaryTrips: others.map((other, index) => ({
      trip: buildSecondaryTripRowData(other, index),
      onPress: () => openQuickTrip(other),
    })),
  };
}

/** The trips that the rider usually takes at this time of day, the likeliest with its next departure. */
export function MorningTripsSection() {
  const theme = useTheme();
  const { nextTrip, secondaryTrips } = useMorningTripsSection();
  if (!nextTrip) return null;
  return (
    <View testID="usual-trips" style={theme.style('px-4 pt-6 gap-2.5')}>
      <Heading />
      <NextBusTripCard {...nextTrip} />
      {secondaryTrips.map(row => (
        <SecondaryTripRow key={row.trip.testIdPrefix} {...row} />
      ))}
    </View>
  );
}
