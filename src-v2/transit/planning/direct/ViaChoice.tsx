/*
 * Lets the rider pick another route for the ride. Each quote becomes a leg, the first train of
 * each leg is looked up in the timetables, and all of it is joined into one choice by the shared
 * index. The wayOf key names a choice, marks the current one and is what a confirmed choice sends
 * out.
 */
import { useMinute } from '@/app/time/use-each-second';
import { formatDistanceWithUnit } from '@/i18n/formats/distance';
import { useTranslate } from '@/i18n/translate';
import { type Choice, LegChoice } from '../../journey/changes/LegChoice';
import { dotted } from '../../journey/LegRow';
import { planningTexts as texts } from '../../journey/planning-texts';
import { formatArrivalTime } from '../../journey/time-texts';
import { legLines } from '../../legs/leg-ends';
import { TransitCost } from '../../modes/TransitCost';
import { getNextTwoTimes } from '../../network/departure-times';
import { wayOf } from '../../single-tickets/payment/quote-choice';
import { TransitIconWrapper } from '../../timetable/step-icons';
import { legInfoToTimetableRequests, useTimetables } from '../../timetable/use-timetables';
import { viaPointNameOf } from './leg-presenter';
import type { SingleMode } from './use-single-mode-flow';

/** The routes of a ride on rails, each with the next departures of its first train. */
export function ViaChoice({ ride }: { ride: SingleMode }) {
  const t = useTranslate();
  // Each route gets its index as order, because timetables are looked up by legOrder; with equal
  // orders the routes would share one entry.
  const legs = ride.routes.map((quote, order) => ({ ...ride.legOf(quote), order }));
  // A route without a request keeps its gap here, so that the index still fits ride.routes. Gaps
  // are dropped only from what is asked for.
  const firstTrains = legs.map(leg => legInfoToTimetableRequests([leg]).at(0));
  const { legTimetables } = useTimetables(firstTrains.filter(request => request !== undefined));

  const now = useMinute();

  const data = ride.routes.map((quote, index): Choice => {
    const lines = legLines(legs[index]) ?? [];
    // With a via point the title names it and the kind moves to the subtitle; without one the kind
    // is the title and isn't repeated.
    const [via, kind] = [viaPointNameOf(lines), t(lines.length > 1 ? texts.TrainSwitch : texts.DirectTrain)];
    const first = firstTrains[index];
    return {
      id: wayOf(quote),
      picture: <TransitIconWrapper journeyType={ride.leg?.travelMode ?? ''} />,
      fare: <TransitCost cost={quote.price} type="callout" />,
      title: via ? t(texts.ViaStations, [via]) : kind,
      subtitle: dotted(via && kind, !!quote.distance && formatDistanceWithUnit(quote.distance, 'Meter')),
      departures: getNextTwoTimes((first && legTimetables[first.legOrder]) ?? [], now)
        .map(formatArrivalTime)
        .join(', '),
      // Sends 0 for the leg of the ride; the orders given above serve the timetables alone.
      onConfirm: () =>
        ride.mpDispatch({
          type: 'SELECT_ALTERNATE_JOURNEY_LEG',
          legOrder: 0,
          newJourneyLegId: wayOf(quote),
        }),
    };
  });
  return (
    <LegChoice
      titleKey={texts.ChooseYourRoute}
      query={{ data, isError: false, refetch: ride.search.refetch }}
      currentId={ride.quote && wayOf(ride.quote)}
      onClose={() => ride.mpDispatch({ type: 'CLOSE_SHEET' })}
    />
  );
}
