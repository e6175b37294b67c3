/*
 * Shows the coming buses in sections, one for each direction, with a button that opens or shortens
 * a long one. `toStopDirectionSections` does the choosing and cutting, given the selected stop,
 * the opened stops and the row limit. The component's own state is the set of opened stops, which
 * the button changes. Sections without routes are dropped, and if none is left a message stands in
 * for the list.
 */
import { useState } from 'react';
import { View } from 'react-native';
import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import { Button } from '@/design/button/Button';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { BusArrivalRow } from '../../buses/nearby/BusArrivalRow';
import { nearbyBusesTexts } from '../../buses/nearby/nearby-buses-texts';
import { type StopDirectionGroup, toStopDirectionSections } from '../../buses/nearby/stop-directions';
import { navigateToBusTracking } from '../../buses/open-bus-tracking';
import { trackingTexts } from '../../buses/tracking-texts';
import { NoBuses } from '../sheets/sheet-parts';

const VISIBLE_ROUTES = 6;

interface StopDirectionsProps {
  groups: readonly StopDirectionGroup[];
  selectedStopCode?: string;
  /**
   * Searched for the station to open tracking with. If no stop has the section's code, tracking
   * opens without one.
   */
  stops: readonly TransportStation[];
}

/** The buses of each direction at a stop. A long list is cut until the rider wants all of it. */
export function StopDirections({ groups, selectedStopCode, stops }: StopDirectionsProps) {
  const theme = useTheme();
  const [expandedStopCodes, setExpanded] = useState<ReadonlySet<string>>(new Set());
  const sections = toStopDirectionSections(groups, {
    selectedStopCode,
    expandedStopCodes,
    maxVisibleRoutes: VISIBLE_ROUTES,
  }).filter(({ routeCount }) => routeCount > 0);
  // Makes a new set each time, as React would see no change in one altered in place. From {A, B},
  // toggling B gives {A} and toggling C gives {A, B, C}.
  const toggle = (stopCode: string) => {
    const others = [...expandedStopCodes].filter(code => code !== stopCode);
    setExpanded(new Set(expandedStopCodes.has(stopCode) ? others : [...others, stopCode]));
  };

  if (sections.length === 0) return <NoBuses />;
  // Looks at the groups passed in and not at the sections, so a live bus in a direction that isn't
  // selected also counts. `every` is true for an empty list, so a group without buses has no say.
  const isNoneTracked = groups.every(({ buses }) => buses.every(bus => bus.isScheduled));
  const directions = sections.map(({ stopCode, towards, routes, hiddenRouteCount, canCollapse }) => {
    // One hidden route has a text of its own, while 4 use the plural with 4 as its argument. If
    // the section can collapse, the button takes the text for fewer routes instead.
    const moreKey = hiddenRouteCount === 1 ? nearbyBusesTexts.OneMoreRoute : nearbyBusesTexts.MoreRoutes;
    // Rows are keyed by route code, so a section must hold a route no more than once.
    return (
      <View key={stopCode} style={theme.style('-mx-4 pt-2')}>
        {!!towards && (
          <Text
            textKey={trackingTexts.TowardsStop}
            args={[towards]}
            type="callout-2"
            tone="muted"
            accessibilityRole="header"
            style={theme.style('px-4 pb-1')}
          />
        )}
        {routes.map(bus => (
          <BusArrivalRow
            key={bus.busRouteCode}
            bus={bus}
            testID={`bus-row-${bus.busRouteCode}`}
            eventName="bus_stop_route_tracking_bus_press"
            onPress={() =>
              navigateToBusTracking(
                bus.busRouteCode,
                bus.vehicleNumber,
                stops.find(stop => stop.code === stopCode),
              )
            }
          />
        ))}
        {(hiddenRouteCount > 0 || canCollapse) && (
          <Button
            type="secondary"
            size="sm"
            testID={`bus-rows-more-${stopCode}`}
            eventName="bus_stop_route_tracking_more_press"
            textKey={canCollapse ? nearbyBusesTexts.FewerRoutes : moreKey}
            args={[hiddenRouteCount]}
            style={theme.style('mx-4 mt-1')}
            onPress={() => toggle(stopCode)}
          />
        )}
      </View>
    );
  });
  return (
    <>
      {isNoneTracked && (
        <Text testID="no-bus-tracked" textKey={trackingTexts.NoBusIsTracked} type="body-4" tone="muted" />
      )}
      {directions}
    </>
  );
}
