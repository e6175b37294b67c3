import { Text } from '@/design/text/Text';
import { TimeAndDistanceMemo } from './TimeAndDistanceMemo';
import type { ChooseRideViewProps } from './view-props';

/** One line on the trip: how long it is or when it starts. While fares are renewed, it says that. */
export function TripSummary({
  state,
  schedule,
  trip,
}: Pick<ChooseRideViewProps, 'state' | 'schedule' | 'trip'>) {
  if (state === 'refreshing') return <Text textKey="UpdatingFares" type="body-5" tone="muted" />;
  if (schedule.kind === 'at')
    return <Text textKey="PickupScheduledFor" args={[schedule.label]} type="body-5" tone="muted" />;
  return trip && <TimeAndDistanceMemo {...trip} />;
}
