/*
 * Draws the booking screen: the day, a card for each service offered, and a footer with the total
 * and the pay button once a ticket is chosen. Data arrives as props and changes leave as actions
 * through mpDispatch. The one thing kept here is the day being picked in the date sheet, which
 * goes out when it is applied. The sheet itself is presented and dismissed by the flow, through a
 * ref that both share.
 */
import dayjs from 'dayjs';
import { useState } from 'react';
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { Calendar } from '@/design/calendar/Calendar';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { type Loadable, LoadedContent } from '@/design/screen/LoadedContent';
import { Screen } from '@/design/screen/Screen';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useThemeColors } from '@/design/tokens/use-theme-colors';
import { amountText } from '@/i18n/formats/money';
import { useTranslate } from '@/i18n/translate';
import { eventsTexts as texts } from '../events-texts';
import type { OpenDays } from '../time/open-days';
import { formatDay, weekdayOf } from '../time/visit-time';
import { ServiceCard } from './ServiceCard';
import { type Selection, type SelectionAction, withoutTicket } from './selection';
import type { EventServiceState } from './service-state';

/**
 * The flow handles the three added actions itself; the selection actions go on to its reducer.
 */
export type BookingAction =
  SelectionAction | { type: 'PRESSED_BACK' } | { type: 'SHOW_DATE_PICKER' } | { type: 'PAY_NOW' };

/**
 * The open days come along because the date sheet takes its first and last day and its closed days
 * from them.
 */
interface ChooseCategoriesUIProps extends OpenDays {
  placeName: string;
  selection: Selection;
  /**
   * Already narrowed to the selected day, unlike the weekdays below.
   */
  services: Loadable<EventServiceState[]>;
  /** The weekdays on which the place sells anything. */
  weekdays: readonly string[];
  numberOfTickets: number;
  totalPrice: number;
  mpDispatch(action: BookingAction): void;
}

export function ChooseCategoriesUI(props: ChooseCategoriesUIProps) {
  const { placeName, selection, services, weekdays, numberOfTickets, totalPrice, mpDispatch } = props;
  const theme = useTheme();
  const t = useTranslate();
  const { choose_category_button_bg, choose_category_button_text } = useThemeColors();
  const { selectedDate } = selection;
  // The placeholder shows when formatDay gives null or undefined for the day.
  const date = formatDay(selectedDate, 'ddd, D MMM YYYY') ?? 'MM/DD/YYYY';
  // Used by the date button and by the empty state, so a rider who finds nothing on a day can go
  // straight to another.
  const showDatePicker = () => mpDispatch({ type: 'SHOW_DATE_PICKER' });
  // Decides whether the empty state also names the open weekdays. If the place sells on Saturday
  // and Sunday, a chosen Monday gives true and the hint appears; a chosen Sunday gives false. With
  // no weekdays known there is nothing to name, so it stays false.
  const isWrongWeekday = weekdays.length > 0 && !weekdays.includes(weekdayOf(selectedDate));

  // Without tickets this is false and no footer content is drawn. The lines about services without
  // a ticket only inform the rider: they don't disable the pay button.
  const footer = numberOfTickets > 0 && (
    <View style={theme.style('flex-row flex-wrap items-center gap-x-4 gap-y-2')}>
      {withoutTicket(selection, services.data ?? []).map(({ id, serviceName }) => (
        <Text
          key={id}
          aria-live="polite"
          textKey={texts.NoTicketChosenFor}
          args={[serviceName]}
          type="body-4"
          style={theme.style('w-full')}
        />
      ))}
      <View aria-live="polite">
        <Text textKey={texts.TicketsCount} args={[numberOfTickets]} type="body-4" tone="muted" />
        <Text testID="event-total" textWithoutTranslation={amountText(totalPrice)} type="title-3" />
      </View>
      <View style={theme.style('flex-1')}>
        <Button
          textKey={texts.PayNow}
          testID="901ead7d-af8c-4a17-8e6a-0b0d2c328387"
          bgColor={choose_category_button_bg}
          textColor={choose_category_button_text}
          onPress={() => mpDispatch({ type: 'PAY_NOW' })}
        />
      </View>
    </View>
  );

  // The date button and the sheet stand outside LoadedContent, so the day can be changed whatever
  // state the services are in.
  return (
    <Screen
      title={placeName}
      background="page"
      footer={footer}
      onBack={() => mpDispatch({ type: 'PRESSED_BACK' })}
    >
      <Text textKey={texts.DateofVisit} type="body-5" tone="muted" style={theme.style('px-1 mb-2')} />
      <Pressable
        role="button"
        testID="date-picker-button"
        eventName="date-picker-button"
        accessibilityLabel={t(texts.SelectDateOfVisit, [date])}
        onPress={showDatePicker}
        style={theme.style(
          'flex-row h-14 items-center justify-between px-4 mb-4 rounded-2xl bg-surface border border-line',
        )}
      >
        <Text textWithoutTranslation={date} type="subhead-1" />
        <LineIcon name="calendar" size={22} />
      </Pressable>
      <LoadedContent
        query={services}
        empty={{
          icon: 'calendar',
          titleKey: texts.NothingOnThisDay,
          descriptionKey: isWrongWeekday ? texts.OpenOnDays : undefined,
          args: [weekdays.join(', ')],
          action: { textKey: texts.ChooseAnotherDay, onPress: showDatePicker },
        }}
      >
        {offered => (
          <View style={theme.style('gap-3')}>
            {offered.map(service => (
              <ServiceCard key={service.id} service={service} selection={selection} mpDispatch={mpDispatch} />
            ))}
          </View>
        )}
      </LoadedContent>
      <DatePickerSheet {...props} />
    </Screen>
  );
}

/**
 * Day.js reads a bare day as local midnight, so asDay gives the same day back. The plain Date
 * constructor would read it as midnight UTC, which west of Greenwich is still the evening before.
 */
const asDate = (day: string | undefined) => (day ? dayjs(day).toDate() : undefined);
/**
 * The keys of markedDates must have this same form, as the calendar's closed days are found by
 * looking the text up there.
 */
const asDay = (date: Date) => dayjs(date).format('YYYY-MM-DD');

/** Lets the rider pick the day of the visit, which only counts once it is applied. */
function DatePickerSheet({
  selection,
  operationalDate,
  endDate,
  markedDates,
  mpDispatch,
}: ChooseCategoriesUIProps) {
  const { datePickerRef } = useRefsContext();
  // Undefined until a day is tapped, and again after the sheet is dismissed, so a day that wasn't
  // applied is forgotten.
  const [picked, setPicked] = useState<string>();
  // Until a day is tapped the selected one is shown, and Apply then sends that same day, which
  // also closes the sheet.
  const day = picked ?? selection.selectedDate;
  // The upper limit is the end of the last day, so any time on that day is still within range.
  return (
    <PopUpModal
      sheetRef={datePickerRef}
      isScrollable
      showCloseButton
      onDismissed={() => setPicked(undefined)}
    >
      <SheetFrame testID="visit-date-sheet" titleKey={texts.SelectDate}>
        <Calendar
          day={asDate(day)}
          minDate={asDate(operationalDate)}
          maxDate={dayjs(endDate).endOf('day').toDate()}
          isClosed={date => asDay(date) in markedDates}
          onPick={date => setPicked(asDay(date))}
        />
        <Button
          textKey={texts.Apply}
          testID="apply_selected_dates"
          onPress={() => mpDispatch({ type: 'SELECTED_DATE', date: day })}
        />
      </SheetFrame>
    </PopUpModal>
  );
}
