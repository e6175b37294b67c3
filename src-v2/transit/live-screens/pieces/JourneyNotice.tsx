/*
 * Works out whether the rider must be warned at this step, and draws the warning as a soft
 * coloured box with an optional button. useNotice checks for a lost ticket first and for a station
 * left too soon second, so one notice shows at a time. It returns translated sentences with an id,
 * and the component uses that id both as the test id and to choose the button's look and text. The
 * button appears only if the context has showOtherOptions.
 */
import { View } from 'react-native';
import { serverNow } from '@/app/time/each-second';
import { Button } from '@/design/button/Button';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import type { LiveJourneyLeg, RouteStop } from '../../journey/live-leg';
import { stationLeftTooSoon } from '../../live/engine/checks/verdicts';
import type { JourneyHandlerContext } from '../../live/engine/handlers/handler-context';
import { lostTicketOf } from '../../live/engine/handlers/screen-handlers';
import { calculateTravelTimeFromStops } from '../../live/engine/legs/travel-times';
import { destinationName, formatTime, modeWord } from '../../live/engine/props/live-words';
import { screenTexts as texts } from '../../live/screen-texts';
import { nextOccurrence } from '../../timetable/next-departures';
import { popupTexts } from '../popups/popup-texts';

/** When the next train leaves a station on the way. The timetable is that of the ride's first station. */
function nextTrainFrom(
  station: RouteStop,
  { staticInfo: { origin, onRouteStops, timetable } }: LiveJourneyLeg,
) {
  // Travel time from the ride's first station to this one, turned from seconds into milliseconds.
  // If it can't be worked out it counts as 0, and the first station's times are used unshifted.
  const rideMs =
    (calculateTravelTimeFromStops(origin.stopCode, station.stopCode, onRouteStops, false) ?? 0) * 1000;
  // The search starts one ride earlier, so that trains already under way still count. With a ride
  // of 10 minutes at 9:00 it looks from 8:50 on, and a departure at 8:52 becomes 9:02 here.
  const leavesAt = (timetable ?? []).map(({ time }) => nextOccurrence(time, serverNow() - rideMs) + rideMs);
  // Math.min of an empty list is Infinity, so a missing or empty timetable has to give undefined
  // instead.
  return leavesAt.length > 0 ? Math.min(...leavesAt) : undefined;
}

const LOST_TICKET = 'live-ticket-lost';

/**
 * Gives undefined when there is nothing to warn about. The clock is read on each render, and the
 * hook sets no timer of its own.
 */
function useNotice(context: JourneyHandlerContext): { id: string; sentences: string[] } | undefined {
  const t = useTranslate();
  const { currentLeg: leg } = context;
  const lost = lostTicketOf(context);
  if (lost) {
    const sentence = lost === 'expired' ? texts.TicketExpiredBeforeBoarding : texts.NoTicketBeforeBoarding;
    return { id: LOST_TICKET, sentences: [t(sentence)] };
  }
  const station = stationLeftTooSoon(leg, serverNow());
  if (!station) return undefined;
  const { onRouteStops } = leg.staticInfo;
  // Stops from this station to the last one: on a route of 10 stops, index 7 leaves 10 - 1 - 7 =
  // 2. indexOf compares by reference, so the station has to be the very object held in
  // onRouteStops.
  const stopsLeft = onRouteStops.length - 1 - onRouteStops.indexOf(station);
  const nextAt = nextTrainFrom(station, leg);
  return {
    id: 'live-off-too-soon',
    sentences: [
      stopsLeft === 1
        ? t(texts.OneStopBefore, [station.name, destinationName(leg)])
        : t(texts.StopsBefore, [station.name, stopsLeft, destinationName(leg)]),
      ...(nextAt ? [t(texts.NextVehicleAt, [modeWord(leg), formatTime(nextAt)])] : []),
    ],
  };
}

/**
 * Tells who is still to board that they need another ticket, and who got off too soon where they are. Leads
 * to other ways where the screen can.
 */
export function JourneyNotice({ context }: { context: JourneyHandlerContext }) {
  const theme = useTheme();
  const notice = useNotice(context);
  if (!notice) return null;
  // A rider without a good ticket can't go on, so the button is large and primary. After getting
  // off too soon it is a quieter choice.
  const needsTicket = notice.id === LOST_TICKET;
  return (
    <View testID={notice.id} style={theme.style('mb-3 px-3 py-2 rounded-2xl bg-warningSoft')}>
      {notice.sentences.map(sentence => (
        <Text key={sentence} textWithoutTranslation={sentence} type="body-4" />
      ))}
      {context.showOtherOptions && (
        <Button
          type={needsTicket ? 'primary' : 'clear'}
          size={needsTicket ? 'lg' : 'md'}
          style={needsTicket && theme.style('mt-2 mb-1')}
          testID="notice-other-options"
          textKey={needsTicket ? texts.AnotherTicket : popupTexts.OtherOptions}
          onPress={context.showOtherOptions}
        />
      )}
    </View>
  );
}
