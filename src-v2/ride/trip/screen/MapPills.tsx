import { View } from 'react-native';
import { logEvent } from '@/app/analytics/log-event';
import { openGoogleMapsNavigation } from '@/app/links/sharing/google-maps';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useRide } from '../use-ride';

/** The buttons on top of the ride's map. */
export function MapPills({ bookingId }: { bookingId: string }) {
  const { top } = useSafeAreaInsets();
  const { ride, stops } = useRide(bookingId);
  if (ride?.status !== 'INPROGRESS') return null;
  const openMaps = () => {
    logEvent('VR_USER_RIDE_TRACK_GMAPS');
    openGoogleMapsNavigation(stops.at(-1), undefined, 'driving');
  };
  return (
    <View style={[tailwind.style('absolute flex-row gap-2'), { end: 16, top: Math.max(top, 16) }]}>
      <Pressable
        testID="ride_confirmed_open_maps"
        eventName="ride_confirmed_open_maps"
        accessibilityRole="button"
        onPress={openMaps}
        style={[
          tailwind.style('flex-row items-center gap-1.5 h-11 px-4 rounded-full bg-white'),
          { boxShadow: '0 2px 10px rgba(20, 23, 31, 0.16)' },
        ]}
      >
        <LineIcon name="map" size={18} />
        <Text textKey="Maps" type="body-1" />
      </Pressable>
    </View>
  );
}
