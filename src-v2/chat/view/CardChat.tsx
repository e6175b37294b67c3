/*
 * Lays out a whole chat: a header with the partner, optional news, an alert when loading has
 * failed, the messages and the footer. The session id, which arrives among the footer's props,
 * ties the parts together, as the card, the list and the footer each work on that session. When
 * the listener has given up, the alert appears, and its button calls `listenTo`, which clears the
 * flag and so takes the alert away.
 */
import { type ReactNode, useEffect } from 'react';
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { Button } from '@/design/button/Button';
import { RoundButton } from '@/design/button/RoundButton';
import { LineIcon } from '@/design/icons/LineIcon';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { chatTexts } from '../chat-texts';
import { listenTo } from '../store/chat-listeners';
import { selectChatSessionWithId } from '../store/chat-slice';
import { ChatFooter, type ChatFooterProps } from './ChatFooter';
import { MessageList } from './MessageList';
import { type ChatPartner, PartnerPicture } from './PartnerPicture';

export interface CardChatProps extends ChatFooterProps {
  partner: ChatPartner;
  /** Stands under the name: a driver's car and plate. */
  subtitle?: string;
  /** Stands above the conversation: what the chat covers, and the rider has to know meanwhile. */
  news?: ReactNode;
  /**
   * Without this the header has no call button.
   */
  onCall?(): void;
}

/**
 * A chat that `startChat` has made: who it is with, the conversation, and the ways
 * to answer. It fills its parent.
 */
export function CardChat({ partner, subtitle, news, onCall, ...footer }: CardChatProps) {
  // Read from `footer` but left in it, because `ChatFooter` needs the id as well.
  const { sessionId } = footer;
  const t = useTranslate();
  const theme = useTheme();
  // The flag lives in the store, not in the card, so the alert is still there when the card is
  // closed and opened again.
  const hasGivenUp = useAppSelector(state => selectChatSessionWithId(state, sessionId).hasGivenUp);
  // Usually `startChat` is listening already and this does nothing. It restarts a session whose
  // listener has given up, and does nothing for one without a channel. There is no cleanup, so
  // messages go on arriving after the card has gone; `stopListening` has to be called elsewhere.
  useEffect(() => listenTo(sessionId), [sessionId]);
  return (
    <View testID="chat-card" style={theme.style('flex-1')}>
      <View style={theme.style('flex-row items-center gap-3 px-4 py-3 border-b border-line')}>
        <PartnerPicture partner={partner} size={44} />
        <View style={theme.style('flex-1')}>
          <Text
            textWithoutTranslation={partner.name}
            type="callout"
            numberOfLines={1}
            accessibilityRole="header"
          />
          {!!subtitle && <Text textWithoutTranslation={subtitle} type="body-subtext" numberOfLines={1} />}
        </View>
        {onCall && (
          <RoundButton
            testID="chat-call-button"
            accessibilityLabel={t(chatTexts.CallPerson, [partner.name])}
            onPress={onCall}
          >
            <LineIcon name="phone" size={20} />
          </RoundButton>
        )}
      </View>
      {news}
      {hasGivenUp && (
        <View
          role="alert"
          aria-live="assertive"
          style={theme.style('flex-row items-center gap-3 px-4 bg-warningSoft')}
        >
          <Text textKey={chatTexts.ChatCantLoad} type="body-4" style={theme.style('flex-1')} />
          <Button
            type="clear"
            size="md"
            textKey="Retry"
            eventName="chat-retry"
            onPress={() => listenTo(sessionId)}
          />
        </View>
      )}
      <MessageList sessionId={sessionId} chatPartnerName={partner.name} />
      <ChatFooter {...footer} />
    </View>
  );
}
