/*
 * Offers rentals by the hour in a sideways row, followed by the clock tile. The cached fares are
 * turned into items by hourlyRentalsOf, and each item's duration is what a press hands to the
 * search.
 */
import { View } from 'react-native';
import { cardShadow } from '@/design/lists/card-shadow';
import { Image } from '@/design/pictures/Image';
import { hapticEffect } from '@/design/press/haptics';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { formatInOwnCurrency } from '@/i18n/formats/money';
import { useTranslate } from '@/i18n/translate';
import { startRental } from '@/places/search/start/start-search';
import { SidewaysSection } from '../content/section/SidewaysSection';
import { hourlyRentalsOf, type HourlyRentalItem as Item } from './fare-items';
import { fareTexts as texts } from './fare-texts';
import { RentalsClockTile } from './RentalsClockTile';
import { useFetchFareCache } from './use-fetch-fare-cache';

function HourlyRentalItem({ duration, image, fare, onPress }: Item & { onPress(): void }) {
  const theme = useTheme();
  const t = useTranslate();
  // One hour has a text of its own; other durations go into the plural text as a number.
  const title = duration === 1 ? t(texts.OneHourOfRental) : t(texts.HoursOfRental, [duration]);
  // Without a fare, or with one of 0, the tile speaks of low fares instead of naming a price.
  const price = fare ? t(texts.FareOnwards, [formatInOwnCurrency(fare)]) : t(texts.LowFares);
  // The label joins title and price into one phrase for a screen reader, which is why the row with
  // the icon and title is hidden from it.
  return (
    <Pressable
      testID="home_hourly_rental_item"
      eventName="home_hourly_rental_item"
      accessibilityRole="button"
      accessibilityLabel={t(texts.HourlyRentalButton, [title, price])}
      onPress={onPress}
      style={[theme.style('min-w-[120px] rounded-2xl bg-surface px-4 py-3 gap-1'), cardShadow]}
    >
      <View aria-hidden style={theme.style('flex-row items-center gap-2')}>
        <Image image={image} resizeMode="contain" style={{ width: 28, height: 20 }} />
        <Text textWithoutTranslation={title} type="subhead-1" />
      </View>
      <Text textWithoutTranslation={price} type="body-1" tone="muted" />
    </Pressable>
  );
}

/** Rentals by the hour, with the city's lowest fares. A press goes on to the pickup. */
export function HourlyRentals() {
  const items = hourlyRentalsOf(useFetchFareCache());
  // No items means no clock tile either, so the section vanishes as a whole.
  if (items.length === 0) return null;
  return (
    <>
      <SidewaysSection titleKey={texts.hourly_rental} testID="home_hourly_rentals">
        {items.map(item => (
          <HourlyRentalItem
            key={item.duration}
            {...item}
            onPress={() => {
              // The haptic effect comes first, so the press is felt before the search starts.
              hapticEffect('selection');
              // The duration is also the tile's key above, so two items must not share one.
              startRental(item.duration, 'home_hourly_rental');
            }}
          />
        ))}
      </SidewaysSection>
      <RentalsClockTile />
    </>
  );
}
