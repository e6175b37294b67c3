/*
 * Shows a PDF of the chat as a row with its name and size. A tap loads the file; a rehosted one is
 * then opened outside the app, while another is saved on the device and announced by a
 * notification. The row is disabled and shows a spinner while this runs.
 */
import { View } from 'react-native';
import { quietly } from '@/app/async/quietly';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { saveDocument } from '@/app/documents/save-document';
import { logger } from '@/app/log/logger';
import { LineIcon } from '@/design/icons/LineIcon';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { tellFailure } from '@/design/toast/tell-failure';
import { getTranslationString } from '@/i18n/translate';
import { openOutside } from '@/platform/links/incoming-links';
import { push } from '@/platform/push/push';
import type { IssueChatMediaFile } from '../chat/chat-entry';
import { supportTexts } from '../support-texts';
import { isRehosted, loadMedia } from './load-media';
import { mediaIcons } from './media-icons';
import { mediaTexts as texts } from './media-texts';

const KILOBYTE = 1024;

/**
 * Steps of 1024 with one decimal above bytes: 512 gives "512 B", 1536 gives "1.5 KB" and 1572864
 * gives "1.5 MB". Megabytes are the largest unit.
 */
function sizeText(bytes: number): string {
  if (bytes < KILOBYTE) return `${bytes} B`;
  const kilobytes = bytes / KILOBYTE;
  return kilobytes < KILOBYTE ? `${kilobytes.toFixed(1)} KB` : `${(kilobytes / KILOBYTE).toFixed(1)} MB`;
}

/** The end of an address, where that names a document. */
const getDocumentLabel = ({ name, url }: IssueChatMediaFile) =>
  name || /([^/?#=]+\.pdf)$/i.exec(url)?.[1] || 'Document.pdf';

async function open(file: IssueChatMediaFile, issueReportId: string) {
  const uri = await loadMedia(file, issueReportId);
  // Returns early, so a rehosted file is neither saved nor announced.
  if (isRehosted(file)) return openOutside(uri);
  const title = getDocumentLabel(file);
  // The name is saved without its ending, in whatever case that is written: "bill.PDF" is passed
  // on as "bill", while the notification keeps the full title.
  await saveDocument({ cached: uri }, title.replace(/\.pdf$/i, ''));
  // Runs only once saving has succeeded, so a failed save is never announced as done.
  await quietly('The saved document was not announced:', () =>
    push.show({ title, body: getTranslationString(texts.SavedDocument), data: {} }),
  );
}

/** A PDF of the chat. A tap saves and opens it. */
export function MediaDocument({ file, issueReportId }: { file: IssueChatMediaFile; issueReportId: string }) {
  const theme = useTheme();
  const { isRunning, run } = useOneAtATime();
  const title = getDocumentLabel(file);
  const press = () =>
    run(async () => {
      // Loading, saving and opening all fail into this one place, so the rider gets the same
      // message for each and can tap again.
      try {
        await open(file, issueReportId);
      } catch (error) {
        logger.warn('A document of the chat was not opened:', error);
        tellFailure(supportTexts.AttachmentNotOpened);
      }
    });
  // The size is compared with undefined and not tested for truth, so an empty file still shows "0
  // B".
  return (
    <Pressable
      testID="open-document"
      eventName="open-document"
      accessibilityRole="button"
      disabled={isRunning}
      onPress={press}
      style={theme.style('flex-row items-center gap-3 p-3 w-60 rounded-xl bg-surface border border-line')}
    >
      {isRunning ? <ActivityIndicator aria-hidden /> : <LineIcon name={mediaIcons.document} size={22} />}
      <View style={theme.style('flex-1')}>
        <Text textWithoutTranslation={title} type="body-1" numberOfLines={1} />
        {file.size !== undefined && (
          <Text textWithoutTranslation={sizeText(file.size)} type="body-6" tone="muted" />
        )}
      </View>
    </Pressable>
  );
}
