import { Text } from '@/design/text/Text';
import { OutOfTownKind } from '@/ride/later/trip/OutOfTownKind';
import { TimeAndDistanceMemo } from '../../shared/TimeAndDistanceMemo';
import type { ChooseRideViewProps } from './view-props';

/**
 * How long the trip is or when it starts, and whether one out of town leads back. While
 * fares are renewed, it says that.
 */
export function TripSummary({
  state,
  schedule,
  trip,
}: Pick<ChooseRideViewProps, 'state' | 'schedule' | 'trip'>) {
  if (state === 'refreshing') return <Text textKey="UpdatingFares" type="body-5" tone="muted" />;
  return (
    <>
      {schedule.kind === 'at' ? (
        <Text textKey="PickupScheduledFor" args={[schedule.label]} type="body-5" tone="muted" />
      ) : (
        trip && <TimeAndDistanceMemo {...trip} />
      )}
      <OutOfTownKind />
    </>
  );
}
