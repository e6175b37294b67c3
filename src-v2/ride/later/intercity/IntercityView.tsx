/*
 * Draws the stage for a trip to another city: route, kind of trip, time fields, benefits, and the
 * button to the fares. It keeps no state of its own; values come in as props and presses go out
 * through callbacks. Both time fields share one date sheet, and `picker` says which of them it
 * serves at the moment. The driving time gates much of it: until it is known, the return field is
 * disabled and the button loads or offers a retry.
 */
import type { ReactNode } from 'react';
import { ScrollView, View } from 'react-native';
import type { LocationObject } from '@/app/session/places';
import { isSameDayInCity } from '@/app/time/city-clock';
import { Button } from '@/design/button/Button';
import { Header } from '@/design/header/Header';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { cardShadow } from '@/design/lists/card-shadow';
import { Pressable } from '@/design/press/pressables';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { capitalized } from '@/i18n/formats/capitalized';
import { formatClock, formatDayAndClock } from '@/i18n/formats/dates';
import { secondsToHours } from '@/i18n/formats/times';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';
import { PickupDateTimeSheet } from '../../search/time/PickupDateTimeSheet';
import type { TimeWindow } from '../../search/time/pickup-window';
import { dayAndTime } from '../../search/time/time-texts';
import { CardRideDetails } from '../../shared/details/CardRideDetails';
import { ScheduledRideType } from '../../shared/ride-kind';
import { benefitTexts, ScheduleAheadBenefitsRow } from '../trip/ScheduleAheadBenefitsRow';
import { intercityTexts as texts } from './intercity-texts';
import { type TripKind, TripKindToggle } from './TripKindToggle';
import { leaveBy } from './trip-times';

interface DateFieldProps {
  testID: string;
  accessibilityLabel: string;
  textKey: AnyTextKey;
  /**
   * When missing, the translated `textKey` is shown instead.
   */
  text?: string;
  /**
   * Separate from `text`, because "as soon as possible" has no time to show and is still a real
   * choice, not a gap to fill.
   */
  isPlaceholder: boolean;
  disabled?: boolean;
  onPress(): void;
}

/**
 * What isn't named here, such as `disabled`, `onPress` and the accessibility label, goes on to the
 * pressable. The test ID is also the event name, so renaming it changes what is logged.
 */
function DateField({ testID, textKey, text, isPlaceholder, ...press }: DateFieldProps) {
  const theme = useTheme();
  const t = useTranslate();
  return (
    <Pressable
      {...press}
      testID={testID}
      eventName={testID}
      accessibilityRole="button"
      style={theme.style(
        'flex-row items-center justify-between min-h-14 px-4 rounded-2xl bg-surface border border-line',
      )}
    >
      <Text
        textWithoutTranslation={text ?? capitalized(t(textKey))}
        type="subhead-3"
        tone={isPlaceholder ? 'muted' : 'text'}
      />
      <LineIcon name="calendar" size={20} color={theme.muted} />
    </Pressable>
  );
}

/**
 * The header role lets screen reader users jump between the sections.
 */
const SectionLabel = ({ textKey, args }: { textKey: AnyTextKey; args?: string[] }) => (
  <Text textKey={textKey} args={args} type="body-subtext" accessibilityRole="header" />
);

interface IntercityViewProps {
  source: LocationObject | null;
  stops: readonly LocationObject[];
  kind: TripKind;
  onChooseKind(kind: TripKind): void;
  /** Missing for a ride as soon as possible. */
  pickup?: Date;
  /**
   * May be set for a one-way trip too; `kind` decides whether it is shown.
   */
  back?: Date;
  /**
   * False when the drive is too long for a round trip. The view then says so below the toggle.
   */
  canReturn: boolean;
  /**
   * In milliseconds. Missing while it loads and also after a failure, so `hasFailed` is needed to
   * tell the two apart.
   */
  drivingMs?: number;
  hasFailed: boolean;
  /**
   * Range and time have to belong to the same field as `isReturn`, since the sheet takes its
   * limits from them and its wording from the flag.
   */
  picker: {
    range: TimeWindow;
    time: Date;
    isReturn: boolean;
    minLeadMinutes?: number;
    /** The way back to riding now. */
    onReset?: () => void;
  };
  /**
   * Has to say which field was pressed, since that decides what the shared sheet edits.
   */
  onOpenPicker(field: 'pickup' | 'return'): void;
  setDateTime(time: Date): void;
  onRetry(): void;
  onViewFares(): void;
  onBack(): void;
  /**
   * Drawn last, after the sheet; it comes from the check for overlapping rides.
   */
  notice: ReactNode;
}

