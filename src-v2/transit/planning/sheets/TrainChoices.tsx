/*
 * Offers two changes to a train leg: another class, or another way between its stations. Both ask
 * the backend for the alternatives by journey id and leg order, map the answer to choices for the
 * shared list, and dispatch the confirmed one. The mapped choices replace the query's raw data,
 * while its loading and error state passes through unchanged.
 */
import { useEachSecond, useMinute } from '@/app/time/use-each-second';
import { formatDistanceWithUnit } from '@/i18n/formats/distance';
import { formatCurrencyWithSymbol } from '@/i18n/formats/money';
import { useTranslate } from '@/i18n/translate';
import {
  useMultimodalJourneyIdOrderLegOrderGetBusTierOptionsGetQuery,
  useMultimodalJourneyIdOrderLegOrderSimilarJourneyLegsGetQuery,
} from '../../endpoints/leg-endpoints';
import { type Choice, LegChoice } from '../../journey/changes/LegChoice';
import { ALWAYS_FRESH, type LegSheetProps } from '../../journey/changes/leg-sheet-props';
import { viaPointOptions } from '../../journey/changes/via-point-options';
import { dotted } from '../../journey/LegRow';
import { planningTexts as texts } from '../../journey/planning-texts';
import { findNextAvailableTime } from '../../journey/time-texts';
import { ModeTile } from '../../modes/ModeIcon';
import { usePublicTransportUtils } from '../../network/use-public-transport-utils';

/**
 * True for digits alone, such as "12345". Letters, a dash or an empty code make it false, which
 * keeps such codes out of the subtitle.
 */
const isTrainNumber = (routeCode: string) => /^\d+$/.test(routeCode);

/** The classes of a suburban leg. */
export function TrainClassChoice({ journeyId, leg, mpDispatch }: LegSheetProps) {
  const { order: legOrder, legExtraInfo: info } = leg;
  const query = useMultimodalJourneyIdOrderLegOrderGetBusTierOptionsGetQuery(
    { journeyId, legOrder },
    ALWAYS_FRESH,
  );
  const { getRouteByCode } = usePublicTransportUtils();
  const now = useMinute();
  // Withheld during a refetch too, so that no choice from an earlier answer can be confirmed
  // meanwhile.
  const options = query.isFetching ? undefined : query.currentData?.options;
  // A class without a quote is dropped, since confirming sends the quote's id. Only the first
  // available route is described, and an empty list gives an empty code.
  const data = options?.flatMap(
    ({ quoteId, fare, availableRoutes: [routeCode = ''], ...tier }): Choice | [] =>
      quoteId
        ? {
            id: quoteId,
            picture: <ModeTile type="train" />,
            title: tier.serviceTierName ?? tier.serviceTier,
            subtitle: dotted(
              isTrainNumber(routeCode) && routeCode,
              getRouteByCode(routeCode)?.shortName,
              tier.serviceTierDescription,
            ),
            departures: findNextAvailableTime(tier.nextAvailableTimings, now)?.[0],
            isLive: tier.source === 'LIVE',
            fare: formatCurrencyWithSymbol(fare.amount, fare.currency),
            onConfirm: () => mpDispatch({ type: 'SELECT_AND_CHANGE_VEHICLE_TIER', legOrder, quoteId }),
          }
        : [],
  );
  return (
    <LegChoice
      titleKey={texts.ChooseYourClass}
      query={{ ...query, data }}
      currentId={info.tag === 'Subway' ? info.contents.selectedServiceTier?.quoteId : undefined}
      onClose={() => mpDispatch({ type: 'CLOSE_SHEET' })}
    />
  );
}

/**
 * The keys have to match the backend's switch types letter for letter, as they are looked up
 * directly.
 */
const switchTexts = {
  'Direct Train': texts.DirectTrain,
  'Station Switch': texts.StationSwitch,
  'Train Switch': texts.TrainSwitch,
};

/** The ways by train between the two stations of a leg. */
export function ViaRouteChoice({ journeyId, leg, mpDispatch }: LegSheetProps) {
  const t = useTranslate();
  const legOrder = leg.order;
  const { getStationByCode } = usePublicTransportUtils();
  const query = useMultimodalJourneyIdOrderLegOrderSimilarJourneyLegsGetQuery(
    { journeyId, legOrder },
    ALWAYS_FRESH,
  );
  const options = query.isFetching ? undefined : query.currentData?.journeyLegsInfo;
  // Whole minutes since the answer arrived, or 0 before there is one. After 150 seconds this is 2,
  // and 120 seconds are passed on below, so the value changes once a minute although it is worked
  // out more often.
  const minutesAgo = useEachSecond(() =>
    Math.floor((Date.now() - (query.fulfilledTimeStamp ?? Date.now())) / 60_000),
  );
  const data =
    options &&
    viaPointOptions(options, code => getStationByCode(code)?.name, minutesAgo * 60).map(
      ({ journeyLegId: id, viaPointName, distance, ...way }): Choice => {
        // Serves as the title when the way has no via point. Otherwise the via point is the title
        // and this moves to the subtitle.
        const kind = t(switchTexts[way.switchType]);
        return {
          id,
          picture: <ModeTile type="train" />,
          title: viaPointName ? t(texts.ViaStations, [viaPointName]) : kind,
          subtitle: dotted(
            viaPointName && kind,
            distance && formatDistanceWithUnit(distance.value, distance.unit),
          ),
          departures: way.arrivalTimes.join(', '),
          fare: formatCurrencyWithSymbol(way.price, leg.estimatedMinFare?.currency),
          // The option's own leg id is sent as the replacement, while the order says which leg of
          // the journey it replaces.
          onConfirm: () =>
            mpDispatch({ type: 'SELECT_ALTERNATE_JOURNEY_LEG', legOrder, newJourneyLegId: id }),
        };
      },
    );
  return (
    <LegChoice
      titleKey={texts.ChooseYourRoute}
      query={{ ...query, data }}
      currentId={leg.journeyLegId}
      onClose={() => mpDispatch({ type: 'CLOSE_SHEET' })}
    />
  );
}
