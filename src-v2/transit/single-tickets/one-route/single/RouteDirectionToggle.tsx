/*
 * Shows a route's two ends and asks for the way back when pressed. It keeps no state: the press
 * only dispatches TOGGLE_ROUTE, and the owner of the route changes it.
 */
import type { TransportRoute } from '@/api/entities/transit/public-transport-data';
import { useTranslate } from '@/i18n/translate';
import { stopPickerTexts } from '../../picker/picker-texts';
import { RouteDirection } from '../../picker/RouteDirection';

interface RouteDirectionToggleProps {
  route: Pick<TransportRoute, 'longName' | 'reverseRoute'>;
  mpDispatch(action: { type: 'TOGGLE_ROUTE' }): void;
}

/** The two ends of a route, by its long name. */
export function RouteDirectionToggle({ route, mpDispatch }: RouteDirectionToggleProps) {
  const t = useTranslate();
  // "Domlur To Majestic" gives Domlur and Majestic. A name without " To " is all start and has an
  // empty end.
  const [start = '', end = ''] = (route.longName ?? '').split(' To ').map(name => name.trim());
  return (
    <RouteDirection
      testID="a02a9433-c756-4a8d-ae25-792f79b2b5c8"
      accessibilityLabel={t(stopPickerTexts.DoubleTapToReverseRoute, [start, end])}
      start={start}
      end={end}
      isEnabled={!!route.reverseRoute}
      onToggle={() => mpDispatch({ type: 'TOGGLE_ROUTE' })}
    />
  );
}
