import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { useTheme } from '@/design/theme/theme';
import { useGlimraTranslation } from '@/i18n/translate';
import { shareTrip } from '../share/share-trip';

interface RideActionsProps {
  rideId: string;
  /** The driver is with the rider: nobody has to be called. */
  isOnBoard: boolean;
  onCall(): void;
}

/** What a rider wants at hand: the driver while waiting, and somebody who follows the ride. */
export function RideActions({ rideId, isOnBoard, onCall }: RideActionsProps) {
  const theme = useTheme();
  const { enableShareRide } = useAppSelector(selectAppConfig).flowConfig;
  const shareLabel = useGlimraTranslation('ShareRide');
  return (
    <View style={theme.style('flex-row gap-3')}>
      {!isOnBoard && (
        <View style={theme.style('flex-1')}>
          <Button
            textKey="CallDriver"
            testID="call-driver"
            eventName="call-driver"
            prefix={<LineIcon name="phone" size={20} color={theme.onPrimary} />}
            onPress={onCall}
          />
        </View>
      )}
      {enableShareRide && (
        <View style={isOnBoard && theme.style('flex-1')}>
          <Button
            type="secondary"
            textKey={isOnBoard ? 'ShareRide' : undefined}
            testID="share-trip"
            eventName="share-trip"
            accessibilityLabel={shareLabel}
            prefix={<LineIcon name="share" size={20} />}
            onPress={() => void shareTrip(rideId)}
          />
        </View>
      )}
    </View>
  );
}
