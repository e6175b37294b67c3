import { quietly } from '@/app/async/quietly';
import { logger } from '@/app/log/logger';
import { dispatch, store } from '@/app/store/store';
import { showToast } from '@/design/toast/show-toast';
import { tellFailure } from '@/design/toast/tell-failure';
import { fileStore } from '@/platform/files/file-store';
import type { LocalFile } from '@/platform/files/local-file';
import { newId } from '@/platform/ids/new-id';
import { type Attachment, kindOf, sendFile } from './attachments';
import type { ChatCore, IssueChatState } from './chat-core';
import { issueChatTexts as texts } from './chat-texts';
import { noteUnsent, selectUnsent } from './unsent-slice';

const MOST_IMAGES = 5;

const fileNames = {
  Image: texts.AttachedImage,
  Video: texts.AttachedVideo,
  Audio: texts.AttachedAudio,
  PDF: texts.AttachedPdf,
} as const;

/** The name of a file that the report needs and the rider has yet to attach. */
export function missingFileOf({ conversation, draft }: IssueChatState) {
  const kinds = Object.keys(fileNames) as (keyof typeof fileNames)[];
  const missing = kinds.find(
    kind =>
      conversation.neededFiles.some(({ fileType }) => fileType === kind) &&
      !draft.attachments.some(file => file.kind === kind),
  );
  return missing && !conversation.issueId ? fileNames[missing] : undefined;
}

/**
 * What the rider is about to send: a text and files, which are uploaded as soon as they are picked. The text
 * waits for them when they leave the chat about this subject.
 */
export function createDraft(core: ChatCore, about: string) {
  let subject = about;
  const draft = () => core.get().draft;
  const keepText = (text: string) => void dispatch(noteUnsent({ subject, text }));
  core.set({ draft: { ...draft(), text: selectUnsent(store.getState(), subject) } });
  const recordings = new Set<string>();
  const setFiles = (attachments: readonly Attachment[]) => core.set({ draft: { ...draft(), attachments } });
  const change = (id: string, changes: Partial<Attachment>) =>
    setFiles(draft().attachments.map(file => (file.id === id ? { ...file, ...changes } : file)));

  async function upload({ id, file }: Attachment) {
    change(id, { isUploading: true });
    try {
      change(id, { fileId: await sendFile(file), isUploading: false });
    } catch (error) {
      logger.warn('Upload failed', error);
      change(id, { isUploading: false });
      tellFailure(texts.FailedToUploadAttachment);
    }
  }

  /** One after the other, in their order. A failed one stays, to be tried again. */
  async function uploadMissing() {
    for (const attachment of draft().attachments) if (!attachment.fileId) await upload(attachment);
    return draft().attachments.every(({ fileId }) => fileId);
  }

  const mostImages = () =>
    core.get().conversation.mandatoryUploads.find(({ fileType }) => fileType === 'Image')?.limit ||
    MOST_IMAGES;

  return {
    setText(text: string) {
      core.set({ draft: { ...draft(), text } });
      keepText(text);
    },
    /** The subject has become an issue of its own. */
    belongTo(issueId: string) {
      keepText('');
      subject = issueId;
      keepText(draft().text);
    },
    remove: (id: string) => setFiles(draft().attachments.filter(file => file.id !== id)),
    retry: (attachment: Attachment) => upload(attachment),
    uploadMissing,
    /** Deletes this chat's recordings from the device. The backend has them. */
    forgetRecordings() {
      for (const name of recordings)
        void quietly('A recording was not deleted:', () => fileStore.remove(name));
    },
    clear() {
      core.set({ draft: { text: '', attachments: [] } });
      keepText('');
    },
    /** How many more pictures there is room for. */
    imagesLeft: () =>
      Math.max(0, mostImages() - draft().attachments.filter(({ kind }) => kind === 'Image').length),
    async add(files: readonly (LocalFile & { size?: number })[]) {
      let left = this.imagesLeft();
      const taken = files.filter(file => kindOf(file) !== 'Image' || left-- > 0);
      if (taken.length < files.length)
        showToast(texts.LimitOfImagesReached, { tone: 'danger', args: [mostImages()] });
      const added = taken.map(
        ({ size, ...file }): Attachment => ({
          id: newId(),
          kind: kindOf(file),
          file,
          size,
          isUploading: true,
        }),
      );
      setFiles([...draft().attachments, ...added]);
      for (const { kind, file } of added) if (kind === 'Audio') recordings.add(file.fileName);
      for (const attachment of added) {
        if (draft().attachments.some(({ id }) => id === attachment.id)) await upload(attachment);
      }
    },
  };
}

export type Draft = ReturnType<typeof createDraft>;
