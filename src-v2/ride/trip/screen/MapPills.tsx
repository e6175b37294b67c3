import { View } from 'react-native';
import { logEvent } from '@/app/analytics/log-event';
import { LineIcon } from '@/design/icons/LineIcon';
import type { LineIconName } from '@/design/icons/line-icons';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { hapticEffect } from '@/design/press/haptics';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { floatingShadow } from '@/design/tokens/shadows';
import type { TextKey } from '@/i18n/english';
import { openGoogleMapsNavigation } from '@/links/sharing/google-maps';
import { driverNumbersOf } from '../call/driver-numbers';
import { useRide } from '../use-ride';

interface MapPillProps {
  /** Names its click event, too. */
  testID: string;
  icon: LineIconName;
  textKey: TextKey;
  onPress(): void;
}

const MapPill = ({ testID, icon, textKey, onPress }: MapPillProps) => {
  const theme = useTheme();
  return (
    <Pressable
      testID={testID}
      eventName={testID}
      accessibilityRole="button"
      onPress={onPress}
      style={[theme.style('flex-row items-center gap-1.5 h-11 px-4 rounded-full bg-surface'), floatingShadow]}
    >
      <LineIcon name={icon} size={18} />
      <Text textKey={textKey} type="body-1" />
    </Pressable>
  );
};

interface MapPillsProps {
  bookingId: string;
  onCall(): void;
}

/** The buttons on top of the ride's map. */
export function MapPills({ bookingId, onCall }: MapPillsProps) {
  const { top } = useSafeAreaInsets();
  const { booking, ride, stops } = useRide(bookingId);
  const openMaps = () => {
    logEvent('VR_USER_RIDE_TRACK_GMAPS');
    openGoogleMapsNavigation(stops.at(-1), undefined, 'driving');
  };
  const callForHelp = () => {
    hapticEffect('selection');
    onCall();
  };
  return (
    <View style={[tailwind.style('absolute flex-row gap-2'), { end: 16, top: Math.max(top, 16) }]}>
      {ride?.status === 'INPROGRESS' && (
        <MapPill testID="ride_confirmed_open_maps" icon="map" textKey="Maps" onPress={openMaps} />
      )}
      {driverNumbersOf(booking, ride).codeHelpNumber && (
        <MapPill testID="ride_confirmed_otp_help" icon="phone" textKey="MakeACall" onPress={callForHelp} />
      )}
    </View>
  );
}
