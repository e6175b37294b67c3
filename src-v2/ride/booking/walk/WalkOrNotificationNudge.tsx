import { NotificationNudgeSlot } from '@/notifications/permission/NotificationNudgeCard';
import { useWalkNavigation } from './use-walk-navigation';
import { WalkToPickupCard } from './WalkDirections';

/** One slot of the waiting sheet: the way to the pickup, or without a walk the nudge for ride alerts. */
export function WalkOrNotificationNudge({ showNotificationNudge = true }) {
  const { toPickup, openDirections } = useWalkNavigation();
  if (toPickup) return <WalkToPickupCard leg={toPickup} onPress={openDirections} />;
  return showNotificationNudge ? <NotificationNudgeSlot /> : null;
}
