/*
 * Shows each option as a button on the right-hand side and gives the whole option back when it is
 * tapped, leaving what follows to the parent.
 */
import { View } from 'react-native';
import type { IssueOptionRes } from '@/api/entities/support/issue-options';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';

interface OptionListProps {
  /**
   * The ids serve as React keys and so must differ within a list. An empty list would still draw
   * the container with its margin, which is why the chat leaves this component out when there are
   * no options.
   */
  options: readonly IssueOptionRes[];
  onChoose(option: IssueOptionRes): void;
}

/** What the rider can answer with one tap. */
export function OptionList({ options, onChoose }: OptionListProps) {
  const theme = useTheme();
  return (
    <View style={theme.style('items-end gap-2 mt-4')}>
      {options.map(option => (
        <Pressable
          key={option.issueOptionId}
          testID={`issue-option-${option.issueOptionId}`}
          eventName="issue-option"
          eventProps={{ id: option.issueOptionId, label: option.label }}
          accessibilityRole="button"
          onPress={() => onChoose(option)}
          style={({ pressed }) => [
            theme.style(
              'min-h-11 justify-center px-4 py-2.5 rounded-2xl border border-primary',
              pressed ? 'bg-fill' : 'bg-surface',
            ),
            { maxWidth: '84%' },
          ]}
        >
          <Text textWithoutTranslation={option.option || option.label} type="body-1" />
        </Pressable>
      ))}
    </View>
  );
}
