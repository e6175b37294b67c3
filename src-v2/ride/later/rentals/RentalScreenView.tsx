/*
 * Lays out the rental screen from its props and passes what the rider does back through callbacks.
 * The places, the length and the policy make up the page, with the time control in the header and
 * the button to continue in the footer. The sheets are rendered here as well: the time picker and
 * the policy open through shared refs, while the search appears when `searching` is set.
 * `RentalScreenFlow` owns the choices, apart from the length, which `CustomiseRental` keeps in the
 * session.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import type { LocationObject } from '@/app/session/places';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { cardShadow } from '@/design/lists/card-shadow';
import { Pressable } from '@/design/press/pressables';
import { Screen } from '@/design/screen/Screen';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';
import type { LocationType } from '../../search/rentals/location-type';
import { PickupDateTimeSheet } from '../../search/time/PickupDateTimeSheet';
import type { TimeWindow } from '../../search/time/pickup-window';
import { dayAndTime, timeTexts } from '../../search/time/time-texts';
import { CustomiseRental } from './CustomiseRental';
import { GenericSearchModal } from './GenericSearchModal';
import { RentalPolicy } from './RentalPolicy';
import { rentalTexts as texts } from './rental-texts';

interface PlaceRowProps {
  testID: string;
  /**
   * Null and undefined are treated alike: the row shows `emptyKey` in a muted tone.
   */
  place?: LocationObject | null;
  emptyKey: AnyTextKey;
  color: string;
  onPress(): void;
  /** Takes the place away. */
  onRemove?: () => void;
}

/**
 * The row and its remove button are siblings and not nested, so taking the place away doesn't also
 * open the search. `testID` doubles as the event name, and the button derives its own from it:
 * `rental-drop` gives `rental-drop-remove`.
 */
function PlaceRow({ testID, place, emptyKey, color, onPress, onRemove }: PlaceRowProps) {
  const theme = useTheme();
  const t = useTranslate();
  return (
    <View style={theme.style('flex-row items-center')}>
      <Pressable
        testID={testID}
        eventName={testID}
        accessibilityRole="button"
        onPress={onPress}
        style={theme.style('flex-1 flex-row items-center gap-3 min-h-14')}
      >
        <View style={[theme.style('w-2.5 h-2.5 rounded-full'), { backgroundColor: color }]} />
        <View style={theme.style('flex-1')}>
          {place ? (
            <>
              <Text textWithoutTranslation={place.title} type="subhead-3" numberOfLines={1} />
              <Text textWithoutTranslation={place.subtitle} type="body-subtext" numberOfLines={1} />
            </>
          ) : (
            <Text textKey={emptyKey} type="subhead-4" tone="muted" />
          )}
        </View>
      </Pressable>
      {onRemove && (
        <Pressable
          testID={`${testID}-remove`}
          eventName={`${testID}-remove`}
          accessibilityRole="button"
          accessibilityLabel={t(texts.RemoveDrop)}
          onPress={onRemove}
          style={theme.style('w-11 h-11 items-center justify-center')}
        >
          <LineIcon name="close" size={18} color={theme.muted} />
        </Pressable>
      )}
    </View>
  );
}

/** A time that is chosen stands out. */
function TimeControl({ time, onPress }: { time?: Date; onPress(): void }) {
  const theme = useTheme();
  const t = useTranslate();
  // Chosen here and not by the theme, because it has to contrast with the pill's fixed background:
  // white on dark with a time, dark on white without.
  const color = time ? '#FFFFFF' : '#14171F';
  // Used both as the visible text and inside the accessibility label, so a screen reader hears the
  // same time that is shown.
  const shown = time ? dayAndTime(time) : t(timeTexts.RideNow);
  return (
    <Pressable
      testID="rental-time"
      eventName="rental-time"
      accessibilityRole="button"
      accessibilityLabel={t(timeTexts.SchedulePickup, [shown])}
      onPress={onPress}
      style={[
        theme.style('flex-row items-center gap-1.5 h-9 px-3 rounded-full'),
        { backgroundColor: time ? '#373638' : '#FFFFFF' },
      ]}
    >
      <LineIcon name="clock" size={16} color={color} />
      <Text textWithoutTranslation={shown} type="body-5" style={{ color }} />
      <LineIcon name="chevron-down" size={14} color={color} />
    </Pressable>
  );
}

