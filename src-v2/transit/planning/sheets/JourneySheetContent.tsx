/*
 * Chooses the content of the journey screen's pop-up sheet from the sheet's kind. Three kinds
 * concern the whole journey and have their own cases; the others concern one leg, are looked up in
 * a table and share one set of props.
 */
import { BusRouteChoice } from '../../journey/changes/BusRouteChoice';
import type { JourneyDispatch, JourneySheet } from '../../journey/changes/journey-action';
import { EditTransit } from '../../preferences/EditTransit';
import type { JourneyMapData } from '../map/journey-map-data';
import type { JourneyPlan } from '../search/use-journey-plan';
import { AutoInfoPopUp, MultimodalWarningPopup, SwitchPopUp } from './JourneyPopUps';
import { MetroStationChoice } from './MetroStationChoice';
import { TaxiChoice } from './TaxiChoice';
import { TrainClassChoice, ViaRouteChoice } from './TrainChoices';

/**
 * The keys are the sheet kinds that carry a leg's order. A new kind needs an entry here or a case
 * of its own in the switch.
 */
const legSheets = {
  rideOptions: SwitchPopUp,
  chooseRide: TaxiChoice,
  busRoutes: BusRouteChoice,
  tiers: TrainClassChoice,
  viaPoints: ViaRouteChoice,
  metroStations: MetroStationChoice,
};

interface JourneySheetContentProps {
  sheet: JourneySheet;
  plan: JourneyPlan;
  journeyMapData: JourneyMapData;
  vehicleType?: string;
  mpDispatch: JourneyDispatch;
}

/** What the journey screen's one pop-up sheet holds. */
export function JourneySheetContent({
  sheet,
  plan,
  journeyMapData,
  vehicleType,
  mpDispatch,
}: JourneySheetContentProps) {
  const close = () => mpDispatch({ type: 'CLOSE_SHEET' });
  switch (sheet.kind) {
    case 'autoInfo':
      return <AutoInfoPopUp />;
    case 'warning':
      return (
        <MultimodalWarningPopup
          multimodalWarning={plan.warning?.kind}
          actualVehicleType={vehicleType}
          onPress={close}
        />
      );
    case 'preferences':
      return <EditTransit onClose={close} onEditTransitConfirmPress={plan.searchAgain} />;
    default: {
      const LegSheet = legSheets[sheet.kind];
      // Found by its order, not by its place in the list. While the journey's legs aren't loaded
      // there is no leg, and the sheet stays empty.
      const leg = plan.journey?.legs.find(({ order }) => order === sheet.legOrder);
      if (!leg || !plan.journeyId) return null;
      // The key mounts the sheet anew for another leg. Without it, state set at mounting, such as
      // the chosen metro stations, would carry over.
      return (
        <LegSheet
          key={leg.order}
          journeyId={plan.journeyId}
          leg={leg}
          mapEntries={journeyMapData[leg.order]}
          mpDispatch={mpDispatch}
        />
      );
    }
  }
}
