/*
 * Shows a map of nearby buses with a back button, a title and at times a notice floating over it.
 * The rider's position feeds a polled query, and each answer goes three ways: to the markers, to
 * the spoken announcement and to the choice of notice. The flow is a component of its own because
 * it reads the map from the context, which exists only below `MapProvider`. While the screen is
 * hidden, polling stops and the position is frozen.
 */
import { skipToken } from '@reduxjs/toolkit/query/react';
import { use, useEffect, useState } from 'react';
import { View } from 'react-native';
import { HardwareBackpressHandler } from '@/app/back-press/HardwareBackpressHandler';
import { goBack } from '@/app/routes/navigate';
import { selectCurrentLocationCoords } from '@/app/session/session-selectors';
import { useAppStateChange } from '@/app/session/use-app-state-change';
import { useIsVisible } from '@/app/session/use-is-visible';
import { useAppSelector } from '@/app/store/hooks';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { ScalePressable } from '@/design/press/ScalePressable';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { floatingShadow } from '@/design/tokens/shadows';
import type { TextKey } from '@/i18n/english';
import { useTranslate } from '@/i18n/translate';
import { fromLatLng } from '@/maps/geometry/spherical-geometry';
import { MapProvider } from '@/maps/MapProvider';
import { MapContext } from '@/maps/map-context';
import { busesOf } from '@/maps/nearby/nearby-buses';
import { useGetNearbyDriversQuery } from '@/maps/nearby/nearby-drivers-endpoint';
import { isLocationOff } from '@/places/location/location-permission';
import { TRACKING_POLL_MS } from '../../buses/serviceability/use-serviceability-poll';
import { trackingTexts as texts } from '../../buses/tracking-texts';
import { searchTexts } from '../../search/search-texts';
import { useStartingPoint } from '../map/use-starting-point';
import { useNearbyBusAnnouncement } from './use-nearby-bus-announcement';
import { NEARBY_METRES, useNearbyBusTracking } from './use-nearby-bus-tracking';

const ZOOM = 15;

/**
 * With `box-none` the row itself takes no touches, so the map can still be dragged between the
 * floating parts. The notice is placed absolutely, so it can come and go without shifting the
 * button or the title.
 */
function NearbyBusTrackingUI({ notice, onBack }: { notice?: TextKey; onBack(): void }) {
  const theme = useTheme();
  const t = useTranslate();
  const { top } = useSafeAreaInsets();
  const floating = [theme.style('h-11 items-center justify-center rounded-full bg-surface'), floatingShadow];
  return (
    <View pointerEvents="box-none" style={[theme.style('absolute left-4 right-4 flex-row gap-2'), { top }]}>
      <ScalePressable
        testID="nearby_bus_back_button"
        accessibilityLabel={t('Back')}
        onPress={onBack}
        style={[floating, { width: 44 }]}
      >
        <LineIcon name="arrow-left" size={20} />
      </ScalePressable>
      <View style={[floating, theme.style('px-4')]}>
        <Text textKey={texts.BusesNearYou} type="callout-1" accessibilityRole="header" />
      </View>
      {notice && (
        <View
          testID="no-live-buses"
          style={[
            theme.style('absolute left-0 right-0 top-14 px-4 py-3 rounded-2xl bg-surface'),
            floatingShadow,
          ]}
        >
          <Text textKey={notice} type="body-2" />
        </View>
      )}
    </View>
  );
}

function NearbyBusTrackingFlow() {
  const { mapRef } = use(MapContext);
  const isVisible = useIsVisible();
  const { updateNearbyBusPositions } = useNearbyBusTracking(mapRef.current);
  const latest = useAppSelector(selectCurrentLocationCoords)?.coords;
  // The position that the query uses. It is brought up to date during render, which makes React
  // render again at once, and the comparison ends that. It compares by reference, so the selector
  // must give the same object for as long as the position is unchanged, or rendering wouldn't
  // settle.
  const [rider, setRider] = useState(latest);
  // Behind another screen, a rider on their way would ask for buses that nobody sees.
  if (isVisible && rider !== latest) setRider(latest);
  // Without a position the query is skipped. An interval of 0 turns polling off but keeps the
  // subscription, so the last answer is still there when the screen comes back.
  const { data: nearbyDrivers } = useGetNearbyDriversQuery(
    rider ? { location: fromLatLng(rider), radius: NEARBY_METRES, travelMode: 'Bus' } : skipToken,
    { pollingInterval: isVisible ? TRACKING_POLL_MS : 0 },
  );
  // Runs for a new answer and also for a new position, so the buses already known are measured
  // again from where the rider is now.
  useEffect(() => {
    if (nearbyDrivers)
      updateNearbyBusPositions(
        busesOf(nearbyDrivers).map(({ vehicle, serviceType }) => ({ ...vehicle, serviceType })),
        rider,
      );
  }, [nearbyDrivers, rider, updateNearbyBusPositions]);
  useNearbyBusAnnouncement({ enabled: isVisible, nearbyDrivers });
  const [isOff, setIsOff] = useState(false);
  // Looked up again when the app becomes active, as the rider may have changed the setting outside
  // it.
  useAppStateChange({ onActive: () => void isLocationOff().then(setIsOff) });
  // False until the first answer, so an answer still on its way isn't taken for an empty one.
  const hasNoBuses = !!nearbyDrivers && busesOf(nearbyDrivers).length === 0;
  // A missing position comes first, since no buses are asked for without one.
  function notice() {
    if (!rider) return isOff ? 'LocationIsOff' : searchTexts.FindingYourLocationEllipsis;
    return hasNoBuses ? texts.NoLiveBusesAround : undefined;
  }
  return <NearbyBusTrackingUI notice={notice()} onBack={goBack} />;
}

/** A map of the buses around the rider, wherever they go. */
export function NearbyBusTrackingScreen() {
  // `useStartingPoint` is called inside the JSX but on every render and under no condition, so the
  // order of hooks holds.
  return (
    <HardwareBackpressHandler>
      <View testID="nearby-bus-tracking" style={{ flex: 1 }}>
        <MapProvider mapId="NearByBusTracking" initialCoordinate={useStartingPoint()} zoomLevel={ZOOM}>
          <NearbyBusTrackingFlow />
        </MapProvider>
      </View>
    </HardwareBackpressHandler>
  );
}
