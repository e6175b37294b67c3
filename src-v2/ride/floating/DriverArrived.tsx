import { useEffect, useState } from 'react';
import Animated, { FadeIn, FadeOut } from 'react-native-reanimated';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { Image } from '@/design/pictures/Image';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useThemeColors } from '@/design/tokens/use-theme-colors';
import { useTranslate } from '@/i18n/translate';
import { rideLabels } from '../ride-labels';
import { isWaitingCharged } from '../stage/stage-table';
import { Badge } from './Badge';
import { useDynamicIsland } from './use-dynamic-island';

const PICTURE_MS = 2500;
const CHARGED = '#FF8B61';

interface DriverArrivedProps {
  /** Empty while there is no time to count. */
  displayIconValue: string;
  displayIconColor: string;
  isCharged: boolean;
  currentVehicleServiceTier: string;
}

/** The driver is there: first the vehicle, then the time that it has waited. */
function DriverArrived({
  displayIconValue,
  displayIconColor,
  isCharged,
  currentVehicleServiceTier,
}: DriverArrivedProps) {
  const t = useTranslate();
  const { driverArrived } = useAppSelector(selectAppConfig).assets;
  const { Floating_Waiting_Timer_Text_Color: color } = useThemeColors();
  const [isPictureDue, setIsPictureDue] = useState(true);
  useEffect(() => {
    const timer = setTimeout(() => setIsPictureDue(false), PICTURE_MS);
    return () => clearTimeout(timer);
  }, []);

  const isAuto = currentVehicleServiceTier === 'AUTO_RICKSHAW';
  return (
    <Badge color={isCharged ? CHARGED : displayIconColor}>
      {isPictureDue || !displayIconValue ? (
        <Animated.View exiting={FadeOut}>
          <Image
            image={isAuto ? driverArrived.auto : driverArrived.cab}
            accessibilityLabel={t(rideLabels.DriverAssignedImage)}
            // On its own, it would leave the button around it without a name.
            accessible={false}
            resizeMode="contain"
            style={{ width: 92, height: 54 }}
          />
        </Animated.View>
      ) : (
        // So low that a driver's message above the badge leaves it in sight on a small phone.
        <Animated.View entering={FadeIn} style={tailwind.style('items-center pt-3')}>
          <Text
            testID="waiting-time"
            textWithoutTranslation={displayIconValue}
            accessibilityLabel={t(rideLabels.WaitingTimeOf, [displayIconValue])}
            type="title-3"
            style={{ color, fontVariant: ['tabular-nums'] }}
          />
          <Text textKey={isCharged ? 'ChargesApply' : 'WaitingTime'} type="sub-body-600" style={{ color }} />
        </Animated.View>
      )}
    </Badge>
  );
}

/** The badge of a booking's waiting driver. It turns orange once waiting costs money. */
export function DriverArrivedWrapper({ bookingId }: { bookingId: string }) {
  const { stage, ...island } = useDynamicIsland(bookingId);
  return <DriverArrived {...island} isCharged={isWaitingCharged(stage)} />;
}