/** The pickup's field, and for a round trip that of the return. */
function TimeFields({ kind, pickup, back, drivingMs, onOpenPicker }: IntercityViewProps) {
  const t = useTranslate();
  // A missing time stays undefined here, which makes the fields and their labels fall back to
  // their placeholder words.
  const [pickupText, backText] = [pickup && dayAndTime(pickup), back && dayAndTime(back)];
  return (
    <>
      <View style={{ gap: 6 }}>
        <SectionLabel textKey={texts.PickupTime} />
        <DateField
          testID="intercity-pickup-time"
          accessibilityLabel={t(texts.PickupTimeLabel, [pickupText ?? t(texts.AsSoonAsPossible)])}
          textKey={texts.AsSoonAsPossible}
          text={pickupText}
          isPlaceholder={false}
          onPress={() => onOpenPicker('pickup')}
        />
      </View>
      {kind === 'roundTrip' && (
        <View style={{ gap: 6 }}>
          <SectionLabel textKey={texts.ReturnTime} />
          <DateField
            testID="intercity-return-time"
            accessibilityLabel={t(texts.ReturnTimeLabel, [backText ?? t(texts.ChooseReturnTime)])}
            textKey={texts.ChooseReturnTime}
            text={backText}
            isPlaceholder={!back}
            disabled={drivingMs === undefined}
            onPress={() => onOpenPicker('return')}
          />
        </View>
      )}
    </>
  );
}

/** Riders are asked when they want to be home, and read when they have to leave for that. */
function returnQuestion({
  source,
  stops,
  drivingMs = 0,
}: Pick<IntercityViewProps, 'source' | 'stops' | 'drivingMs'>) {
  // Without a known city, the question is asked in a form that names none.
  const home = source?.addressComponents?.city;
  const last = stops.at(-1);
  // The return starts from the last stop, named by its city, or by its title if the city is
  // unknown. With no stops the name is empty.
  const there = last?.addressComponents?.city ?? last?.title ?? '';
  // The day is added only when leaving and being back fall on different days in the city. Back at
  // 01:00 after leaving at 22:00 shows the day as well; back at 18:00 after leaving at 15:00 shows
  // just the clock.
  const clockOf = (time: Date, day: Date) =>
    isSameDayInCity(time.getTime(), day.getTime()) ? formatClock(time) : formatDayAndClock(time);
  return {
    titleKey: home ? texts.WhenToBeBackIn : texts.WhenToBeBack,
    titleArgs: home ? [home] : [],
    // A function and not a finished text, because the time to leave depends on the return it is
    // given.
    noteOf: (back: Date) => ({
      textKey: texts.LeaveBy,
      args: [there, clockOf(leaveBy(back, drivingMs), back)],
    }),
  };
}

/**
 * The button has three states. With no driving time and no failure it loads, after a failure it
 * retries, and otherwise it leads to the fares. For a pickup, `picker.isReturn` is false, and
 * spreading false adds no props, so the sheet keeps its own wording.
 */
export function IntercityView(props: IntercityViewProps) {
  const theme = useTheme();
  const { bottom } = useSafeAreaInsets();
  // The same shared ref through which the stage opens and closes the sheet, so it has to be handed
  // to the sheet below.
  const { dateTimePickerBottomSheetModalRef } = useRefsContext();
  const { source, stops, drivingMs, hasFailed, picker } = props;
  return (
    <View testID="intercity-details" style={theme.style('flex-1 bg-surface')}>
      <Header titleTextKey={texts.OutOfTown} onBackPress={props.onBack} backButtonTestID="intercity-back" />
      <ScrollView contentContainerStyle={theme.style('gap-5 px-4 pb-6')} style={theme.style('flex-1')}>
        <View style={[theme.style('p-4 rounded-2xl bg-surface gap-2'), cardShadow]}>
          <CardRideDetails
            originTitle={source?.title}
            originAddress={source?.subtitle}
            stops={stops.map(({ title, subtitle }) => ({ area: title, address: subtitle }))}
          />
          {drivingMs !== undefined && (
            <Text textKey={texts.AboutDrive} args={[secondsToHours(drivingMs / 1000)]} type="body-subtext" />
          )}
        </View>
        <View style={{ gap: 6 }}>
          <TripKindToggle kind={props.kind} onChoose={props.onChooseKind} canReturn={props.canReturn} />
          {!props.canReturn && <Text textKey={texts.TripTooLongToReturn} type="body-subtext" />}
        </View>
        <TimeFields {...props} />
        <View style={theme.style('gap-3')}>
          <Text textKey={benefitTexts.ScheduleAheadBenefitsTitle} type="body-1" accessibilityRole="header" />
          <View style={[theme.style('p-4 rounded-2xl bg-surface'), cardShadow]}>
            <ScheduleAheadBenefitsRow rideType={ScheduledRideType.Intercity} />
          </View>
        </View>
      </ScrollView>
      <View style={[theme.style('gap-2 px-4 pt-3'), { paddingBottom: bottom }]}>
        {hasFailed && (
          <Text
            textKey={texts.DrivingTimeFailed}
            type="body-1"
            tone="danger"
            accessibilityLiveRegion="polite"
          />
        )}
        <Button
          textKey={hasFailed ? 'Retry' : texts.ViewFares}
          isLoading={drivingMs === undefined && !hasFailed}
          testID="intercity-view-fares"
          onPress={hasFailed ? props.onRetry : props.onViewFares}
        />
      </View>
      <PickupDateTimeSheet
        {...(picker.isReturn && returnQuestion({ source, stops, drivingMs }))}
        dateTime={picker.time}
        setDateTime={props.setDateTime}
        minPossibleDate={picker.range.earliest}
        maxPossibleDate={picker.range.latest}
        minLeadMinutes={picker.minLeadMinutes}
        onReset={picker.onReset}
        dateTimePickerBottomSheetModalRef={dateTimePickerBottomSheetModalRef}
      />
      {props.notice}
    </View>
  );
}
