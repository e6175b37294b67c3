/*
 * Builds the two sheets in which a rider picks another class or another route for a train ride.
 * Both turn the ride's quotes into rows and hand them to one shared sheet, which marks the current
 * quote. Confirming a row sends its quote id through `mpDispatch`, and closing the sheet goes the
 * same way.
 */
import type { FRFSQuoteAPIRes } from '@/api/entities/transit/ticket-quotes';
import { formatDistanceWithUnit } from '@/i18n/formats/distance';
import { useTranslate } from '@/i18n/translate';
import { formatArrivalTime } from '../../journey/time-texts';
import { legLines } from '../../legs/leg-ends';
import { ModeTile } from '../../modes/ModeIcon';
import { dotted } from '../../planning/cells/LegRow';
import { planningTexts as texts } from '../../planning/planning-texts';
import { type Choice, LegChoice } from '../../planning/sheets/LegChoice';
import { getNextTwoTimes } from '../../timetable/departure-times';
import { legInfoToTimetableRequests, useTimetables } from '../../timetable/use-timetables';
import { rupees } from '../passengers/totals';
import { viaPointNameOf } from './leg-presenter';
import type { SingleMode } from './use-single-mode-flow';

const rowOf = ({ quoteId, price }: FRFSQuoteAPIRes) => ({
  id: quoteId,
  picture: <ModeTile type="train" />,
  fare: rupees(price),
});

/**
 * The rows are at hand already, so they are wrapped as a query without an error. Fetching again
 * repeats the ride's own search.
 */
function QuoteChoice({
  ride,
  titleKey,
  data,
}: {
  ride: SingleMode;
  titleKey: typeof texts.Confirm;
  data: Choice[];
}) {
  return (
    <LegChoice
      titleKey={titleKey}
      query={{ data, isError: false, refetch: ride.search.refetch }}
      currentId={ride.quote?.quoteId}
      onClose={() => ride.mpDispatch({ type: 'CLOSE_SHEET' })}
    />
  );
}

export function ClassChoice({ ride }: { ride: SingleMode }) {
  const data = ride.classes.map(quote => ({
    ...rowOf(quote),
    title: quote.serviceTierName ?? quote.serviceTierType ?? '',
    // Classes and routes are confirmed with different actions, though both carry a quote id and
    // the one leg's order, 0.
    onConfirm: () =>
      ride.mpDispatch({ type: 'SELECT_AND_CHANGE_VEHICLE_TIER', legOrder: 0, quoteId: quote.quoteId }),
  }));
  return <QuoteChoice ride={ride} titleKey={texts.ChooseYourClass} data={data} />;
}

/** The routes of a train ride, each with the next departures of its first train. */
export function ViaChoice({ ride }: { ride: SingleMode }) {
  const t = useTranslate();
  // The place in the list serves as the leg's order, because the timetables are looked up by leg
  // order below. With one order for all, routes would share their departures.
  const legs = ride.routes.map((quote, order) => ({ ...ride.legOf(quote), order }));
  // A route may have no request. Its gap stays in this list, so that an index means the same route
  // in `routes`, `legs` and `firstTrains`; only the hook gets the list without gaps.
  const firstTrains = legs.map(leg => legInfoToTimetableRequests([leg]).at(0));
  const { legTimetables } = useTimetables(firstTrains.filter(request => request !== undefined));

  const data = ride.routes.map((quote, index): Choice => {
    const lines = legLines(legs[index]) ?? [];
    // With a via point, the title names it and the subtitle says whether the rider switches
    // trains. Without one, that kind moves up into the title and the subtitle has at most the
    // distance. Two lines count as a switch, one or none as direct.
    const [via, kind] = [viaPointNameOf(lines), t(lines.length > 1 ? texts.TrainSwitch : texts.DirectTrain)];
    const first = firstTrains[index];
    return {
      ...rowOf(quote),
      title: via ? t(texts.ViaStations, [via]) : kind,
      subtitle: dotted(via && kind, !!quote.distance && formatDistanceWithUnit(quote.distance, 'Meter')),
      departures: getNextTwoTimes((first && legTimetables[first.legOrder]) ?? [])
        .map(formatArrivalTime)
        .join(', '),
      onConfirm: () =>
        ride.mpDispatch({
          type: 'SELECT_ALTERNATE_JOURNEY_LEG',
          legOrder: 0,
          newJourneyLegId: quote.quoteId,
        }),
    };
  });
  return <QuoteChoice ride={ride} titleKey={texts.ChooseYourRoute} data={data} />;
}
