/*
 * Joins the schedule's state to the ref of a sheet, which the caller has to pass to the sheet it
 * renders.
 */
import { useRef } from 'react';
import { Keyboard } from 'react-native';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { useScheduleRide } from './use-schedule-ride';

/** For a control that opens a pickup time sheet of its own. */
export function useSchedulePicker() {
  const schedule = useScheduleRide();
  const dateTimePickerBottomSheetModalRef = useRef<SheetHandle>(null);
  return {
    ...schedule,
    dateTimePickerBottomSheetModalRef,
    // The bounds are refreshed before presenting, because the sheet's body keeps the window that
    // it first gets.
    openPicker() {
      Keyboard.dismiss();
      schedule.refreshBounds();
      dateTimePickerBottomSheetModalRef.current?.present();
    },
    handleReset() {
      dateTimePickerBottomSheetModalRef.current?.dismiss();
      schedule.resetToNow();
    },
  };
}
