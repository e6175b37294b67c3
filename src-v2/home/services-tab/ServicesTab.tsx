/*
 * Lays out the city's transit services as a grid of two columns. The store gives the services and
 * their order, `serviceItems` the picture, title and press action of each, and `useNearestStops`
 * the distance. That distance is a card's last line if it's known; otherwise the subtitle is, if
 * there is one.
 */
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { cardShadow } from '@/design/lists/card-shadow';
import { AnimatedImage } from '@/design/pictures/AnimatedImage';
import { Pressable } from '@/design/press/pressables';
import { Screen } from '@/design/screen/Screen';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { selectTransitServices } from '../services/service-option-list';
import { serviceItems } from './service-items';
import { servicesTexts } from './services-texts';
import { useNearestStops } from './use-nearest-stops';

/**
 * Two cards take 90 % of a row, which leaves room for the gap, and then grow to fill it. A third
 * would make 135 % and so wraps.
 */
const half = { flexGrow: 1, flexBasis: '45%' } as const;

/** All that the city offers besides the ride itself, with the way to the nearest stop of each kind. */
export function ServicesTab() {
  const theme = useTheme();
  // Tags without an entry go before the layout, so that the length counts just the cards drawn.
  // With five cards, the odd count adds an empty half, without which the fifth would grow over the
  // whole row.
  const services = useAppSelector(selectTransitServices).filter(({ serviceTag }) => serviceItems[serviceTag]);
  const kmToNearest = useNearestStops();
  return (
    <Screen isTab titleKey="ServicesTab" background="page">
      <View style={theme.style('flex-row flex-wrap gap-3')}>
        {services.map(({ serviceTag }) => {
          const item = serviceItems[serviceTag];
          // The filter has removed these already, but the type checker can't carry that over to
          // this lookup.
          if (!item) return null;
          // Undefined without a position, network data, vehicle type or stop. A distance of 0 is
          // still shown, hence the comparison with undefined below.
          const km = kmToNearest(item.vehicleType);
          return (
            <Pressable
              key={serviceTag}
              testID={`services-${serviceTag}`}
              eventName={`services-${serviceTag}`}
              accessibilityRole="button"
              onPress={item.onPress}
              style={[theme.style('p-4 gap-1 rounded-2xl bg-surface'), half, cardShadow]}
            >
              <AnimatedImage image={item.imgSrc} style={{ height: 56, width: 96 }} />
              <Text textKey={item.titleKey} type="subhead-1" />
              {km !== undefined ? (
                <Text
                  textKey={servicesTexts.StationKmAway}
                  args={[{ type: 'NUMBER', value: km, decimals: 2 }]}
                  type="body-subtext"
                  tone="muted"
                />
              ) : (
                item.subtitleKey && <Text textKey={item.subtitleKey} type="body-subtext" tone="muted" />
              )}
            </Pressable>
          );
        })}
        {services.length % 2 === 1 && <View style={half} />}
      </View>
    </Screen>
  );
}
