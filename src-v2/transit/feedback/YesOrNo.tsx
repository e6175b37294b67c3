/*
 * Draws a thumbs-up and a thumbs-down button that act as a pair of radio buttons. It is
 * controlled: a press calls onChoose, and the lasting fill follows choice once the parent passes
 * the new value.
 */
import { View } from 'react-native';
import { ThumbsDown, ThumbsUp } from '@/design/icons/thumbs';
import { Pressable } from '@/design/press/pressables';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { feedbackTexts as texts } from './feedback-texts';

interface YesOrNoProps {
  /** Names the two buttons' click events and test ids. */
  id: string;
  /**
   * undefined means not answered, which differs from false: neither thumb is then marked as
   * chosen.
   */
  choice: boolean | undefined;
  /**
   * Goes into the accessibility labels. Without it the word "this" is used, which gives "Thumbs up
   * button for this ride".
   */
  mode?: string;
  editable: boolean;
  onChoose(isGood: boolean): void;
}

const THUMBS = [
  { isGood: true, name: 'up', Thumb: ThumbsUp, label: texts.ThumbsUpForRide },
  { isGood: false, name: 'down', Thumb: ThumbsDown, label: texts.ThumbsDownForRide },
];

export function YesOrNo({ id, choice, mode, editable, onChoose }: YesOrNoProps) {
  const t = useTranslate();
  const theme = useTheme();
  return (
    <View accessibilityRole="radiogroup" style={theme.style('flex-row gap-2')}>
      {THUMBS.map(({ isGood, name, Thumb, label }) => (
        <Pressable
          key={name}
          testID={`${id}-${name}`}
          eventName={`${id}-${name}`}
          accessibilityRole="radio"
          accessibilityLabel={t(label, [mode ?? t(texts.ThisRideWord)])}
          aria-checked={choice === isGood}
          disabled={!editable}
          hitSlop={4}
          onPress={() => onChoose(isGood)}
        >
          {({ pressed }) => {
            // The thumb under the finger is filled before the parent answers. The strict
            // comparison matters: undefined must not count as thumbs down.
            const isFilled = pressed || choice === isGood;
            return (
              <View
                style={theme.style(
                  'w-14 h-10 items-center justify-center rounded-full border',
                  isFilled ? 'bg-inverse border-inverse' : 'bg-surface border-line',
                )}
              >
                <View style={theme.style('w-5 h-5')}>
                  <Thumb stroke={isFilled ? theme.onInverse : theme.muted} />
                </View>
              </View>
            );
          }}
        </Pressable>
      ))}
    </View>
  );
}
