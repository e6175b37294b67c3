/*
 * Draws a wrapping row of pill buttons from a list of actions that the caller builds. An action
 * without a handler is left out, so a caller can pass one fixed list and switch entries off by
 * dropping their onPress. Disabling applies to the row as a whole: it is dimmed and every chip
 * stops taking presses.
 */
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import type { LineIconName } from '@/design/icons/line-icons';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { TextKey } from '@/i18n/english';

/**
 * The id is also the React key, so two actions in one row must not share it.
 */
export interface ChipAction {
  /** Its test id and its click event. */
  id: string;
  icon: LineIconName | readonly string[];
  textKey: TextKey;
  /** Without it, the action isn't offered. */
  onPress?(): void;
}

/** Small buttons for what else the rider can do at this step. */
export function ActionChips({
  actions,
  disabled = false,
}: {
  actions: readonly ChipAction[];
  disabled?: boolean;
}) {
  const theme = useTheme();
  const offered = actions.filter(action => action.onPress);
  // With nothing to offer, no empty row is left in the layout.
  if (offered.length === 0) return null;
  return (
    <View style={theme.style('flex-row flex-wrap gap-2', disabled && 'opacity-50')}>
      {offered.map(({ id, icon, textKey, onPress }) => (
        <Pressable
          key={id}
          testID={id}
          eventName={id}
          accessibilityRole="button"
          disabled={disabled}
          hitSlop={4}
          onPress={() => onPress?.()}
          style={theme.style('h-10 flex-row items-center gap-1.5 px-3 rounded-full bg-fill')}
        >
          <LineIcon name={icon} size={16} />
          <Text textKey={textKey} type="body-5" />
        </Pressable>
      ))}
    </View>
  );
}