interface RentalViewProps {
  pickup?: LocationObject | null;
  drop?: LocationObject | null;
  /**
   * Set only when there is a chosen time. The fallback to the earliest possible one is made below,
   * for the picker alone.
   */
  time?: Date;
  /**
   * Its two ends limit what the picker allows, and the earliest is also where it starts when no
   * time is chosen.
   */
  range: TimeWindow;
  minLeadMinutes: number;
  /** Every rental has a pickup time. */
  mustSchedule: boolean;
  /** The place that is being searched for. */
  searching?: LocationType;
  /**
   * Sets `searching` to this kind, which brings up the search sheet.
   */
  onOpenSearch(kind: LocationType): void;
  onCloseSearch(): void;
  /**
   * Isn't told whether the place is a pickup or a drop; the owner has to remember which search was
   * open.
   */
  onSearchCardClick(place: LocationObject): void;
  onRemoveDrop(): void;
  onOpenPicker(): void;
  /**
   * May finish later or leave the time as it was: the owner first checks that the time is free,
   * and nothing here waits for that.
   */
  handleDateChange(time: Date): void;
  onResetTime(): void;
  onClickContinue(): void;
  /**
   * Rendered as it is, next to the sheets; it comes from the check for free time.
   */
  notice: ReactNode;
}

export function RentalScreenView({ pickup, drop, time, range, searching, ...props }: RentalViewProps) {
  const theme = useTheme();
  // The same ref that `RentalScreenFlow` uses to present and dismiss the picker, so the sheet has
  // to be given it here.
  const { dateTimePickerBottomSheetModalRef } = useRefsContext();
  // Decides only the title of the search; a search of another kind gets the one for the drop.
  const isSourceSearched = searching === 'source';
  // Some controls depend on the state. Continuing is disabled until there is a pickup, whereas the
  // drop may stay empty. The drop can be removed only when there is one, and the pickup row gets
  // no `onRemove` at all. The picker offers a reset only for a chosen time, and not where a rental
  // must be scheduled, since resetting means going back to no time.
  return (
    <Screen
      titleKey={texts.RentACab}
      background="page"
      testID="rentals-screen"
      headerAction={<TimeControl time={time} onPress={props.onOpenPicker} />}
      footer={
        <Button
          textKey="Continue"
          testID="rentals-continue"
          disabled={!pickup}
          onPress={props.onClickContinue}
        />
      }
    >
      <View style={{ gap: 16 }}>
        <View style={[theme.style('px-4 rounded-2xl bg-surface'), cardShadow]}>
          <PlaceRow
            testID="rental-pickup"
            place={pickup}
            emptyKey={texts.RentalPickup}
            color={theme.success}
            onPress={() => props.onOpenSearch('source')}
          />
          <View style={theme.style('h-px bg-line ms-6')} />
          <PlaceRow
            testID="rental-drop"
            place={drop}
            emptyKey={texts.RentalDrop}
            color={theme.danger}
            onPress={() => props.onOpenSearch('destination')}
            onRemove={drop ? props.onRemoveDrop : undefined}
          />
        </View>
        <CustomiseRental />
      </View>
      <RentalPolicy />
      {props.notice}
      <PickupDateTimeSheet
        dateTime={time ?? range.earliest}
        setDateTime={props.handleDateChange}
        minPossibleDate={range.earliest}
        maxPossibleDate={range.latest}
        minLeadMinutes={props.minLeadMinutes}
        onReset={time && !props.mustSchedule ? props.onResetTime : undefined}
        dateTimePickerBottomSheetModalRef={dateTimePickerBottomSheetModalRef}
      />
      {searching && (
        <GenericSearchModal
          titleKey={isSourceSearched ? texts.ChoosePickupPlace : texts.ChooseDropPlace}
          onSearchCardClick={props.onSearchCardClick}
          onClose={props.onCloseSearch}
        />
      )}
    </Screen>
  );
}
