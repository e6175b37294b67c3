/*
 * Holds the notices and buttons for a rider whose bus is booked, from before it starts to the end
 * of the trip. The main card picks one situation at a time, in a fixed order, and sends check-in,
 * end-trip and explore requests through `mpDispatch`; only the dismissal of a missed bus goes
 * straight to the store. The goes-away notice stands apart and remembers earlier positions,
 * because a single position can't tell the direction of travel.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { dispatch } from '@/app/store/store';
import { Button } from '@/design/button/Button';
import { QuestionSheet } from '@/design/sheet/QuestionSheet';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { trackingTexts as texts } from '../../../buses/tracking-texts';
import { dismissBusMissed } from '../../flow/bus-missed-slice';
import type { TrackingDispatch } from '../../flow/intents';
import type { BusTrackingModel } from '../../model/derive-tracking';
import { SheetNotice } from '../sheet-parts';
import type { TranslatedLine } from './sheet-rules';

interface StillToStartProps {
  bookedBusOnAnotherTrip: boolean;
  bookedTripStartLine?: TranslatedLine;
  busScheduleMessage: TranslatedLine;
}

export function AllBusesFutureMessage({
  bookedBusOnAnotherTrip,
  bookedTripStartLine,
  busScheduleMessage: message,
}: StillToStartProps) {
  const t = useTranslate();
  // The message of a bus that isn't on another trip names the time itself.
  const start = bookedBusOnAnotherTrip ? bookedTripStartLine : undefined;
  // For a bus on another trip the schedule message isn't used at all: the title is fixed and the
  // start line, if known, becomes the body. Otherwise the message is the title and there is no
  // body.
  const title = bookedBusOnAnotherTrip ? t(texts.PremiumBusOnAnotherTrip) : t(message.textKey, message.args);
  return (
    <SheetNotice
      testID="bus-still-to-start"
      icon="clock"
      title={title}
      body={start && t(start.textKey, start.args)}
    />
  );
}

export function PreviousTripBanner({ startLine }: { startLine?: TranslatedLine }) {
  const t = useTranslate();
  return (
    <SheetNotice
      testID="bus-previous-trip"
      icon="refresh"
      title={t(texts.PremiumBusOnPreviousTrip)}
      body={startLine && t(startLine.textKey, startLine.args)}
    />
  );
}

function EndTripButton({ onEndTrip }: { onEndTrip(): Promise<void> }) {
  // `run` is given the function itself, not a promise already under way, so the hook starts the
  // work and `isRunning` can drive the loading look.
  const { isRunning, run } = useOneAtATime();
  return (
    <Button
      testID="end-trip-button"
      textKey={texts.EndTripLabel}
      isLoading={isRunning}
      onPress={() => run(onEndTrip)}
    />
  );
}

/** Ends the trip before the rider's stop. Asks first, since the ticket ends with the trip. */
function EndTripEarly({ onEndTrip }: { onEndTrip(): Promise<void> }) {
  const { isRunning, run } = useOneAtATime();
  // Kept apart from `isRunning`: this one covers the open question, the other covers the work
  // after the rider has confirmed.
  const [isAsking, setIsAsking] = useState(false);
  const stopAsking = () => setIsAsking(false);
  return (
    <>
      <Button
        testID="end-trip-early-button"
        type="secondary"
        textKey={texts.EndTripLabel}
        isLoading={isRunning}
        onPress={() => setIsAsking(true)}
      />
      <QuestionSheet
        isOpen={isAsking}
        onClose={stopAsking}
        titleKey={texts.EndTripQuestion}
        descriptionKey={texts.EndTripEndsTicket}
        actions={[
          { testID: 'end-trip-keep', type: 'secondary', textKey: texts.EndTripKeep, onPress: stopAsking },
          {
            testID: 'end-trip-confirm',
            type: 'danger',
            textKey: texts.EndTripLabel,
            onPress: () => {
              // The question closes before the work starts, so the progress shows on the button
              // beneath it.
              stopAsking();
              void run(onEndTrip);
            },
          },
        ]}
      />
    </>
  );
}

/** One stop back may be a position that isn't exact. */
const STOPS_BACK = 2;

/** Whether the stops to the rider's destination grow, as on a bus in the other direction. */
function useGoesAway(nearestStopIndex = -1) {
  // `now` is the last known stop index, and `turnedAt` is where the current run backwards began. A
  // step forward sets both to the new index, a step back moves only `now`.
  const [seen, setSeen] = useState({ turnedAt: nearestStopIndex, now: nearestStopIndex });
  // State is set during render, so React renders again at once with the new value. Each branch
  // brings `now` to the given index, which makes both conditions false the next time and stops the
  // loop. A missing position, -1, changes nothing, so a gap in the positions neither raises nor
  // clears the notice.
  if (nearestStopIndex > seen.now) setSeen({ turnedAt: nearestStopIndex, now: nearestStopIndex });
  else if (nearestStopIndex >= 0 && nearestStopIndex < seen.now) setSeen({ ...seen, now: nearestStopIndex });
  // With stops 7, 6, 5 the difference goes 0, 1, 2, and the third position raises the notice. A
  // move from 5 on to 6 resets both values to 6, and the difference is 0 again.
  return seen.turnedAt - seen.now >= STOPS_BACK;
}

