/*
 * Lists the buses that come to a stop, with two rows of chips to narrow them. The stop's code is
 * widened to the sides of the road, and the codes of these are polled. Each answer is narrowed in
 * steps: the groups that have buses give the direction chips, their buses give the type chips, and
 * the chosen type filters what goes to `StopDirections`. The chosen direction isn't applied here
 * but passed on to that component.
 */
import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { navigate } from '@/app/routes/navigate';
import type { ScreenProps } from '@/app/routes/screen-params';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { Screen } from '@/design/screen/Screen';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { AD_VIEW_UNIT_IDS } from '@/offers/ads/ad-units';
import { CityAdImage } from '@/offers/ads/city/CityAdImage';
import { filterByServiceTier, serviceTiersOf, towardsNameOf } from '../../buses/nearby/arrivals';
import { useNearbyBusesPoll } from '../../buses/nearby/use-nearby-buses-poll';
import { trackingTexts as texts } from '../../buses/tracking-texts';
import { usePublicTransportUtils } from '../../network/use-public-transport-utils';
import { useStartingPoint } from '../map/use-starting-point';
import { Chip } from '../sheets/Chip';
import { BusesPending } from '../sheets/sheet-parts';
import { StopDirections } from './StopDirections';

/**
 * The buses that are heading to a stop or to its namesake across the road, narrowed by direction and by type.
 */
export function BusStopRouteTracking({ stopCode }: ScreenProps<'busStopRouteTracking'>) {
  const theme = useTheme();
  const t = useTranslate();
  const network = usePublicTransportUtils();
  const rider = useStartingPoint();
  // A code from the route wins. Without one, the bus stop nearest to the starting point is worked
  // out on each render and not kept in state.
  const code = stopCode ?? network.getNearestStation(rider, 'BUS')?.code ?? '';
  const stops = network.getBusStopSides(code);
  const { groups, error } = useNearbyBusesPoll(stops.map(stop => stop.code));
  // The two choices are kept apart from the polled data, so a fresh answer doesn't reset them.
  const [activeStopCode, onDirectionSelect] = useState<string>();
  const [activeTier, onTierSelect] = useState<string>();
  // Before the first answer this is an empty list, so just the chips for "all" are there. `groups`
  // itself stays undefined, and the list below uses that to tell waiting from having no buses.
  const directions = (groups ?? []).filter(({ buses }) => buses.length > 0);
  // Taken before the type filter, so that choosing one type doesn't make the chips of the others
  // vanish.
  const tiers = serviceTiersOf(directions.flatMap(({ buses }) => buses));
  // A direction can end up with no buses here and still keep its chip, as the chips come from
  // `directions`. With two buses of one type and another type chosen, its group is passed on with
  // an empty list.
  const shown = directions.map(group => ({ ...group, buses: filterByServiceTier(group.buses, activeTier) }));
  // The negative margin widens the row beyond the content, and the equal padding brings the first
  // chip back in line with it.
  const chipRow = {
    horizontal: true,
    showsHorizontalScrollIndicator: false,
    style: theme.style('-mx-4 grow-0'),
    contentContainerStyle: theme.style('px-4'),
  };

  const mapButton = (
    <Button
      type="secondary"
      testID="bus_stop_route_tracking_map"
      textKey={texts.BusesNearYouOnMap}
      prefix={<LineIcon name="map" size={20} />}
      onPress={() => navigate('nearbyBusTracking')}
    />
  );
  return (
    <Screen
      testID="bus-stop-route-tracking"
      title={stops[0]?.name ?? t(texts.BusesNearYou)}
      footer={mapButton}
    >
      <View style={theme.style('gap-2.5')}>
        <ScrollView {...chipRow}>
          <View role="tablist" style={theme.style('flex-row gap-2')}>
            {[undefined, ...directions].map(direction => {
              // The leading undefined entry is the chip for all directions. Its code is undefined,
              // as `activeStopCode` is at first, so it starts out selected, and pressing it undoes
              // a choice. The type chips below work the same way.
              const { stopCode: directionCode, towards } = direction ?? {};
              return (
                <Chip
                  key={directionCode ?? 'all'}
                  testID={`bus_stop_route_tracking_direction_${directionCode ?? 'all'}`}
                  eventName="bus_stop_route_tracking_direction_press"
                  eventProps={{ stopCode: directionCode ?? 'all' }}
                  accessibilityRole="tab"
                  accessibilityLabel={direction ? undefined : t(texts.AllDirections)}
                  text={towards ? t(texts.TowardsStop, [towardsNameOf(towards)]) : t(texts.All)}
                  isSelected={directionCode === activeStopCode}
                  onPress={() => onDirectionSelect(directionCode)}
                />
              );
            })}
          </View>
        </ScrollView>
        <ScrollView {...chipRow}>
          <View style={theme.style('flex-row gap-2')}>
            {[undefined, ...tiers].map(tier => (
              <Chip
                key={tier ?? 'all'}
                testID={`bus_stop_route_tracking_tier_${tier ?? 'all'}`}
                eventName="bus_stop_route_tracking_tier_press"
                eventProps={{ tier: tier ?? 'all' }}
                accessibilityLabel={tier ? `${tier} buses` : 'All bus types'}
                text={tier ?? t(texts.AllBusTypes)}
                isSelected={tier === activeTier}
                onPress={() => onTierSelect(tier)}
              />
            ))}
          </View>
        </ScrollView>
        {!groups && <BusesPending error={error} />}
        {groups && <StopDirections groups={shown} selectedStopCode={activeStopCode} stops={stops} />}
        <CityAdImage
          viewUnitId={AD_VIEW_UNIT_IDS.TRACK_YOUR_BUSES_SCREEN}
          imageSource="transitBanner"
          additionalCondition={directions.length > 0}
          testID="track_your_buses_ad"
          eventName="track_your_buses_ad_press"
          adFill={{ radius: 12 }}
        />
      </View>
    </Screen>
  );
}
