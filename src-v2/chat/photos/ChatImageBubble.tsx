/*
 * Fetches a chat photo by its path and draws it as a square bubble, with a full view on tap. Until
 * the query has data, a placeholder in the same frame shows either a spinner or a failure text,
 * with a retry button when there is a path to ask for again. Once data is there, one data URI
 * feeds both the bubble and the viewer, and a local flag decides whether the viewer gets it.
 */
import { useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { useFilesMediaGetQuery } from '@/app/files/media-endpoints';
import { Button } from '@/design/button/Button';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { PictureViewer } from '@/design/pictures/PictureViewer';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { chatTexts } from '../chat-texts';

interface ChatImageBubbleProps {
  type: 'send' | 'receive';
  filePath?: string;
  accessibilityLabel: string;
}

/** A photo in the conversation. A tap shows it whole. */
export function ChatImageBubble({ type, filePath = '', accessibilityLabel }: ChatImageBubbleProps) {
  const t = useTranslate();
  const theme = useTheme();
  const [isPreviewOpen, setIsPreviewOpen] = useState(false);
  const { data, isError, isFetching, refetch } = useFilesMediaGetQuery({ filePath }, { skip: !filePath });
  const frame = [styles.bubble, styles[type], theme.style('bg-fill')];

  if (!data) {
    // Without a path the query is skipped, so nothing would ever end the spinner; that counts as
    // failed at once. With a path, an error counts only while no fetch is running, so a press on
    // Retry brings the spinner back.
    const hasFailed = !filePath || (isError && !isFetching);
    return (
      <View testID="chat-photo" style={frame}>
        <View
          accessible
          accessibilityRole="image"
          accessibilityLabel={t(hasFailed ? chatTexts.ImageFailedToLoad : chatTexts.LoadingImage)}
        >
          {hasFailed ? (
            <Text textKey={chatTexts.FailedToLoad} type="body-6" tone="muted" />
          ) : (
            <ActivityIndicator />
          )}
        </View>
        {hasFailed && !!filePath && (
          <Button
            type="clear"
            size="md"
            textKey="Retry"
            eventName="chat-image-retry"
            onPress={() => void refetch()}
          />
        )}
      </View>
    );
  }
  // The prefix is added here, so the query has to give bare base64 text.
  const source = { uri: `data:image/jpeg;base64,${data}` };
  return (
    <>
      <Pressable
        testID="chat-image-bubble"
        eventName="chat-image-bubble"
        accessibilityRole="button"
        accessibilityLabel={accessibilityLabel}
        accessibilityHint={t(chatTexts.DoubleTapToViewPhoto)}
        onPress={() => setIsPreviewOpen(true)}
        style={frame}
      >
        <Image source={source} resizeMode="cover" style={StyleSheet.absoluteFill} />
      </Pressable>
      <PictureViewer
        uri={isPreviewOpen ? source.uri : undefined}
        testID="chat-image-preview-backdrop"
        accessibilityLabel={accessibilityLabel}
        closeLabel={t(chatTexts.ClosePhotoPreview)}
        closeHint={t(chatTexts.DoubleTapToClosePhoto)}
        onClose={() => setIsPreviewOpen(false)}
      />
    </>
  );
}

/**
 * The photo fills its parent absolutely and adds no size of its own, so the bubble needs a fixed
 * width and height. The hidden overflow cuts the photo to the rounded corners.
 */
const styles = StyleSheet.create({
  bubble: {
    width: 180,
    height: 180,
    marginVertical: 2,
    borderRadius: 14,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
  },
  send: { borderTopEndRadius: 0 },
  receive: { borderTopStartRadius: 0 },
});
