/*
 * Draws the cancellation reasons as a radio group, with a text field below when the rider picks
 * "something else". Both the choice and the text belong to the parent, which gets each change
 * through a callback and passes the new value back.
 */
import { View } from 'react-native';
import { InputField } from '@/design/inputs/InputField';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useGlimraTranslation } from '@/i18n/translate';
import { OTHER_REASON } from './cancel-assigned-ride';
import type { CancellationReasonEntity } from './cancellation-endpoints';

interface ReasonListProps {
  reasons: readonly CancellationReasonEntity[];
  /**
   * While undefined, no reason is checked and the text field stays hidden.
   */
  chosen?: string;
  onChoose(code: string): void;
  /**
   * Kept by the parent, so the words survive a switch to another reason and back, although the
   * field itself is unmounted.
   */
  ownText: string;
  onOwnText(text: string): void;
}

/** The reasons to choose from; with "something else" riders say it in their own words. */
export function ReasonList({ reasons, chosen, onChoose, ownText, onOwnText }: ReasonListProps) {
  const theme = useTheme();
  // Translated here because the field takes its placeholder as a finished string.
  const placeholder = useGlimraTranslation('TellUsMore');
  return (
    <View accessibilityRole="radiogroup">
      {reasons.map(({ code, text }) => {
        // Codes are compared, not texts, so two reasons with the same wording stay apart. Each
        // code must be unique, as it is also the key.
        const isChosen = code === chosen;
        return (
          <Pressable
            key={code}
            testID={`reason-${code}`}
            eventName="cancellation-reason"
            eventProps={{ code }}
            accessibilityRole="radio"
            aria-checked={isChosen}
            onPress={() => onChoose(code)}
            style={theme.style('flex-row items-center gap-3 min-h-12')}
          >
            <View
              style={[
                theme.style('w-5 h-5 rounded-full'),
                isChosen
                  ? { borderWidth: 6, borderColor: theme.primary }
                  : { borderWidth: 2, borderColor: theme.faint },
              ]}
            />
            <Text textWithoutTranslation={text} type="subhead-4" style={theme.style('flex-1')} />
          </Pressable>
        );
      })}
      {chosen === OTHER_REASON && (
        <InputField
          type="secondary"
          testID="own-reason"
          placeholder={placeholder}
          value={ownText}
          onChangeText={onOwnText}
          maxLength={250}
          autoFocus
          containerStyle={theme.style('mt-1')}
        />
      )}
    </View>
  );
}
