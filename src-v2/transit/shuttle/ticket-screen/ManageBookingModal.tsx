/*
 * Offers to move or cancel a booking in a sheet, with a line of rules below on request. The
 * callbacks decide what is offered: where one is missing, its row is missing too. A press only
 * calls its callback and doesn't close the sheet, so closing is up to whoever passes the callback
 * in.
 */
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import type { LineIconName } from '@/design/icons/line-icons';
import { Pressable } from '@/design/press/pressables';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { DefinedTextKey } from '@/i18n/define-texts';
import { shuttleTicketTexts as texts } from '../../tickets/shuttle-ticket-texts';

interface ChangeProps {
  id: string;
  icon: LineIconName;
  titleKey: DefinedTextKey;
  detailKey: DefinedTextKey;
  /**
   * Fills the number into the detail text. The row for cancelling passes none.
   */
  detailArgs?: readonly number[];
  onPress(): void;
}

/**
 * One id serves as test id and as event name, so renaming it changes what is logged as well as
 * what tests look for.
 */
function Change({ id, icon, titleKey, detailKey, detailArgs, onPress }: ChangeProps) {
  const theme = useTheme();
  return (
    <Pressable
      testID={id}
      eventName={id}
      accessibilityRole="button"
      onPress={onPress}
      style={theme.style('min-h-16 flex-row items-center gap-3 px-4 py-3 rounded-2xl border border-line')}
    >
      <LineIcon name={icon} size={22} />
      <View style={theme.style('flex-1')}>
        <Text textKey={titleKey} type="subhead-1" />
        <Text textKey={detailKey} args={detailArgs} type="body-4" tone="muted" />
      </View>
      <LineIcon name="chevron-right" size={18} />
    </Pressable>
  );
}

interface ManageBookingModalProps {
  /** How often the booking can still be moved. */
  movesLeft: number;
  /** Missing where the edition or the booking doesn't allow it. */
  onMove?(): void;
  onCancel?(): void;
  /**
   * Left undefined, it hides the rules like false does.
   */
  showRules?: boolean;
  /**
   * Called when the sheet itself is dismissed, not when a row is pressed.
   */
  onClose(): void;
}

/** The changes that a booking still allows. */
export function ManageBookingModal({
  movesLeft,
  onMove,
  onCancel,
  showRules,
  onClose,
}: ManageBookingModalProps) {
  // The number of moves only words the row: 1 takes the text for a single move, and 2 takes the
  // general text with 2 as its argument. It never hides the row, which only a missing onMove does.
  return (
    <ShownSheet onClose={onClose}>
      <SheetFrame titleKey={texts.ManageBooking} testID="manage-booking">
        {onMove && (
          <Change
            id="manage-booking-move"
            icon="calendar"
            titleKey={texts.MoveBooking}
            detailKey={movesLeft === 1 ? texts.MoveBookingOnce : texts.MoveBookingTimes}
            detailArgs={[movesLeft]}
            onPress={onMove}
          />
        )}
        {onCancel && (
          <Change
            id="manage-booking-cancel"
            icon="trash"
            titleKey={texts.CancelShuttleBooking}
            detailKey={texts.CancelShuttleBookingDetail}
            onPress={onCancel}
          />
        )}
        {showRules && <Text textKey={texts.ManageBookingRules} type="body-4" tone="muted" />}
      </SheetFrame>
    </ShownSheet>
  );
}
