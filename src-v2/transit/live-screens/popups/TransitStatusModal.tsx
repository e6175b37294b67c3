/*
 * Keeps the rider informed about a bus, metro or train, from waiting at the stop to arriving. The
 * status picks a title and some sentences, which are joined into one message. The buttons depend
 * instead on which handlers the props carry, on a feature flag and on whether the rider is still
 * waiting.
 */
import { useAppSelector } from '@/app/store/hooks';
import { selectNewFeatureFlags } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { isLongWait, timeIn } from '../../live/engine/props/live-words';
import { liveTexts } from '../../live/live-texts';
import { MODES } from '../../modes/modes';
import { SmartTicketButton } from '../pieces/SmartTicketButton';
import { VehiclePicture } from '../pieces/VehiclePicture';
import { PopUpModalConfig } from '../sheets/PopUpModalConfig';
import type { TransitStatusProps } from './popup-rules';
import { popupTexts as texts } from './popup-texts';

const NAMES = { bus: texts.NamedBus, metro: texts.NamedMetro, train: texts.NamedTrain };

/**
 * Returns the title first and the sentences after it. A sentence that doesn't apply may be false,
 * undefined or empty, as the caller filters those out before joining; the title must always be
 * there.
 */
function wordsOf(
  props: TransitStatusProps,
  t: ReturnType<typeof useTranslate>,
): [title: string, ...sentences: (string | false | undefined)[]] {
  const {
    status,
    mode,
    originStop,
    destinationStop,
    nextBuses,
    exitGate,
    destinationArrivedWalk: walk,
  } = props;
  // With a vehicle known, its name goes into the text for its mode; without one, the mode's plain
  // label stands in.
  const vehicle = props.vehicle ? t(NAMES[mode], [props.vehicle]) : t(MODES[mode].label);
  // A count of zero or less becomes words for the next few minutes, so a late vehicle is never
  // announced with 0 or a negative number.
  const minutes = (count: number) => (count > 0 ? count : t(liveTexts.NextFew));
  // A long wait is told as a time rather than as a count of minutes.
  const due = isLongWait(props.originTime)
    ? t(liveTexts.StepNextAt, [timeIn(props.originTime)])
    : t(texts.PopupVehicleDue, [vehicle, destinationStop, minutes(props.originTime)]);
  // While the rider waits at the stop, up to five other buses are named: of seven, the last two
  // are left out. The gate and the walk on arrival are each told only when known.
  switch (status) {
    case 'userReachedPickupZone':
      return [
        t(texts.PopupAtStop, [originStop]),
        due,
        nextBuses.length > 0 && t(texts.PopupOtherBuses, [nextBuses.slice(0, 5).join(', ')]),
      ];
    case 'arrivingToPickupZone':
      return [t(texts.PopupVehicleNearing, [vehicle]), due];
    case 'getDownInNextStop':
      return [t(texts.PopupGetDownNext), t(texts.PopupStopIsClose, [destinationStop])];
    case 'arrivedDestination':
      return [
        t(liveTexts.ReachedDestinationPlace, [destinationStop]),
        exitGate && t(texts.PopupLeaveBy, [exitGate]),
        walk && t(texts.PopupThenWalk, [walk.minutes, walk.place]),
      ];
    // Takes in every status not named above and splits on isWaiting: the vehicle is here to be
    // boarded, or the rider is already on it. Only the second uses the time to the destination.
    default:
      return props.isWaiting
        ? [t(texts.PopupVehicleHere, [vehicle]), t(texts.PopupBoardFor, [destinationStop])]
        : [t(texts.PopupOnBoard), t(texts.PopupRideTakes, [destinationStop, minutes(props.destinationTime)])];
  }
}

/** The pop-up about the bus, metro or train that the rider waits for or rides. */
export function TransitStatusModal(props: TransitStatusProps) {
  const t = useTranslate();
  const theme = useTheme();
  const [title, ...sentences] = wordsOf(props, t);
  // The offer to take the next vehicle needs a rider who is still waiting and a next arrival that
  // is known and not a long wait off. It is compared with undefined, so an arrival in 0 minutes
  // still counts as known.
  const { mode, isWaiting, nextTransitArrivalTime: nextIn } = props;
  const { passEnabled } = useAppSelector(selectNewFeatureFlags);
  // With passes switched off the handler is dropped, and the ticket button then appears only if
  // there is a ticket to show.
  const onVerifyPass = passEnabled ? props.onVerifyPass : undefined;
  return (
    <PopUpModalConfig
      isNotice
      testID={`popup-${props.status}`}
      picture={<VehiclePicture name={MODES[mode].picture} />}
      title={title}
      message={sentences.filter(Boolean).join(' ')}
      onClosePress={props.onClosePress}
    >
      {(props.onShowTicketPress || onVerifyPass) && (
        <SmartTicketButton onPressViewTicket={props.onShowTicketPress} onVerifyPass={onVerifyPass} />
      )}
      <Button
        type="secondary"
        bgColor={theme.surface}
        testID="popup-follow"
        eventName="track-vehicle-button"
        textKey={texts.PopupFollow}
        onPress={props.onTrackVehiclePress}
      />
      {isWaiting && nextIn !== undefined && !isLongWait(nextIn) && (
        <Button
          type="clear"
          testID="popup-take-next"
          eventName="skip-and-take-next-button"
          textKey={texts.PopupTakeNextIn}
          args={[nextIn]}
          onPress={props.onSecondaryOptionButtonPress}
        />
      )}
    </PopUpModalConfig>
  );
}
