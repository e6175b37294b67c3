/*
 * Shows a sideways row of cards for trips to other cities and leads the rider to the one they
 * press. The cached fares and the recommendations from the city's config both go into
 * intercityTripsOf, which answers with one of the two lists. Each trip is then turned into a place
 * on offer, and its card's press hands that place to goTo. With no trips, which is also the case
 * while the fares load, the whole section is left out.
 */
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectCityConfig } from '@/config/selectors';
import { LineIcon } from '@/design/icons/LineIcon';
import { Image } from '@/design/pictures/Image';
import { PictureOrFallback } from '@/design/pictures/PictureOrFallback';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { formatInOwnCurrency } from '@/i18n/formats/money';
import { useTranslate } from '@/i18n/translate';
import { useGoToPlace } from '@/places/suggestions/use-go-to-place';
import { SidewaysSection } from '../content/section/SidewaysSection';
import { placeOnOffer } from '../places/place-on-offer';
import { DEFAULT_PICTURE, type IntercityTrip, intercityTripsOf } from './fare-items';
import { fareTexts as texts } from './fare-texts';
import { useFetchFareCache } from './use-fetch-fare-cache';

/**
 * The whole trip is spread into the card, but it reads just these three fields; the position stays
 * with the place that the press closes over.
 */
type IntercityItemProps = Pick<IntercityTrip, 'title' | 'image' | 'fare'> & { onPress(): void };

const WIDTH = 254;
/**
 * The picture takes 60 less than this, so 154, and the box with the words floats over the lower
 * edge of the card.
 */
const HEIGHT = 214;
const YELLOW = '#FFCF23';

/**
 * An image is either a web address or the name of a picture, as DEFAULT_PICTURE is. An address is
 * loaded with the default picture as its fallback; a name is drawn directly.
 */
const isAddress = (image: string) => /^https?:/.test(image);

function IntercityItem({ title, image, fare, onPress }: IntercityItemProps) {
  const theme = useTheme();
  const t = useTranslate();
  // A fare of 0 counts as unknown here: intercityTripsOf fills in 0 where the backend gave no
  // minimum, and the card then speaks of attractive fares instead of a price of zero.
  const price = fare ? t(texts.IntercityFareOnwards, [formatInOwnCurrency(fare)]) : t(texts.AttractiveFares);
  return (
    <View style={[theme.style('rounded-2xl overflow-hidden bg-infoSoft'), { width: WIDTH, height: HEIGHT }]}>
      <Pressable
        testID="home_intercity_item"
        eventName="home_intercity_item"
        accessibilityRole="button"
        accessibilityLabel={t(texts.IntercityTripButton, [title, price])}
        onPress={onPress}
        style={{ flex: 1 }}
      >
        <PictureOrFallback
          url={isAddress(image) ? image : undefined}
          resizeMode="cover"
          style={{ height: HEIGHT - 60 }}
        >
          <Image
            image={isAddress(image) ? DEFAULT_PICTURE : image}
            resizeMode="cover"
            style={{ width: '100%', height: '100%' }}
          />
        </PictureOrFallback>
        <View style={theme.style('absolute inset-x-2 bottom-2 rounded-xl bg-surface px-3 py-2 pe-20')}>
          <Text textWithoutTranslation={title} type="subhead-1" numberOfLines={1} />
          <Text textWithoutTranslation={price} type="body-1" tone="muted" numberOfLines={1} />
        </View>
      </Pressable>
      <Pressable
        testID="home_intercity_book_now"
        eventName="home_intercity_book_now"
        accessibilityRole="button"
        accessibilityLabel={t(texts.ClickHereToBookARide)}
        hitSlop={8}
        onPress={onPress}
        style={[
          theme.style('absolute end-5 bottom-5 w-14 h-8 rounded-full items-center justify-center'),
          { backgroundColor: YELLOW },
        ]}
      >
        <LineIcon name="arrow-right" size={18} color="#14171F" />
      </Pressable>
    </View>
  );
}

/** Trips to other cities. A press prepares a ride there. */
export function Intercity() {
  const recommended = useAppSelector(state => selectCityConfig(state, 'intercity_recommendations'));
  const trips = intercityTripsOf(useFetchFareCache(), recommended);
  const { goTo } = useGoToPlace();
  // This return must stay below the hooks, since React needs the same hooks to run in each render.
  if (trips.length === 0) return null;
  return (
    <SidewaysSection titleKey={texts.TripsToOtherCities} testID="home_intercity">
      {trips.map(trip => {
        // A trip has a title but no name, so the title is passed as one. Where no place comes of
        // it, the trip gets no card.
        const place = placeOnOffer({ ...trip, name: trip.title });
        return (
          place && <IntercityItem key={trip.title} {...trip} onPress={() => goTo(place, 'home_intercity')} />
        );
      })}
    </SidewaysSection>
  );
}
