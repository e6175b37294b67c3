/*
 * Lets the rider answer by quick reply, photo or typed text. The replies on offer come from the
 * chat's kind, the conversation so far, the locale and whether the driver is at the pickup, and
 * are then put in the order of the reply bucket. A tapped reply is sent as its id, except the one
 * for a location photo, which opens the same dialog as the camera button. The source chosen there
 * starts the sending of the photo.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { useAppSelector } from '@/app/store/hooks';
import { selectIsDeaf } from '@/auth/disability/disabilities';
import { selectNewFeatureFlags } from '@/config/selectors';
import { RoundButton } from '@/design/button/RoundButton';
import { LineIcon } from '@/design/icons/LineIcon';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import type { PhotoSource } from '@/platform/photos/photo-picker';
import { chatIcons } from '../chat-icons';
import { chatTexts } from '../chat-texts';
import { ChatPhotoPickerDialog } from '../photos/ChatPhotoPickerDialog';
import { sendImage } from '../photos/send-image';
import { FloatingQuickMessage } from '../replies/FloatingQuickMessage';
import { offeredReplies } from '../replies/offered-replies';
import {
  type ReplyBucket,
  recordStageReplyChoice,
  reorderByStageFrequency,
} from '../replies/reply-frequency';
import { sendMessage } from '../send-message';
import { selectChatSessionWithId } from '../store/chat-slice';
import { useReadableMessages, useReplyLocale } from '../store/readable-messages';
import { MessageField } from './MessageField';

/** The one reply that is no message: it asks for a photo. */
const LOCATION_PHOTO = 'location_photo';
/**
 * Taken out of the offered replies for a deaf rider.
 */
const CALL_ME = 'qr_call_me';

export interface ChatFooterProps {
  sessionId: string;
  /** For a driver's chat. This decides which quick replies are offered, and `replyBucket` in which order. */
  isDriverAtPickup?: boolean;
  /**
   * Used both to order the replies and to record the one that was chosen, so a choice counts for
   * the stage in which it was made.
   */
  replyBucket?: ReplyBucket;
}

/** The three ways to say something: a quick reply, a photo, or typing. */
export function ChatFooter({ sessionId, isDriverAtPickup, replyBucket }: ChatFooterProps) {
  const t = useTranslate();
  const theme = useTheme();
  const kind = useAppSelector(state => selectChatSessionWithId(state, sessionId).kind);
  // Governs the camera button and the photo reply alike; the reply also needs the driver to be at
  // the pickup.
  const takesPhotos = useAppSelector(state => selectNewFeatureFlags(state).enableChatImageUpload);
  // The conversation is an input here, so the offer is worked out again when a message comes or
  // goes.
  const replies = offeredReplies(kind, useReadableMessages(sessionId), useReplyLocale(), isDriverAtPickup);
  const isDeaf = useAppSelector(selectIsDeaf);
  const offered = isDeaf ? replies.filter(({ id }) => id !== CALL_ME) : replies;
  const [isAskingForSource, setIsAskingForSource] = useState(false);
  // While a photo is on its way, `isRunning` disables the camera button and puts a spinner in
  // place of its icon.
  const photo = useOneAtATime();

  // Has the shape of a reply but is handed over apart from the others, so neither the filter nor
  // the ordering touches it.
  const photoReply = { id: LOCATION_PHOTO, suggestion: t(chatTexts.PhotoOfWhereIAm) };
  const sendReply = (id: string) => {
    // This has to be tested first, or the id would go out as a message. For any other reply, the
    // choice is recorded only if `sendMessage` returns a truthy result.
    if (id === LOCATION_PHOTO) setIsAskingForSource(true);
    else if (sendMessage(sessionId, { message: id })) recordStageReplyChoice(replyBucket, id);
  };
  const sendPhoto = (source: PhotoSource) => {
    // The dialog is closed before the work starts, so it doesn't stay up while the photo is picked
    // and sent.
    setIsAskingForSource(false);
    photo.run(() => sendImage(sessionId, source));
  };

  return (
    <View style={theme.style('gap-3 pt-1 pb-3')}>
      <FloatingQuickMessage
        readableSuggestion={reorderByStageFrequency(offered, replyBucket)}
        locationPhotoMessage={takesPhotos && isDriverAtPickup ? photoReply : undefined}
        handleSendMessage={sendReply}
      />
      <View style={theme.style('flex-row items-center gap-2 px-4')}>
        {takesPhotos && (
          <RoundButton
            testID="chat-camera-button"
            accessibilityLabel={t(chatTexts.SendAPhoto)}
            disabled={photo.isRunning}
            onPress={() => setIsAskingForSource(true)}
          >
            {photo.isRunning ? <ActivityIndicator /> : <LineIcon name={chatIcons.camera} size={22} />}
          </RoundButton>
        )}
        <MessageField sessionId={sessionId} />
      </View>
      <ChatPhotoPickerDialog
        visible={isAskingForSource}
        onClose={() => setIsAskingForSource(false)}
        onCameraPress={() => sendPhoto('camera')}
        onGalleryPress={() => sendPhoto('gallery')}
      />
    </View>
  );
}
