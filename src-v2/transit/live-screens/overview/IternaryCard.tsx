/*
 * Lays out what the rider is doing now: a status row with the destination, a warning when location
 * is off, the current and next steps, and a row of action chips. Nearly everything comes in as
 * props, spread by `LiveJourneyOverviewFlow` from the matched rule and the bus details, so the
 * card itself decides little beyond which bus number to show. The location warning is the
 * exception: it reads the tracking status from context, asks the device by itself and keeps the
 * answer in its own state.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { modeGlyphs } from '@/design/icons/mode-glyphs';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { isLocationOff, requestLocationAccess } from '@/places/location/location-permission';
import { standInPosition } from '@/places/location/mock-position';
import type { BusFleetInfo } from '../../live/engine/props/overview-props';
import type { ItineraryCardProps } from '../../live/engine/rules/overview-rules';
import { useLocationStatusContext } from '../../live/engine/tracking/location-status';
import { liveTexts } from '../../live/live-texts';
import { screenTexts as texts } from '../../live/screen-texts';
import { ActionChips } from '../pieces/ActionChips';
import { StatusBadge } from '../pieces/StatusBadge';
import { StepRow } from '../pieces/StepRow';

export interface IternaryCardProps extends ItineraryCardProps, BusFleetInfo {
  onPressStatusBadge(): void;
  /**
   * The flow passes undefined here when `ticketAction` yields nothing for the journey, and
   * likewise for `onPressCallRide` when the current leg has no booking id.
   */
  onPressViewTicket?(): void;
  onPressCallRide?(): void;
  onPressOptions(): void;
}

/**
 * Warns only when two things hold together: tracking has no successful position, and the device
 * says that location is off. A lost position alone may have other causes, for which a button to
 * turn location on would be of no use.
 */
function LocationIsOff() {
  const theme = useTheme();
  const isLost = useLocationStatusContext().locationStatus !== 'success';
  const [isOff, setIsOff] = useState(false);
  useEffect(() => {
    if (isLost && !standInPosition()) isLocationOff().then(setIsOff);
  }, [isLost]);
  // Access that is granted sets `isOff` to false and so hides the warning at once, before tracking
  // reports a position. If it is refused, the warning stays and the button can be pressed again.
  const turnOn = async () => setIsOff(!(await requestLocationAccess()));
  // Both checks are needed: `isOff` isn't reset when tracking recovers by itself, so `isLost` has
  // to hide the warning then. Until the device has answered, `isOff` is still false and nothing
  // flashes up.
  if (!isLost || !isOff) return null;
  return (
    <View
      testID="live-location-off"
      style={theme.style('flex-row items-center gap-2 px-3 py-1 rounded-2xl bg-warningSoft')}
    >
      <Text textKey={texts.LocationIsOffForJourney} type="body-4" style={theme.style('flex-1')} />
      <Button
        type="clear"
        size="md"
        testID="live-turn-location-on"
        textKey={texts.TurnLocationOn}
        onPress={turnOn}
      />
    </View>
  );
}

/** What the rider does now, what follows, and what can be done about it. */
export function IternaryCard(card: IternaryCardProps) {
  const theme = useTheme();
  const t = useTranslate();
  // Either entry may be undefined. With one leg left `next` is missing, and the connecting line
  // and the second row are left out together.
  const [now, next] = card.twoTransits;
  // A premium bus goes by the number painted on it, which its line's name holds already.
  const busNumber = card.busLegData?.staticInfo.isPremiumBus ? undefined : card.busFleetNumber;
  // The chips are handed over in a fixed order, whether or not their handler is set; nothing is
  // filtered here, so an action that doesn't apply shows only in its undefined `onPress`.
  // `isLoading` disables the row as a whole. For the next step, `!!` turns an empty arrival time
  // into false, so that no bare string is passed on as `trailing`.
  return (
    <View style={theme.style('gap-3')}>
      <View style={theme.style('flex-row items-center gap-3')}>
        <StatusBadge currentStatus={card.currentStatus} onPress={card.onPressStatusBadge} />
        <Text
          textKey={texts.JourneyTo}
          args={[card.destination]}
          type="body-1"
          tone="muted"
          numberOfLines={2}
          style={theme.style('flex-1')}
        />
        <Pressable
          testID="journey-options-button"
          eventName="journey-options-button"
          accessibilityRole="button"
          accessibilityLabel={t(texts.JourneyOptionsLabel)}
          hitSlop={6}
          onPress={card.onPressOptions}
          style={theme.style('w-9 h-9 items-center justify-center rounded-full bg-fill')}
        >
          <LineIcon name="more" size={20} />
        </Pressable>
      </View>
      <LocationIsOff />
      <View>
        {now && <StepRow isCurrent testID="live-step-now" step={now} busNumber={busNumber} />}
        {next && <View style={theme.style('w-0.5 h-3 my-1 ml-[21px] rounded-full bg-line')} />}
        {next && (
          <StepRow
            testID="live-step-next"
            step={next}
            busNumber={busNumber}
            trailing={
              !!next.scheduledArrivalTime && (
                <Text textWithoutTranslation={next.scheduledArrivalTime} type="body-5" />
              )
            }
          />
        )}
      </View>
      <ActionChips
        disabled={card.isLoading}
        actions={[
          { id: 'live-call-driver', icon: 'phone', textKey: 'CallYourDriver', onPress: card.onPressCallRide },
          {
            id: 'live-view-ticket',
            icon: 'ticket',
            textKey: texts.ShowTicket,
            onPress: card.onPressViewTicket,
          },
          {
            id: 'new_live_journey_check_in',
            icon: 'check',
            textKey: liveTexts.CheckIn,
            onPress: card.onPressCheckIn,
          },
          {
            id: 'live-timetable',
            icon: 'clock',
            textKey: texts.Timetable,
            onPress: card.onPressViewTimetable,
          },
          {
            id: 'live-switch-to-auto',
            icon: modeGlyphs.car,
            textKey: liveTexts.SwitchMode,
            onPress: card.onPressSwitchToAuto,
          },
          { id: 'live-book-again', icon: 'refresh', textKey: texts.BookAgain, onPress: card.onRetryBooking },
          {
            id: 'live-other-vehicle',
            icon: modeGlyphs.car,
            textKey: texts.OtherVehicle,
            onPress: card.onPressOtherVehicle,
          },
          {
            id: 'live-switch-to-walk',
            icon: modeGlyphs.walk,
            textKey: texts.WalkInstead,
            onPress: card.onPressSwitchToWalk,
          },
          { id: 'live-skip-ride', icon: 'close', textKey: texts.SkipRide, onPress: card.onPressSkipRide },
          {
            id: 'live-next-step',
            icon: 'arrow-right',
            textKey: texts.GoToNextTransit,
            onPress: card.onPressMarkLegComplete,
          },
        ]}
      />
    </View>
  );
}
