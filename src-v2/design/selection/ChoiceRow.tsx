/*
 * Draws one option as a pressable row with a radio mark. It keeps no state: a press only calls the
 * owner, and the border, the mark and the checked state change once the owner passes a new
 * isChosen.
 */
import type { ReactNode } from 'react';
import type { AnyTextKey } from '@/i18n/translate';
import { Pressable } from '../press/pressables';
import { Text } from '../text/Text';
import { useTheme } from '../theme/theme';
import { Dot, UnFilled } from './RadioIcons';

interface ChoiceRowProps {
  icon?: ReactNode;
  textKey?: AnyTextKey;
  text?: string;
  isChosen: boolean;
  onPress: () => void;
  testID: string;
  /**
   * Without it the click event is named after testID. The fallback is set after the spread props,
   * so it isn't overwritten by an undefined name.
   */
  eventName?: string;
}

/** One of several options, of which the rider picks one. */
export function ChoiceRow({ icon, textKey, text, isChosen, ...press }: ChoiceRowProps) {
  const theme = useTheme();
  return (
    <Pressable
      {...press}
      eventName={press.eventName ?? press.testID}
      accessibilityRole="radio"
      aria-checked={isChosen}
      style={theme.style(
        'flex-row items-center gap-3 min-h-13 px-4 py-2.5 bg-surface rounded-2xl border',
        isChosen ? 'border-primary' : 'border-line',
      )}
    >
      {icon}
      <Text textKey={textKey} textWithoutTranslation={text} type="subhead-3" style={theme.style('flex-1')} />
      {isChosen ? <Dot /> : <UnFilled />}
    </Pressable>
  );
}
