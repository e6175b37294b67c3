/*
 * A pill that shows "Now" or the chosen time and opens the pickup time sheet, which is rendered
 * beside it. Both get their data from `useSchedulePicker`: a press refreshes the bounds and
 * presents the sheet through the shared ref, and what the sheet confirms goes back through
 * `setScheduledTime`. The pill then shows the new state.
 */
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { PickupDateTimeSheet } from './PickupDateTimeSheet';
import { timeTexts } from './time-texts';
import { useSchedulePicker } from './use-schedule-picker';

/** Tells whether the ride is for now or for later, and changes it. */
export function SchedulePill() {
  const theme = useTheme();
  const t = useTranslate();
  const picker = useSchedulePicker();
  // Stays below the hooks, which have to run in the same order on each render. Neither pill nor
  // sheet is there when rides can't be scheduled.
  if (!picker.isSchedulable) return null;
  // `labelText` is undefined unless a time ahead is chosen, so the accessibility label falls back
  // to the text for now.
  const { isScheduled, labelText } = picker;
  const color = isScheduled ? theme.onInverse : theme.text;
  return (
    <>
      <Pressable
        testID="schedule-pill"
        eventName="schedule-pill"
        accessibilityRole="button"
        accessibilityLabel={t(timeTexts.SchedulePickup, [labelText ?? t(timeTexts.RideNow)])}
        accessibilityHint={t(timeTexts.OpensPickupDateAndTimePicker)}
        onPress={picker.openPicker}
        hitSlop={6}
        style={theme.style(
          'flex-row items-center gap-1.5 h-9 px-3 rounded-full',
          isScheduled ? 'bg-inverse' : 'bg-fill',
        )}
      >
        <LineIcon name={isScheduled ? 'calendar' : 'clock'} size={16} color={color} />
        <Text
          textKey={picker.labelTextKey}
          textWithoutTranslation={labelText}
          type="body-5"
          style={{ color }}
        />
        <LineIcon name="chevron-down" size={14} color={color} />
      </Pressable>
      <PickupDateTimeSheet
        dateTime={picker.pickupDate}
        setDateTime={picker.setScheduledTime}
        minPossibleDate={picker.minPossibleDate}
        maxPossibleDate={picker.maxPossibleDate}
        minLeadMinutes={picker.minLeadMinutes}
        onReset={isScheduled ? picker.handleReset : undefined}
        dateTimePickerBottomSheetModalRef={picker.dateTimePickerBottomSheetModalRef}
      />
    </>
  );
}
