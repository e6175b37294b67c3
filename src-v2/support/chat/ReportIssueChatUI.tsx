/*
 * Turns the state of a chat into its screen without keeping any state itself. The body is a
 * failure notice, a spinner or the conversation, depending on whether there are entries and
 * whether a step has failed. Below it the footer says that the issue is closed, offers the
 * composer or stays away. What the rider does goes straight to the handlers, and the parent
 * answers with a new state.
 */
import { View } from 'react-native';
import type { IssueOptionRes } from '@/api/entities/support/issue-options';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { LoadFailure } from '@/design/screen/LoadedContent';
import { Screen } from '@/design/screen/Screen';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { supportTexts } from '../support-texts';
import { Composer, type ComposerProps } from './Composer';
import { hasBrokenOff, type IssueChatState } from './chat-core';
import { issueChatTexts as texts } from './chat-texts';
import { missingFileOf } from './draft';
import { MessageList } from './MessageList';
import { OptionList } from './OptionList';
import { PromptCard } from './PromptCard';
import { TypingDots } from './TypingDots';

/**
 * The composer's callbacks are taken over from its own props, so the two can't drift apart when a
 * signature changes.
 */
interface Handlers
  extends Pick<ComposerProps, 'onType' | 'onSend' | 'onPick' | 'onRecorded' | 'onRemove' | 'onRetry'> {
  onChoose(option: IssueOptionRes): void;
  onRetryFailed(): void;
  onRestart(): void;
  onReopen(): void;
  onSolved(): void;
  onRate(): void;
  onDismissPrompt(): void;
}

interface ReportIssueChatUIProps extends Handlers {
  /**
   * Without it the screen falls back to a general translated title.
   */
  title?: string;
  chat: IssueChatState;
}

function FailedStep({ onRetry }: { onRetry(): void }) {
  const theme = useTheme();
  return (
    <View
      role="alert"
      aria-live="assertive"
      style={theme.style('flex-row items-center gap-3 mt-4 p-3 rounded-2xl bg-dangerSoft')}
    >
      <LineIcon name="alert" size={20} color={theme.danger} />
      <Text textKey={texts.SupportStepFailed} type="body" style={theme.style('flex-1')} />
      <Button size="md" type="secondary" textKey="Retry" testID="chat-retry" onPress={onRetry} />
    </View>
  );
}

/** The chat with support: what was said, what the rider can answer, and where they write. */
export function ReportIssueChatUI({ title, chat, ...handlers }: ReportIssueChatUIProps) {
  const t = useTranslate();
  const theme = useTheme();
  const { conversation, running, failed, error, draft, isSending } = chat;
  const { entries, options, prompt, bot, hasInput, takesFiles, isOver, status, issueId } = conversation;
  // Decides how a failure is shown: with no entries it fills the screen, otherwise it stands as a
  // strip below the newest entry.
  const isBlank = entries.length === 0;
  // Either sign is enough, and it outranks everything else in the footer: a closed issue shows no
  // composer even where input is expected.
  const isClosed = isOver || status === 'CLOSED';
  // True only while there is no issue yet. It opens the composer, with files allowed, even if the
  // conversation asked for no input, so a rider whose questions broke off can still describe the
  // problem.
  const mayDescribe = hasBrokenOff(chat);
  // The composer goes away while the bot is typing and comes back afterwards; the draft survives,
  // as it is part of the chat's state.
  const canWrite = (hasInput || mayDescribe) && !bot.isTyping;

  // Restarting is offered only when the bot itself has stopped. If just a step has failed, the
  // rider gets the composer here and the retry button in the body.
  const footer = isClosed ? (
    <Text
      testID="issue-closed"
      textKey={texts.IssueIsClosed}
      type="body"
      tone="muted"
      style={theme.style('py-3 text-center')}
    />
  ) : (
    canWrite && (
      <View style={theme.style('gap-2')}>
        {bot.hasStopped && mayDescribe && (
          <>
            <Text
              textKey={texts.TovikConversationEnded}
              type="body"
              tone="muted"
              style={theme.style('text-center')}
            />
            <Button
              type="secondary"
              textKey={texts.StartConversationAgain}
              testID="restart-bot"
              onPress={handlers.onRestart}
            />
          </>
        )}
        <Composer
          {...handlers}
          {...draft}
          isDescription={!issueId}
          missingFile={missingFileOf(chat)}
          takesFiles={takesFiles || mayDescribe}
          isSending={isSending}
        />
      </View>
    )
  );

  // With no entries, no failure and a stopped bot the body stays empty, as nothing more is being
  // loaded. In the conversation a prompt takes the place of the options, so the rider never faces
  // both at once, while the typing dots and the failure strip can appear beside either.
  return (
    <Screen
      testID="issue-chat-screen"
      title={title}
      titleKey={title ? undefined : supportTexts.SupportChat}
      background="page"
      scrolls={false}
      isPadded={false}
      footer={footer}
    >
      {isBlank && failed.length > 0 && <LoadFailure error={error} onRetry={handlers.onRetryFailed} />}
      {isBlank && failed.length === 0 && !bot.hasStopped && (
        <View style={theme.style('flex-1 items-center justify-center')}>
          <ActivityIndicator size="large" aria-label={t('Loading')} />
        </View>
      )}
      {!isBlank && (
        <MessageList entries={entries} issueReportId={issueId ?? ''}>
          {(bot.isTyping || running > 0) && <TypingDots />}
          {failed.length > 0 && <FailedStep onRetry={handlers.onRetryFailed} />}
          {options.length > 0 && !prompt && <OptionList options={options} onChoose={handlers.onChoose} />}
          {prompt && (
            <PromptCard
              prompt={prompt}
              onReopen={handlers.onReopen}
              onSolved={handlers.onSolved}
              onRate={handlers.onRate}
              onDismiss={handlers.onDismissPrompt}
            />
          )}
        </MessageList>
      )}
    </Screen>
  );
}
