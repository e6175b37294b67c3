/*
 * Splits the files of a message by type: pictures go together into one grid, and every other file
 * gets the component for its type, in the order of the message. The grid reports a tapped picture
 * by its address, which is kept here and shown in one shared viewer.
 */
import { useState } from 'react';
import { PictureViewer } from '@/design/pictures/PictureViewer';
import { useTranslate } from '@/i18n/translate';
import type { IssueChatMediaFile } from '../chat/chat-entry';
import { ImageGroupGrid } from './ImageGroupGrid';
import { MediaAudio } from './MediaAudio';
import { MediaDocument } from './MediaDocument';
import { MediaVideo } from './MediaVideo';
import { mediaTexts as texts } from './media-texts';

/**
 * Has no entry for Image, so pictures must be skipped before the lookup; otherwise React would be
 * given undefined as a component.
 */
const others = { Audio: MediaAudio, PDF: MediaDocument, Video: MediaVideo } as const;

interface ChatMediaProps {
  files: readonly IssueChatMediaFile[];
  issueReportId: string;
}

/** The files of one message: its pictures as a group, then each of the others. */
export function ChatMedia({ files, issueReportId }: ChatMediaProps) {
  const t = useTranslate();
  // The address of the picture in the viewer, or undefined while none is open.
  const [opened, setOpened] = useState<string>();
  const images = files.filter(({ _type }) => _type === 'Image');
  return (
    <>
      {images.length > 0 && (
        <ImageGroupGrid files={images} issueReportId={issueReportId} onOpen={setOpened} />
      )}
      {files.map(file => {
        if (file._type === 'Image') return null;
        const Media = others[file._type];
        return <Media key={file.id} file={file} issueReportId={issueReportId} />;
      })}
      <PictureViewer
        uri={opened}
        testID="close-picture"
        accessibilityLabel={t(texts.ViewChatImage)}
        closeLabel={t(texts.ClosePicture)}
        onClose={() => setOpened(undefined)}
      />
    </>
  );
}
