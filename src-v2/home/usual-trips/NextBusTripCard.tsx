/*
 * Draws the large card of the rider's next trip. The upper part can be pressed and shows the route
 * or mode, the destination and the departure; the lower part has notes on boarding beside a
 * button. Both call the same `onPress`. The departure shown is the live time if the bus is near
 * enough, else the label from the timetable, else nothing.
 */
import { View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { BesideAction } from '@/design/layout/BesideAction';
import { cardShadow } from '@/design/lists/card-shadow';
import { Pressable } from '@/design/press/pressables';
import { usePressFeedback } from '@/design/press/use-press-feedback';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { getEtaStringFromSeconds } from '@/transit/bus-tracking/model/times';
import { BusRouteTile } from '@/transit/buses/nearby/BusRouteTile';
import { ModeTile } from '@/transit/modes/ModeIcon';
import { formatStopDistance } from './format-stop-distance';
import type { TripCardData } from './trip-card-data';
import { usualTripTexts as texts } from './usual-trip-texts';

function useNextBusTripCard({ etaMinutes }: TripCardData) {
  // Adds the live time to the press feedback. The limit comes from the config and is inclusive:
  // with a limit of 30, a bus in 30 minutes shows its time and one in 31 doesn't. Zero minutes
  // counts as a time too, hence the test for undefined.
  const pressFeedback = usePressFeedback();
  const most = useAppSelector(state => selectAppConfig(state).uiConfig.quickTripConfig.nextTripEtaMaxMinutes);
  // The card leaves out the time of a bus that is still far away.
  const isSoon = etaMinutes !== undefined && etaMinutes <= most;
  // The formatter takes seconds, so 5 minutes go in as 300.
  return { ...pressFeedback, etaText: isSoon ? getEtaStringFromSeconds(etaMinutes * 60) : undefined };
}

/** Where the rider boards, and what else there is to know. */
function TripNotes({ trip, distance }: { trip: TripCardData; distance: string | undefined }) {
  const theme = useTheme();
  // The bus builder in trip-card-data never sets `frequencyFooterText`, and the metro builder
  // leaves `otherRouteNumbers` empty, so at most one of the two lower lines appears. The footer
  // arrives translated, which is why it is drawn without a key.
  const { stopName, otherRouteNumbers, frequencyFooterText } = trip;
  return (
    <View style={theme.style('gap-0.5')}>
      <View style={theme.style('flex-row items-center gap-1')}>
        <LineIcon name="pin" size={14} color={theme.muted} />
        <Text
          textKey={texts.BoardAtStop}
          args={[stopName]}
          type="body-4"
          tone="muted"
          numberOfLines={1}
          style={theme.style('shrink')}
        />
        {!!distance && (
          <Text
            textWithoutTranslation={`· ${distance}`}
            type="body-5"
            tone="muted"
            style={theme.style('shrink-0')}
          />
        )}
      </View>
      {otherRouteNumbers.length > 0 && (
        <Text
          textKey={texts.AlsoRoutes}
          args={[otherRouteNumbers.join(', ')]}
          type="body-4"
          tone="muted"
          numberOfLines={1}
        />
      )}
      {!!frequencyFooterText && (
        <Text textWithoutTranslation={frequencyFooterText} type="body-4" tone="muted" numberOfLines={1} />
      )}
    </View>
  );
}

interface NextBusTripCardProps {
  trip: TripCardData;
  /**
   * Undefined while the rider's position is unknown. `formatStopDistance` then gives nothing, as
   * it does for a negative number.
   */
  stopDistanceMetres?: number;
  /**
   * Called by the upper part and by the button alike; only their event names differ.
   */
  onPress(): void;
}

/** The trip that the rider is likely to take next, with when its bus or train leaves. */
export function NextBusTripCard({ trip, stopDistanceMetres, onPress }: NextBusTripCardProps) {
  const theme = useTheme();
  // The handlers sit on the upper part but the style on the whole card, so a press at the top is
  // shown by the entire card, while the button keeps its own feedback.
  const { pressHandlers, pressStyle, etaText } = useNextBusTripCard(trip);
  const { testIdPrefix, mode, routeNumber, destination, serviceTierName, chipCaption } = trip;
  // `findRouteEta` fills either the live minutes or the label, not both. A tracked bus beyond the
  // limit therefore leaves this undefined, and no time is drawn. Below, the tone tells a live time
  // from a scheduled one.
  const leaves = etaText ?? trip.scheduledArrivalLabel;
  // `||` and not `??`, so that an empty tier name also gives way to the caption. Bus data can
  // carry a tier name, rail data the caption on how often trains come.
  const details = serviceTierName || chipCaption;
  return (
    <Animated.View style={[theme.style('rounded-3xl bg-surface'), cardShadow, pressStyle]}>
      <Pressable
        testID={`${testIdPrefix}_card`}
        eventName={`${testIdPrefix}_card_press`}
        accessibilityRole="button"
        {...pressHandlers}
        onPress={onPress}
        style={theme.style('flex-row items-center gap-3 px-4 pt-4')}
      >
        {routeNumber ? <BusRouteTile routeNumber={routeNumber} /> : <ModeTile type={mode} size={44} />}
        <View style={theme.style('flex-1 gap-0.5')}>
          <Text textKey={texts.TripTowards} args={[destination]} type="subhead-1" numberOfLines={3} />
          {!!details && (
            <Text textWithoutTranslation={details} type="body-4" tone="muted" numberOfLines={1} />
          )}
        </View>
        {!!leaves && (
          <Text textWithoutTranslation={leaves} type="title-3" tone={etaText ? 'success' : 'text'} />
        )}
      </Pressable>
      <BesideAction
        style={theme.style('px-4 pt-3 pb-4')}
        action={
          <Button
            testID={`${testIdPrefix}_track`}
            eventName={`${testIdPrefix}_track_press`}
            size="md"
            style={theme.style('self-stretch')}
            textKey={trip.trackLabelKey}
            onPress={onPress}
          />
        }
      >
        <TripNotes trip={trip} distance={formatStopDistance(stopDistanceMetres)} />
      </BesideAction>
    </Animated.View>
  );
}
