/*
 * Shows the row of nearby buses with an advertisement under it. The row reports whether it has
 * buses, and that one flag drives both the tutorial's start and the advertisement's extra
 * condition.
 */
import { useRef, useState } from 'react';
import { View } from 'react-native';
import { tailwind } from '@/design/styling/utility-classes';
import { AD_VIEW_UNIT_IDS } from '@/offers/ads/ad-units';
import { CityAdImage } from '@/offers/ads/city/CityAdImage';
import { NearbyBusesRow } from '@/transit/buses/nearby/NearbyBusesRow';
import { useStartTutorial } from '../tutorial/use-start-tutorial';

/** What leaves next from the stop nearest to the rider. */
export function BusesAtStop() {
  // Points the tutorial at the row alone, without the advertisement. Its View sets collapsable to
  // false because Android may otherwise drop a plain wrapper from the native tree, leaving nothing
  // to measure.
  const block = useRef<View>(null);
  const [hasBuses, setHasBuses] = useState(false);
  useStartTutorial(block, hasBuses);
  return (
    <View style={tailwind.style('px-4 pt-6')}>
      <View ref={block} collapsable={false}>
        <NearbyBusesRow onBusesShown={setHasBuses} />
      </View>
      <CityAdImage
        viewUnitId={AD_VIEW_UNIT_IDS.NEARBY_BUS_SECTION}
        imageSource="transitBanner"
        additionalCondition={hasBuses}
        testID="nearby_bus_section_ad"
        eventName="nearby_bus_section_ad_press"
        containerStyle={tailwind.style('pt-4')}
        adFill={{ radius: 12 }}
      />
    </View>
  );
}
