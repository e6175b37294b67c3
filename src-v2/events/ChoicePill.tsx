/*
 * Draws a rounded radio option with an optional icon, in the primary colour when chosen and the
 * surface colour otherwise. It holds no state: the parent says through isChosen which pill is on
 * and hears presses through the usual Pressable props.
 */
import { LineIcon } from '@/design/icons/LineIcon';
import type { LineIconName } from '@/design/icons/line-icons';
import { Pressable, type PressableProps } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';

/**
 * Style and children are left out because the pill sets both itself.
 */
interface ChoicePillProps extends Omit<PressableProps, 'style' | 'children'> {
  text: string;
  icon?: LineIconName | readonly string[];
  isChosen: boolean;
}

/** One of a row of choices: a group of places, a category, a time. */
export function ChoicePill({ text, icon, isChosen, ...pressable }: ChoicePillProps) {
  const theme = useTheme();
  // The caller's props come first, so role and aria-checked can't be overridden, and eventName
  // falls back to testID.
  return (
    <Pressable
      {...pressable}
      eventName={pressable.eventName ?? pressable.testID}
      role="radio"
      aria-checked={isChosen}
      style={theme.style(
        'flex-row min-h-11 items-center justify-center gap-2 px-4 rounded-full border',
        isChosen ? 'bg-primary border-primary' : 'bg-surface border-line',
        pressable.disabled && 'opacity-40',
      )}
    >
      {icon && <LineIcon name={icon} size={18} color={isChosen ? theme.onPrimary : theme.text} />}
      <Text textWithoutTranslation={text} type="body-1" tone={isChosen ? 'onPrimary' : 'text'} />
    </Pressable>
  );
}
