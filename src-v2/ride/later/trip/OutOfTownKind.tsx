/*
 * Shows one line for a trip of the fare product `INTERCITY`: one way as long as the session has no
 * drop time, otherwise a round trip with the day and time to be back by. For other fare products
 * it renders nothing.
 */
import { selectDropTime, selectFareProductType } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { Text } from '@/design/text/Text';
import { formatDayAndClock } from '@/i18n/formats/dates';
import { intercityTexts as texts } from '../intercity/intercity-texts';

/** Whether the trip out of town that is being put together leads back, too. */
export function OutOfTownKind() {
  const isOutOfTown = useAppSelector(selectFareProductType) === 'INTERCITY';
  const dropTime = useAppSelector(selectDropTime);
  if (!isOutOfTown) return null;
  return (
    <Text
      testID="out-of-town-kind"
      textKey={dropTime ? texts.RoundTripBackBy : texts.OneWay}
      args={dropTime ? [formatDayAndClock(dropTime)] : []}
      type="body-5"
    />
  );
}