/** Says how to turn round, as soon as it shows. Each stop that the rider stays on costs them two. */
export function GoesAwayNotice({
  model: { userNearestStopIndex, resolvedStops, routeShortName },
}: Pick<BookedTripCardProps, 'model'>) {
  const t = useTranslate();
  if (!useGoesAway(userNearestStopIndex)) return null;
  return (
    <SheetNotice
      isUrgent
      testID="bus-goes-away"
      icon="alert"
      title={t(texts.BusGoesAway)}
      body={t(texts.TakeBusAcrossRoad, [resolvedStops.destinationName ?? '', routeShortName])}
    />
  );
}

interface BookedTripCardProps {
  model: BusTrackingModel;
  hasEndTripCard: boolean;
  /**
   * Set once the bus has left the rider's stop. It outlasts the bus's reports, which end at its last stop.
   */
  busMissedState?: 'missed' | 'dismissed';
  mpDispatch: TrackingDispatch;
}

/** What the rider of a booked bus can do now: check in, say that they missed it, or end the trip. */
export function BookedTripCard({ model, hasEndTripCard, busMissedState, mpDispatch }: BookedTripCardProps) {
  const theme = useTheme();
  const t = useTranslate();
  // An absent journey ID becomes an empty string, which rules out check-in below but still gives
  // the dismissal a string to carry.
  const { journeyId = '', legOrder, isCheckedIn, hasToCheckIn, resolvedStops } = model;
  const canCheckIn = !!journeyId && hasToCheckIn;
  const checkIn = () => void mpDispatch({ type: 'GO_TO_CHECK_IN' });
  // Returns the promise, unlike `checkIn`, because the end-trip buttons show loading until it
  // settles.
  const onEndTrip = () => mpDispatch({ type: 'END_TRIP' });

  // Comes before the missed-bus question, so a rider at the end of the trip is never asked whether
  // they are on board. The note that the trip ends by itself is added only when the bus has passed
  // the stop and `endsByItself` is set.
  if (hasEndTripCard) {
    const title = t(model.bookedBusPassedDestination ? texts.BusPassedStop : texts.BusReachedDestination, [
      resolvedStops.destinationName ?? '',
    ]);
    return (
      <>
        <SheetNotice
          testID="bus-end-trip-card"
          icon="pin"
          title={title}
          body={model.bookedBusPassedDestination && model.endsByItself ? t(texts.BusEndsByItself) : undefined}
        />
        <EndTripButton onEndTrip={onEndTrip} />
      </>
    );
  }
  // Saying "on it" checks the rider in where that is possible, which needs a journey ID and a
  // check-in still to do. Otherwise it just dismisses the question for this journey and leg.
  if (busMissedState === 'missed') {
    return (
      <>
        <SheetNotice
          testID="bus-missed"
          icon="alert"
          title={t(texts.BusLeftYourStop, [resolvedStops.sourceName ?? ''])}
          body={t(texts.BusAreYouOnIt)}
        />
        <View style={theme.style('flex-row gap-2')}>
          <View style={theme.style('flex-1')}>
            <Button
              testID="bus-missed-explore"
              type="secondary"
              textKey={texts.BusFindAnotherWay}
              onPress={() => void mpDispatch({ type: 'EXPLORE_OTHER_MODES' })}
            />
          </View>
          <View style={theme.style('flex-1')}>
            <Button
              testID="bus-missed-on-board"
              textKey={texts.BusIAmOnIt}
              onPress={canCheckIn ? checkIn : () => dispatch(dismissBusMissed({ journeyId, legOrder }))}
            />
          </View>
        </View>
      </>
    );
  }
  const checkInButton = canCheckIn && (
    <Button testID="bus-check-in" type="secondary" textKey={texts.BusCheckIn} onPress={checkIn} />
  );
  // From here `busMissedState` is either undefined or `dismissed`. A rider who hasn't checked in
  // and whose bus hasn't left their stop gets no way to end the trip, just the check-in button or
  // nothing.
  if (!isCheckedIn && !busMissedState) return checkInButton;
  const endTrip = <EndTripEarly onEndTrip={onEndTrip} />;
  if (!checkInButton) return endTrip;
  // Both can apply at once: after a dismissed miss the trip can be ended, while check-in may still
  // be open. The buttons share a row and wrap when they don't fit.
  return (
    <View style={theme.style('flex-row flex-wrap gap-2')}>
      <View style={theme.style('grow')}>{endTrip}</View>
      <View style={theme.style('grow')}>{checkInButton}</View>
    </View>
  );
}
