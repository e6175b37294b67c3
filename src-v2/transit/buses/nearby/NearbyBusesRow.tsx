/*
 * Finds the rider's stop, polls its buses and shows them as a card with a heading and rows, a
 * placeholder or a notice. If the stop turns out to be a terminus, a second poll asks for the
 * other sides of the road and its result replaces the first. The chosen groups are merged into one
 * short list, and a tap on a row goes back to those groups to learn which side the bus calls at.
 */
import { useEffect } from 'react';
import { useWindowDimensions, View } from 'react-native';
import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import { setActiveFlowContext } from '@/app/analytics/flow-context-slice';
import { navigate } from '@/app/routes/navigate';
import { dispatch } from '@/app/store/store';
import { LineIcon } from '@/design/icons/LineIcon';
import { cardShadow } from '@/design/lists/card-shadow';
import { Shimmer } from '@/design/loading/Shimmer';
import { ScalePressable } from '@/design/press/ScalePressable';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { usePublicTransportUtils } from '../../network/use-public-transport-utils';
import { navigateToBusTracking } from '../open-bus-tracking';
import { type NearbyBusArrival, soonestOfAll } from './arrivals';
import { BusArrivalRow, NARROW } from './BusArrivalRow';
import { NearbyBusesNotice } from './NearbyBusesNotice';
import { nearbyBusesTexts as texts } from './nearby-buses-texts';
import { useNearbyStopAutoSelect } from './nearby-stops';
import { useNearbyBusesPoll } from './use-nearby-buses-poll';

/**
 * Applied after merging, so it counts different routes, not buses.
 */
const MOST_ROUTES = 5;

function StopHeading({ stop }: { stop: TransportStation }) {
  const theme = useTheme();
  const { width } = useWindowDimensions();
  return (
    <ScalePressable
      testID="nearby_buses_stop"
      onPress={() => navigate('busStopRouteTracking', { stopCode: stop.code })}
      style={theme.style('flex-row items-center gap-3 px-4 pt-4 pb-2')}
    >
      <View style={theme.style('w-9 h-9 rounded-full items-center justify-center bg-infoSoft')}>
        <LineIcon name="pin" size={18} color={theme.info} />
      </View>
      <View style={theme.style('flex-1')}>
        <Text textKey={texts.BusesAtYourStop} type="body-4" tone="muted" />
        <Text textWithoutTranslation={stop.name} type="subhead-1" numberOfLines={2} />
      </View>
      {/* On a narrow phone the stop's name needs the room. */}
      {width >= NARROW && <Text textKey={texts.SeeAllBuses} type="callout-2" tone="info" />}
      <LineIcon name="chevron-right" size={16} color={theme.info} />
    </ScalePressable>
  );
}

/**
 * Each placeholder has the size of a route tile, 60 by 44, so the tiles take its place without a
 * change of size.
 */
function BusesLoading() {
  const theme = useTheme();
  return (
    <View testID="nearby_buses_loading" style={theme.style('px-4 py-3 gap-4')}>
      {[0, 1, 2].map(row => (
        <View key={row} style={theme.style('flex-row items-center gap-3')}>
          <Shimmer width={60} height={44} borderRadius={12} />
          <View style={theme.style('flex-1')}>
            <Shimmer width="100%" height={36} borderRadius={10} />
          </View>
        </View>
      ))}
    </View>
  );
}

/**
 * The stop nearest to the rider, and the buses that are about to reach it or, at a
 * terminus, leave across the road.
 */
export function NearbyBusesRow({ onBusesShown }: { onBusesShown?(isShown: boolean): void }) {
  const theme = useTheme();
  const { width } = useWindowDimensions();
  const { stop, missing, retry: retryStop } = useNearbyStopAutoSelect();
  const sides = usePublicTransportUtils().getBusStopSides(stop?.code ?? '');
  // Hooks can't be called conditionally, so until a stop is known this polls an empty list.
  const atStop = useNearbyBusesPoll(stop ? [stop.code] : []);
  const isTerminus = atStop.groups?.some(group => group.isTerminus);
  // Stays empty until the first poll reports a terminus. With sides A and B and the rider at A, it
  // becomes [B].
  const across = isTerminus ? sides.flatMap(({ code }) => (code === stop?.code ? [] : code)) : [];
  const acrossTheRoad = useNearbyBusesPoll(across);
  // A terminus without another side keeps the results of its own stop. Error and retry come from
  // the same poll as the groups, so the button repeats the request that failed.
  const { groups, error, isRetrying, retry } = across.length > 0 ? acrossTheRoad : atStop;
  // Undefined until groups arrive, which means loading, while an empty list means no buses. The
  // merged list is sorted and has one bus for each route, so the cut keeps the soonest.
  const buses = groups && soonestOfAll(groups).slice(0, MOST_ROUTES);

  const hasBuses = !error && !!buses?.length;
  // Runs after the first render and whenever the flag or the callback changes, so a callback
  // created anew on each render is called after each one.
  useEffect(() => onBusesShown?.(hasBuses), [onBusesShown, hasBuses]);

  const track = (bus: NearbyBusArrival) => {
    dispatch(setActiveFlowContext('nearbyBusesRow'));
    // Compares by identity, which works because `soonestOfAll` passes the bus objects on uncopied.
    // Copying them there would lose the stop.
    const { stopCode } = groups?.find(group => group.buses.includes(bus)) ?? {};
    navigateToBusTracking(
      bus.busRouteCode,
      bus.vehicleNumber,
      sides.find(({ code }) => code === stopCode),
    );
  };
  // The first case that applies wins, so an error replaces the rows even while buses from an
  // earlier answer are still held, in line with `hasBuses`.
  const content = () => {
    // Of the reasons for a missing stop, only a network failure gets a retry.
    if (missing)
      return <NearbyBusesNotice kind={missing} onRetry={missing === 'network' ? retryStop : undefined} />;
    if (error) return <NearbyBusesNotice kind={error} onRetry={retry} isRetrying={isRetrying} />;
    if (!buses) return <BusesLoading />;
    if (buses.length === 0) return <NearbyBusesNotice kind="noBuses" />;
    // The route code can serve as key because the merged list holds each route once.
    return (
      <View style={theme.style('pb-2')}>
        {buses.map(bus => (
          <BusArrivalRow
            key={bus.busRouteCode}
            bus={bus}
            testID={`nearby_bus_${bus.busRouteCode}`}
            eventName="nearby_bus_press"
            singleLineDestination={width >= NARROW}
            onPress={track}
          />
        ))}
      </View>
    );
  };
  // The heading depends on the stop alone, so it stays above the placeholder and the notices too.
  return (
    <View testID="nearby_buses" style={[theme.style('rounded-3xl bg-surface overflow-hidden'), cardShadow]}>
      {stop && <StopHeading stop={stop} />}
      {content()}
    </View>
  );
}
