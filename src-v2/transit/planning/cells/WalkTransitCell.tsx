/*
 * Shows a street leg in one of three states: a walk, a ride, or a ride the rider has skipped. The
 * state is derived from the leg's type and `isSkipped`, and decides title, fare, colour and links.
 * Nothing is changed locally: a press dispatches an action, and the new state arrives through the
 * props.
 */
import { logEvent } from '@/app/analytics/log-event';
import { formatDistanceWithUnit } from '@/i18n/formats/distance';
import { formatTimeFromSeconds } from '@/i18n/formats/times';
import { useTranslate } from '@/i18n/translate';
import { screenReader } from '@/platform/screen-reader/screen-reader';
import { transitTypeOfLeg } from '../../journey/journey-summary';
import { dotted, LegLinks, LegRow } from '../../journey/LegRow';
import { planningTexts as texts } from '../../journey/planning-texts';
import { getJourneyLegDestination } from '../../legs/leg-places';
import { tierNameOf } from '../../legs/leg-signature';
import { getTransitType, MODES } from '../../modes/modes';
import { legsFareText } from '../journey-fares';
import type { LegCellProps } from './leg-cell-props';

/** A leg on the street: a walk or a taxi ride, each of which can become the other. */
export function WalkTransitCell({
  legInfo,
  mpDispatch,
  isDataLoading,
  isSkipped,
}: LegCellProps & { isSkipped: boolean }) {
  const t = useTranslate();
  const { order: legOrder, estimatedDistance: distance, estimatedDuration } = legInfo;
  const type = transitTypeOfLeg(legInfo);
  const isWalk = type === 'walk';
  // False for a skipped ride as well as for a walk. Both therefore show no fare or colour and
  // offer to take a ride instead of ride options.
  const isRide = !isWalk && !isSkipped;
  const place = getJourneyLegDestination(legInfo);

  // A ride opens its options, while a walk and a skipped ride both send the same switch to 'Taxi',
  // which for the skipped one is the way back.
  const handleCellState = () => {
    mpDispatch(
      isRide ? { type: 'SHOW_RIDE_OPTIONS', legOrder } : { type: 'SWITCH_MODE', legOrder, newMode: 'Taxi' },
    );
    // Spoken right after the dispatch, without waiting for the leg to change, and only when the
    // leg was a walk.
    if (isWalk) screenReader.announce(t(texts.SwitchedToMode, [t(MODES[getTransitType('Taxi')].label)]));
    const action = isRide ? 'show_ride_options' : 'switch_mode';
    logEvent('ZV_WALK_TRANSIT_CELL_PRESS', { fromMode: type, toMode: isRide ? 'walk' : 'auto', action });
  };

  const tier = tierNameOf(legInfo);
  // The tier "Auto" is shown by its translated name.
  const vehicle = tier && tier !== 'Auto' ? tier : t(MODES[type].label);
  // The walk is checked first, so `isSkipped` makes no difference to a walk's link.
  const switchText = isWalk ? texts.TakeARide : isSkipped ? texts.AddRideBack : texts.RideOptions;
  // Shows at least one minute: 20 seconds or a missing duration count as 60, while 300 stays 300.
  // A missing distance is left out.
  const length = dotted(
    formatTimeFromSeconds(Math.max(60, estimatedDuration ?? 0), true),
    distance && formatDistanceWithUnit(distance.value, distance.unit),
  );
  return (
    <LegRow
      order={legOrder}
      type={type}
      title={isWalk ? t(texts.WalkToPlace, [place]) : t(texts.RideToPlace, [vehicle, place])}
      subtitle={isSkipped ? t(texts.RideIsSkipped) : length}
      fare={isRide ? legsFareText([legInfo]) : undefined}
      color={isRide ? MODES[type].stroke : undefined}
      isLoading={isDataLoading}
    >
      <LegLinks
        isDisabled={isDataLoading}
        links={[
          {
            textKey: switchText,
            testID: isRide ? 'leg-ride-options' : 'leg-take-auto',
            onPress: handleCellState,
          },
          isRide && {
            textKey: texts.SkipThisRide,
            testID: 'leg-skip-ride',
            // Offered only for a ride that is being taken. Once the skip is recorded, `isSkipped`
            // turns true and this link gives way to the one that adds the ride back.
            onPress: () => mpDispatch({ type: 'SKIP_RIDE', legOrder }),
          },
        ]}
      />
    </LegRow>
  );
}
