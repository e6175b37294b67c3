/*
 * Shows a file attached to a closed conversation and opens it outside the app on a tap. The MIME
 * type is reduced to one of four forms, which picks the label, the test id and the look. Images
 * and videos get a framed tile, while a PDF or another file gets a row with an icon and underlined
 * text. The address is checked before it is opened, and a failure ends in a toast.
 */
import { Image, View } from 'react-native';
import type { FileAttachment } from '@/api/entities/support/crm-tickets';
import { logger } from '@/app/log/logger';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { tellFailure } from '@/design/toast/tell-failure';
import { useTranslate } from '@/i18n/translate';
import { openOutside } from '@/platform/links/incoming-links';
import { isHttpUrl } from '@/platform/web-page/web-page-props';
import { mediaIcons } from '../media/media-icons';
import { supportTexts } from '../support-texts';
import { ticketListTexts as texts } from './ticket-texts';

/**
 * The image fills its parent by percentages, so the frame has to bring fixed measures; a remote
 * image has no size of its own in React Native.
 */
const FRAME = { width: 180, height: 120, borderRadius: 12 };

/**
 * 'image/png' gives 'image', and 'audio/mpeg' gives 'file', as does an empty type. For 'pdf' the
 * whole string has to match.
 */
function formOf(mime: string) {
  if (mime.startsWith('image/')) return 'image';
  if (mime.startsWith('video/')) return 'video';
  return mime === 'application/pdf' ? 'pdf' : 'file';
}

const labels = {
  image: texts.ImageAttachment,
  video: texts.VideoAttachment,
  pdf: texts.ViewPDF,
  file: texts.DownloadFile,
} as const;

/**
 * Handles its own failures, which is why the press handler can drop the promise with `void`. The
 * error for a wrong address is thrown inside the `try`, so it takes the same way as a failed
 * opening: a log entry and a toast.
 */
async function safeOpenUrl(address: string) {
  try {
    if (!isHttpUrl(address)) throw new Error('It is no web address');
    // Without `await`, a rejection would slip past the `catch` and the rider would be told
    // nothing.
    await openOutside(address);
  } catch (error) {
    logger.warn('An attachment was not opened:', error);
    tellFailure(supportTexts.AttachmentNotOpened);
  }
}

/** A file of a closed conversation. A tap opens it outside the app. */
export function FileAttachmentView({ file: { mime, url, message } }: { file: FileAttachment }) {
  const t = useTranslate();
  const theme = useTheme();
  const form = formOf(mime);
  // A preview has no visible text, so it needs an accessibility label; the other forms are read
  // out by their own text.
  const isPreview = form === 'image' || form === 'video';
  return (
    <View style={theme.style('items-center gap-1')}>
      <Pressable
        testID={`${form}-attachment`}
        eventName={`${form}-attachment`}
        accessibilityRole="button"
        accessibilityLabel={isPreview ? t(labels[form]) : undefined}
        onPress={() => void safeOpenUrl(url)}
        style={
          isPreview
            ? [theme.style('items-center justify-center overflow-hidden bg-fill'), FRAME]
            : theme.style('flex-row items-center gap-2 px-3 min-h-11 rounded-xl bg-fill')
        }
      >
        {form === 'image' && isHttpUrl(url) && (
          <Image source={{ uri: url }} resizeMode="cover" style={{ width: '100%', height: '100%' }} />
        )}
        {form === 'video' && <LineIcon name={mediaIcons.play} size={40} />}
        {!isPreview && (
          <>
            <LineIcon name={mediaIcons.document} size={18} color={theme.info} />
            <Text
              textKey={labels[form]}
              type="body-1"
              tone="info"
              style={{ textDecorationLine: 'underline' }}
            />
          </>
        )}
      </Pressable>
      {!!message && <Text textWithoutTranslation={message} type="body-4" tone="muted" />}
    </View>
  );
}
