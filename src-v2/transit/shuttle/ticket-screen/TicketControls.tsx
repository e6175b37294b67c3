/*
 * Floats the round buttons over the map in one row: back on the left, history and support on the
 * right, and the payment note between them where there is no way back. Presses go straight to the
 * flow's actions. The row itself takes no touches, so the map can still be dragged between the
 * buttons.
 */
import { View } from 'react-native';
import { RoundButton } from '@/design/button/RoundButton';
import { LineIcon } from '@/design/icons/LineIcon';
import type { LineIconName } from '@/design/icons/line-icons';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { useTheme } from '@/design/theme/theme';
import { floatingShadow } from '@/design/tokens/shadows';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';
import { TicketPaymentNote } from '../../ticket-screens/list/TicketPaymentNote';
import { shuttleTicketTexts as texts } from '../../tickets/shuttle-ticket-texts';
import type { ShuttleTicketFlow } from './use-shuttle-ticket';

interface ControlProps {
  id: string;
  icon: LineIconName;
  /**
   * Takes plain keys such as 'Back' as well as the ticket's own texts. It is read out by screen
   * readers, as the button shows only an icon.
   */
  labelKey: AnyTextKey;
  onPress(): void;
}

/**
 * The shadow belongs to an outer view, whose rounded corners make it follow the round button.
 */
function Control({ id, icon, labelKey, onPress }: ControlProps) {
  const t = useTranslate();
  return (
    <View style={[{ borderRadius: 22 }, floatingShadow]}>
      <RoundButton testID={id} accessibilityLabel={t(labelKey)} ground="surface" onPress={onPress}>
        <LineIcon name={icon} size={20} />
      </RoundButton>
    </View>
  );
}

interface TicketControlsProps {
  actions: ShuttleTicketFlow['actions'];
  /**
   * Chooses between the back button and the payment note, so the two are never shown together. The
   * note's slot stays even when empty, because its flex-1 pushes the other buttons to the right.
   */
  canGoBack: boolean;
  /** Off where the rider comes from the history. */
  showHistory: boolean;
}

/** The ways from the ticket to other screens, over the map. */
export function TicketControls({ actions, canGoBack, showHistory }: TicketControlsProps) {
  const theme = useTheme();
  // Without a top inset the row stands 16 from the edge. An inset of 47 is used as it is, with
  // nothing added.
  const { top } = useSafeAreaInsets();
  return (
    <View
      pointerEvents="box-none"
      style={[theme.style('absolute left-4 right-4 flex-row items-start gap-3'), { top: top || 16 }]}
    >
      {canGoBack && (
        <Control id="shuttle-ticket-back" icon="arrow-left" labelKey="Back" onPress={actions.onBack} />
      )}
      <View pointerEvents="none" style={theme.style('flex-1')}>
        {!canGoBack && <TicketPaymentNote />}
      </View>
      {showHistory && (
        <Control
          id="shuttle-ticket-history"
          icon="clock"
          labelKey={texts.ShuttleTicketHistory}
          onPress={actions.onHistory}
        />
      )}
      <Control
        id="shuttle-ticket-support"
        icon="help"
        labelKey={texts.ShuttleSupport}
        onPress={actions.onSupport}
      />
    </View>
  );
}
