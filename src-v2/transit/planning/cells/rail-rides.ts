/*
 * Turns a leg on rails into what its cell draws: the rides line by line, and the link that opens
 * the choice of another way. Colours and map entries are added per line; entries are matched by
 * position, so they must keep the order that linesInOrder gives.
 */
import type { LegRouteInfo } from '@/api/entities/transit/transit-bookings';
import type { LegLink } from '../../journey/LegRow';
import { planningTexts } from '../../journey/planning-texts';
import { getLineColorHex } from '../../modes/line-colors';
import { getMmStrokeColor } from '../../modes/modes';
import { linesInOrder } from '../map/journey-map-data';
import type { TransitCellProps } from './leg-cell-props';
import type { Ride } from './RideStops';

/** A ride for each line of a metro or suburban leg. */
export const railRides = (
  { legInfo, mapEntries }: TransitCellProps,
  nameOf: (line: LegRouteInfo) => string,
): Ride[] =>
  linesInOrder(legInfo).map((line, index) => ({
    ...line,
    name: nameOf(line),
    color: getLineColorHex(line.lineColorCode, line.lineColor, getMmStrokeColor(legInfo.travelMode)),
    mapEntry: mapEntries?.[index],
  }));

export const changeViaLink = ({ legInfo, mpDispatch }: TransitCellProps): LegLink => ({
  textKey: planningTexts.ChangeViaRoute,
  testID: 'leg-change-via',
  // The leg is named by its order, so orders must be unique among the legs that the receiver
  // holds.
  onPress: () => mpDispatch({ type: 'SHOW_VIA_POINTS_MODAL', legOrder: legInfo.order }),
});
