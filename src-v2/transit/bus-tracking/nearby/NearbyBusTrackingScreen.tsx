import { use, useEffect } from 'react';
import { View } from 'react-native';
import { HardwareBackpressHandler } from '@/app/back-press/HardwareBackpressHandler';
import { goBack } from '@/app/routes/navigate';
import type { LatLngV2 } from '@/app/session/places';
import { useIsVisible } from '@/app/session/use-is-visible';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { ScalePressable } from '@/design/press/ScalePressable';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { floatingShadow } from '@/design/tokens/shadows';
import { useTranslate } from '@/i18n/translate';
import { fromLatLng } from '@/maps/geometry/spherical-geometry';
import { MapProvider } from '@/maps/MapProvider';
import { MapContext } from '@/maps/map-context';
import { busesOf } from '@/maps/nearby/nearby-buses';
import { useGetNearbyDriversQuery } from '@/maps/nearby/nearby-drivers-endpoint';
import { useStartingPoint } from '../map/use-starting-point';
import { TRACKING_POLL_MS } from '../serviceability/use-serviceability-poll';
import { trackingTexts as texts } from '../tracking-texts';
import { useNearbyBusAnnouncement } from './use-nearby-bus-announcement';
import { NEARBY_METRES, useNearbyBusTracking } from './use-nearby-bus-tracking';

const ZOOM = 15;

function NearbyBusTrackingUI({ isEmpty, onBack }: { isEmpty: boolean; onBack(): void }) {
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
      {isEmpty && (
        <View
          testID="no-live-buses"
          style={[
            theme.style('absolute left-0 right-0 top-14 px-4 py-3 rounded-2xl bg-surface'),
            floatingShadow,
          ]}
        >
          <Text textKey={texts.NoLiveBusesAround} type="body-2" />
        </View>
      )}
    </View>
  );
}

function NearbyBusTrackingFlow({ center }: { center: LatLngV2 }) {
  const { mapRef } = use(MapContext);
  const isVisible = useIsVisible();
  const { updateNearbyBusPositions } = useNearbyBusTracking(mapRef.current);
  const { data: nearbyDrivers } = useGetNearbyDriversQuery(
    { location: fromLatLng(center), radius: NEARBY_METRES, travelMode: 'Bus' },
    { pollingInterval: isVisible ? TRACKING_POLL_MS : 0 },
  );
  useEffect(() => {
    if (nearbyDrivers)
      updateNearbyBusPositions(
        busesOf(nearbyDrivers).map(({ vehicle, serviceType }) => ({ ...vehicle, serviceType })),
        center,
      );
  }, [nearbyDrivers, center, updateNearbyBusPositions]);
  useNearbyBusAnnouncement({ enabled: isVisible, nearbyDrivers });
  return (
    <NearbyBusTrackingUI isEmpty={!!nearbyDrivers && busesOf(nearbyDrivers).length === 0} onBack={goBack} />
  );
}

/** A map of the buses around the rider. */
export function NearbyBusTrackingScreen() {
  const center = useStartingPoint();
  return (
    <HardwareBackpressHandler>
      <View testID="nearby-bus-tracking" style={{ flex: 1 }}>
        <MapProvider mapId="NearByBusTracking" initialCoordinate={center} zoomLevel={ZOOM}>
          <NearbyBusTrackingFlow center={center} />
        </MapProvider>
      </View>
    </HardwareBackpressHandler>
  );
}
