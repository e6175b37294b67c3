/*
 * Shows the attachments of the next message as a row of square chips that scrolls sideways. Each
 * chip works out from its attachment whether it is uploading, failed or ready, and holds no state
 * of its own. Retrying and removing go back to the owner of the list through the two handlers,
 * which AttachmentChips passes on unchanged.
 */
import { Image, ScrollView, StyleSheet, View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { microphoneIcon } from '@/design/voice/voice-icons';
import { useTranslate } from '@/i18n/translate';
import { mediaIcons } from '../media/media-icons';
import type { Attachment } from './attachments';
import { issueChatTexts as texts } from './chat-texts';

const SIZE = 64;

/**
 * Looked up by the attachment's kind, so a new kind needs an entry here. An image shows its own
 * picture, and uses only the text, as its spoken label.
 */
const looks = {
  Image: { icon: mediaIcons.picture, textKey: texts.AttachedImage },
  Video: { icon: mediaIcons.video, textKey: texts.AttachedVideo },
  PDF: { icon: mediaIcons.document, textKey: texts.AttachedPdf },
  Audio: { icon: microphoneIcon, textKey: texts.AttachedAudio },
} as const;

interface ChipProps {
  attachment: Attachment;
  onRemove(id: string): void;
  /**
   * Gets the whole attachment, while removal needs just the id.
   */
  onRetry(attachment: Attachment): void;
}

function AttachmentChip({ attachment, onRemove, onRetry }: ChipProps) {
  const t = useTranslate();
  const theme = useTheme();
  const { id, kind, file, fileId, isUploading } = attachment;
  const { icon, textKey } = looks[kind];
  // Failure has no flag: it is an upload that is over without a file id. With isUploading true the
  // chip counts as uploading whatever fileId holds, so a retry that sets it swaps the refresh icon
  // for the spinner.
  const hasFailed = !isUploading && !fileId;
  // The remove button is a sibling of the chip, not its child, because the chip hides its overflow
  // and would cut off the part that stands out. It also stays usable while the chip itself is
  // disabled, which is the case unless the upload has failed.
  return (
    <View testID={`attachment-${isUploading ? 'uploading' : hasFailed ? 'failed' : 'ready'}`}>
      <Pressable
        testID="retry-attachment"
        eventName="retry-attachment"
        accessibilityRole={hasFailed ? 'button' : 'image'}
        accessibilityLabel={hasFailed ? `${t(texts.RetryAttachment)}: ${t(textKey)}` : t(textKey)}
        disabled={!hasFailed}
        onPress={() => onRetry(attachment)}
        style={[
          theme.style('items-center justify-center gap-1 rounded-xl overflow-hidden bg-fill'),
          styles.chip,
          hasFailed && { borderWidth: 2, borderColor: theme.danger },
        ]}
      >
        {kind === 'Image' ? (
          <Image source={{ uri: file.uri }} resizeMode="cover" style={StyleSheet.absoluteFill} />
        ) : (
          <>
            <LineIcon name={icon} size={22} />
            <Text textKey={textKey} type="micro" numberOfLines={1} />
          </>
        )}
        {(isUploading || hasFailed) && (
          <View style={[StyleSheet.absoluteFill, styles.veil]}>
            {isUploading ? (
              <ActivityIndicator color="#FFFFFF" aria-hidden />
            ) : (
              <LineIcon name="refresh" size={22} color="#FFFFFF" />
            )}
          </View>
        )}
      </Pressable>
      <Pressable
        testID="remove-attachment"
        eventName="remove-attachment"
        eventProps={{ id }}
        accessibilityRole="button"
        accessibilityLabel={t(texts.RemoveAttachment)}
        hitSlop={10}
        onPress={() => onRemove(id)}
        style={[theme.style('items-center justify-center rounded-full bg-inverse'), styles.remove]}
      >
        <LineIcon name="close" size={12} color={theme.onInverse} strokeWidth={3} />
      </Pressable>
    </View>
  );
}

interface AttachmentChipsProps extends Omit<ChipProps, 'attachment'> {
  attachments: readonly Attachment[];
}

/** The files that go with the next message. */
export function AttachmentChips({ attachments, ...handlers }: AttachmentChipsProps) {
  // Keys are the attachments' ids, so removing one from the middle leaves the other chips with
  // their own views.
  return (
    <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.row}>
      {attachments.map(attachment => (
        <AttachmentChip key={attachment.id} attachment={attachment} {...handlers} />
      ))}
    </ScrollView>
  );
}

/**
 * The remove button stands 7 out over the top and end edges, and the row's padding of 8 leaves
 * room for it inside the scroll view. Its side of 24 grows to a touch area of 44 with the hitSlop
 * of 10 all round.
 */
const styles = StyleSheet.create({
  row: { gap: 12, paddingTop: 8, paddingEnd: 8 },
  chip: { width: SIZE, height: SIZE },
  veil: { alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(0, 0, 0, 0.45)' },
  remove: { position: 'absolute', top: -7, end: -7, width: 24, height: 24 },
});
