/*
 * Offers a button that shares the ride, as long as the flow config allows it. Without
 * enableShareRide it takes no room at all.
 */
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { shareTrip } from '../share/share-trip';

/** What a rider on board wants at hand: somebody who follows the ride. */
export function RideActions({ rideId }: { rideId: string }) {
  const { enableShareRide } = useAppSelector(selectAppConfig).flowConfig;
  if (!enableShareRide) return null;
  // Whatever shareTrip returns is dropped, so the press handler doesn't wait for it.
  return (
    <Button
      type="secondary"
      textKey="ShareRide"
      testID="share-trip"
      eventName="share-trip"
      prefix={<LineIcon name="share" size={20} />}
      onPress={() => void shareTrip(rideId)}
    />
  );
}
