/*
 * Draws a pill whose colours and accessibility state both follow `isSelected`, and passes its
 * other props on to the button.
 */
import type { PressableProps } from '@/design/press/pressables';
import { ScalePressable } from '@/design/press/ScalePressable';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';

/** One of a row of choices: a day, a direction, a type of bus. */
export function Chip({
  text,
  isSelected,
  ...button
}: Omit<PressableProps, 'style' | 'children'> & { testID: string; text: string; isSelected: boolean }) {
  const theme = useTheme();
  // A tab reports that it is selected, any other role that it is pressed. This is spread after
  // `button`, so it overrides the same attribute from a caller.
  const state =
    button.accessibilityRole === 'tab' ? { 'aria-selected': isSelected } : { 'aria-pressed': isSelected };
  return (
    <ScalePressable
      {...button}
      {...state}
      hitSlop={4}
      style={theme.style('h-9 justify-center px-3.5 rounded-full', isSelected ? 'bg-inverse' : 'bg-fill')}
    >
      <Text
        textWithoutTranslation={text}
        type="body-5"
        tone={isSelected ? 'onInverse' : 'text'}
        numberOfLines={1}
      />
    </ScalePressable>
  );
}
