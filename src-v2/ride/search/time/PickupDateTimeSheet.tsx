import { type RefObject, useState } from 'react';
import { View } from 'react-native';
import { selectScreenReaderEnabled } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { Button } from '@/design/button/Button';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import type { AnyTextKey } from '@/i18n/translate';
import { AccessiblePickupPicker } from './AccessiblePickupPicker';
import { choiceOf, instantOf } from './clock-choice';
import { clampTo, type TimeWindow } from './pickup-window';
import { TimeWheels } from './TimeWheels';
import { timeTexts } from './time-texts';

interface DatePickerProps {
  titleKey?: AnyTextKey;
  titleArgs?: readonly string[];
  /** What follows from the time that the rider is choosing. */
  noteOf?(time: Date): { textKey: AnyTextKey; args: readonly string[] };
  /** Shown first. */
  dateTime: Date;
  /** Gets the time that the rider confirms, which always lies between the two. */
  setDateTime(time: Date): void;
  minPossibleDate: Date;
  maxPossibleDate: Date;
  /** Shows a note that the pickup has to be at least this far ahead. */
  minLeadMinutes?: number;
  /** The way back to riding now; offered only when given. */
  onReset?: () => void;
  dateTimePickerBottomSheetModalRef: RefObject<SheetHandle | null>;
}

function DatePickerModal({
  titleKey = timeTexts.ChoosePickupTime,
  titleArgs,
  noteOf,
  dateTime,
  setDateTime,
  minPossibleDate: earliest,
  maxPossibleDate: latest,
  minLeadMinutes,
  onReset,
  dateTimePickerBottomSheetModalRef: sheet,
}: DatePickerProps) {
  // The range doesn't move while the rider chooses.
  const [window] = useState<TimeWindow>({ earliest, latest });
  const [choice, setChoice] = useState(() => choiceOf(clampTo(window, dateTime)));
  const Picker = useAppSelector(selectScreenReaderEnabled) ? AccessiblePickupPicker : TimeWheels;
  const confirm = () => {
    setDateTime(instantOf(window, choice));
    sheet.current?.dismiss();
  };
  return (
    <SheetFrame titleKey={titleKey} titleArgs={titleArgs} testID="pickup-time-sheet">
      <Picker window={window} choice={choice} onChange={setChoice} />
      {noteOf && (
        <Text
          {...noteOf(instantOf(window, choice))}
          type="body-1"
          accessibilityLiveRegion="polite"
          style={{ textAlign: 'center' }}
        />
      )}
      {minLeadMinutes !== undefined && (
        <Text
          textKey={timeTexts.RideTimeShouldBeAtLeastMinFromNow}
          args={[minLeadMinutes]}
          type="body-3"
          tone="muted"
          style={{ textAlign: 'center' }}
        />
      )}
      <View style={{ gap: 8 }}>
        <Button textKey="Done" testID="search_intercity_date_picker_done" onPress={confirm} />
        {onReset && (
          <Button
            type="clear"
            textKey={timeTexts.RideNowInstead}
            testID="pickup-time-reset"
            onPress={onReset}
          />
        )}
      </View>
    </SheetFrame>
  );
}

/** The sheet in which riders choose when to be picked up, or when to return. */
export const PickupDateTimeSheet = (props: DatePickerProps) => (
  // A drag on a wheel turns it and doesn't move the sheet.
  <PopUpModal
    sheetRef={props.dateTimePickerBottomSheetModalRef}
    borderRadius={24}
    enableContentPanningGesture={false}
  >
    <DatePickerModal {...props} />
  </PopUpModal>
);
