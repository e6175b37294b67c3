import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { navigate } from '@/app/routes/navigate';
import type { ScreenProps } from '@/app/routes/screen-params';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { Screen } from '@/design/screen/Screen';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { navigateToBusTracking } from '../open-bus-tracking';
import { Chip } from '../sheets/Chip';
import { BusCard } from '../sheets/cards/BusCard';
import { BusesPending, NoBuses } from '../sheets/sheet-parts';
import { trackingTexts as texts } from '../tracking-texts';
import { type ComingBus, useBusStopRouteTrackingEffects } from './use-bus-stop-route-tracking-effects';

const TIER_ORDER = ['ORD', 'EXP', 'DLX', 'NON-AC', 'AC'];

function serviceTiersOf(buses: readonly ComingBus[]) {
  const tiers = [...new Set(buses.map(bus => bus.tier))].sort();
  return [
    ...TIER_ORDER.filter(tier => tiers.includes(tier)),
    ...tiers.filter(tier => !TIER_ORDER.includes(tier)),
  ];
}

/** The buses that are heading to a stop, narrowed by direction and by type. */
export function BusStopRouteTracking({ stopCode }: ScreenProps<'busStopRouteTracking'>) {
  const theme = useTheme();
  const t = useTranslate();
  const { stops, buses, error } = useBusStopRouteTrackingEffects(stopCode);
  const [activeStopCode, onDirectionSelect] = useState<string>();
  const [activeTier, onTierSelect] = useState<string>();
  // By the route's code, so that a chip keeps its words while the buses change places.
  const byRoute = [...(buses ?? [])].sort((a, b) => a.routeCode.localeCompare(b.routeCode));
  const directions = stops.flatMap(stop => byRoute.find(bus => bus.stop.code === stop.code) ?? []);
  const shown = buses?.filter(
    bus => (activeStopCode ?? bus.stop.code) === bus.stop.code && (activeTier ?? bus.tier) === bus.tier,
  );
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
      eventName="bus_stop_route_tracking_map"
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
              const code = direction?.stop.code;
              return (
                <Chip
                  key={code ?? 'all'}
                  testID={`bus_stop_route_tracking_direction_${code ?? 'all'}`}
                  eventName="bus_stop_route_tracking_direction_press"
                  eventProps={{ stopCode: code ?? 'all' }}
                  accessibilityRole="tab"
                  accessibilityLabel={direction ? undefined : 'All directions'}
                  text={direction?.towards ? t(texts.TowardsStop, [direction.towards]) : t(texts.All)}
                  isSelected={code === activeStopCode}
                  onPress={() => onDirectionSelect(code)}
                />
              );
            })}
          </View>
        </ScrollView>
        <ScrollView {...chipRow}>
          <View style={theme.style('flex-row gap-2')}>
            {[undefined, ...serviceTiersOf(byRoute)].map(tier => (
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
        {!shown && <BusesPending error={error} />}
        {shown?.length === 0 && <NoBuses />}
        {shown?.map(bus => (
          <BusCard
            key={bus.routeCode + bus.stop.code}
            option={bus}
            onPress={() => navigateToBusTracking(bus.routeCode, bus.vehicleId, bus.stop)}
          />
        ))}
      </View>
    </Screen>
  );
}
