import { planningTexts as texts } from '../planning-texts';
import { dotted } from './LegRow';
import type { TransitCellProps } from './leg-cell-props';
import { railRides } from './rail-rides';
import { TransitLegCell } from './TransitLegCell';

export function TrainTransitCell(cell: TransitCellProps) {
  const { mpDispatch, legInfo } = cell;
  const legOrder = legInfo.order;
  return (
    <TransitLegCell
      {...cell}
      rides={railRides(cell, line => dotted(line.allAvailableRoutes[0] ?? line.routeCode, line.trainNumber))}
      links={[
        {
          textKey: texts.ChangeTrainClass,
          testID: 'leg-change-class',
          onPress: () => mpDispatch({ type: 'SHOW_VEHICLE_TIER_OPTIONS', legOrder }),
        },
        {
          textKey: texts.ChangeViaRoute,
          testID: 'leg-change-via',
          onPress: () => mpDispatch({ type: 'SHOW_VIA_POINTS_MODAL', legOrder }),
        },
      ]}
    />
  );
}
