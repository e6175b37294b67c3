/*
 * Shows a metro leg, which can consist of several rides on different lines, in the shared transit
 * cell. `railRides` builds the rides with the line names chosen here, and their number and map
 * entries decide which links are offered. The switch plan is local state, while the other changes
 * are handed to `mpDispatch` or to the shared via link.
 */
import { useState } from 'react';
import { useTranslate } from '@/i18n/translate';
import { planningTexts as texts } from '../../journey/planning-texts';
import { metroLineName } from '../../modes/line-names';
import { modeTexts } from '../../modes/mode-texts';
import type { TransitCellProps } from './leg-cell-props';
import { MetroSwitchRouteModal } from './MetroSwitchRouteModal';
import { changeViaLink, railRides } from './rail-rides';
import { TransitLegCell } from './TransitLegCell';

interface MetroTransitCellProps extends TransitCellProps {
  /** Its stations can be changed, which they can't where a bus or a train connects. */
  showMetroOptions: boolean;
  canChangeVia?: boolean;
}

export function MetroTransitCell({ showMetroOptions, canChangeVia = false, ...cell }: MetroTransitCellProps) {
  const t = useTranslate();
  const [isPlanOpen, setIsPlanOpen] = useState(false);
  // The name comes from `lineColor`, then from `lineColorCode`; a line with neither is called by
  // the translated word for metro.
  const rides = railRides(cell, line => {
    const color = line.lineColor ?? line.lineColorCode;
    return color ? metroLineName(color) : t(modeTexts.Metro);
  });
  const changeStations = {
    textKey: texts.ChangeStations,
    testID: 'metro-change-via-button',
    onPress: () => cell.mpDispatch({ type: 'SHOW_METRO_OPTIONS', legOrder: cell.legInfo.order }),
  };
  // Offered from two rides upwards, as a single ride has no change to plan.
  const viewPlan = {
    textKey: texts.ViewPlan,
    testID: 'view_plan_button',
    onPress: () => setIsPlanOpen(true),
  };
  // One ride without its full list of stops is enough to hide the station link.
  const areStationsKnown = rides.every(ride => ride.mapEntry?.fullStopsList);
  return (
    <>
      <TransitLegCell
        {...cell}
        rides={rides}
        links={[
          rides.length > 1 && viewPlan,
          canChangeVia && changeViaLink(cell),
          showMetroOptions && areStationsKnown && changeStations,
        ]}
      />
      {isPlanOpen && <MetroSwitchRouteModal rides={rides} onClose={() => setIsPlanOpen(false)} />}
    </>
  );
}
