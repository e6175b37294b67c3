/*
 * Shows a train leg in the shared transit cell, with links to change the class and the via
 * station. Its rides are named by route, and the train number joins the name only while the
 * expected departure is the planned one.
 */
import { useEachSecond } from '@/app/time/use-each-second';
import { dotted } from '../../journey/LegRow';
import { planningTexts as texts } from '../../journey/planning-texts';
import type { TransitCellProps } from './leg-cell-props';
import { changeViaLink, railRides } from './rail-rides';
import { TransitLegCell } from './TransitLegCell';

/**
 * Left out, both count as allowed for a train, whereas the metro cell takes a missing
 * `canChangeVia` as false.
 */
export interface RailChanges {
  canChangeClass?: boolean;
  canChangeVia?: boolean;
}

export function TrainTransitCell({
  canChangeClass = true,
  canChangeVia = true,
  ...cell
}: TransitCellProps & RailChanges) {
  // `boardsAt` can move on to another departure as time passes, so it is compared each second, to
  // the exact millisecond. An unknown departure is NaN, which equals nothing, so the number stays
  // hidden.
  const { mpDispatch, legInfo, boardsAt } = cell;
  const legOrder = legInfo.order;
  // Only the planned train's number is known, not that of a later one.
  const isPlanned = useEachSecond(() => boardsAt() === Date.parse(legInfo.startTime));
  return (
    <TransitLegCell
      {...cell}
      rides={railRides(cell, line =>
        dotted(line.allAvailableRoutes[0] ?? line.routeCode, isPlanned && line.trainNumber),
      )}
      links={[
        canChangeClass && {
          textKey: texts.ChangeTrainClass,
          testID: 'leg-change-class',
          onPress: () => mpDispatch({ type: 'SHOW_VEHICLE_TIER_OPTIONS', legOrder }),
        },
        canChangeVia && changeViaLink(cell),
      ]}
    />
  );
}
