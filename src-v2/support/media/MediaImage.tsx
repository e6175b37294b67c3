/*
 * Shows one picture in one of three states: a spinner while it loads, a retry button after a
 * failure, and the picture itself once useMedia has an address. ImageGroupGrid sets the size and
 * can make a picture stand for hidden ones through more, which adds a veil with their number.
 */
import { Image, StyleSheet, View } from 'react-native';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import type { IssueChatMediaFile } from '../chat/chat-entry';
import { supportTexts } from '../support-texts';
import { mediaTexts as texts } from './media-texts';
import { useMedia } from './use-media';

interface MediaImageProps {
  file: IssueChatMediaFile;
  issueReportId: string;
  width: number;
  height: number;
  /** How many pictures this one stands for. */
  more?: number;
  /**
   * Receives the loaded address. The grid passes a function that ignores it when the tap should
   * reveal the hidden pictures.
   */
  onOpen(uri: string): void;
}

/** One picture of the chat. A tap shows it whole. */
export function MediaImage({ file, issueReportId, width, height, more = 0, onOpen }: MediaImageProps) {
  const t = useTranslate();
  const theme = useTheme();
  // The hooks stay above the early return below, since React needs them in the same order on every
  // render.
  const { uri, hasFailed, retry } = useMedia(file, issueReportId);
  // Shared by all three states, so the grid does not shift when a picture arrives or fails.
  const frame = [theme.style('items-center justify-center bg-fill overflow-hidden'), { width, height }];
  // The address is checked before the failure, so a picture that has one is shown in any case.
  if (!uri) {
    return hasFailed ? (
      <Pressable
        testID="media-image-retry"
        eventName="media-image-retry"
        accessibilityRole="button"
        onPress={retry}
        style={frame}
      >
        <Text textKey={supportTexts.FailedToLoadAttachment} type="body-6" tone="muted" numberOfLines={1} />
        <Text textKey={texts.TapToRetry} type="body-7" numberOfLines={1} />
      </Pressable>
    ) : (
      <View style={frame}>
        <ActivityIndicator aria-label={t(texts.LoadingAttachment)} />
      </View>
    );
  }
  // With six pictures the grid shows four and gives the last one more = 2, so it reads "+2" and
  // its label speaks of further images. The veil comes after the image because later siblings are
  // drawn on top.
  return (
    <Pressable
      testID="media-image-open"
      eventName="media-image-open"
      accessibilityRole="button"
      accessibilityLabel={more ? t(texts.MoreImages, [more]) : t(texts.ViewChatImage)}
      onPress={() => onOpen(uri)}
      style={frame}
    >
      <Image source={{ uri }} resizeMode="cover" style={StyleSheet.absoluteFill} />
      {more > 0 && (
        <View style={[StyleSheet.absoluteFill, styles.veil]}>
          <Text textWithoutTranslation={`+${more}`} type="title-2" style={styles.onVeil} />
        </View>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  veil: { alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(0, 0, 0, 0.6)' },
  onVeil: { color: '#FFFFFF' },
});
