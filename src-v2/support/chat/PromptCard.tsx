/*
 * Asks the rider one of three questions about an issue, each with two buttons. The kind of prompt
 * picks both the wording and what the first button does; the second one reopens the issue in all
 * three cases.
 */
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { issueChatTexts as texts } from './chat-texts';
import type { Prompt } from './labels';

interface PromptCardProps {
  prompt: Prompt;
  onReopen(): void;
  /** The issue is solved; the rider may say how support did. */
  onSolved(): void;
  onRate(): void;
  onDismiss(): void;
}

/**
 * The order within each row counts, as it is unpacked by position: title, first button, reopen
 * button.
 */
const wordings = {
  stillHaveIssue: [texts.StillHaveIssue, texts.StillHaveIssueNo, texts.StillHaveIssueYes],
  satisfaction: [texts.RateThisSupport, texts.RateSupport, texts.StillHaveIssueYes],
  reopen: [texts.ReopenThisIssue, texts.KeepClosed, texts.ReopenIssue],
} as const;

/** Something that support wants to know about an issue it takes for solved. */
export function PromptCard({ prompt, onReopen, onSolved, onRate, onDismiss }: PromptCardProps) {
  const theme = useTheme();
  const [titleKey, answerKey, reopenKey] = wordings[prompt];
  // What the first button does. For "reopen" it reads as keeping the issue closed, so it merely
  // dismisses the prompt.
  const answers = { stillHaveIssue: onSolved, satisfaction: onRate, reopen: onDismiss };
  return (
    <View
      testID={`prompt-${prompt}`}
      style={theme.style('gap-3 p-4 mt-4 rounded-2xl bg-surface border border-line')}
    >
      <Text textKey={titleKey} type="subhead-1" accessibilityRole="header" />
      <View style={theme.style('gap-2')}>
        <Button testID="prompt-solved" textKey={answerKey} onPress={answers[prompt]} />
        <Button type="secondary" testID="prompt-reopen" textKey={reopenKey} onPress={onReopen} />
      </View>
    </View>
  );
}
