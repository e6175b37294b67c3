/*
 * Defines the wording that the media of a chat show, where `{0}` in `MoreImages` leaves room for a
 * count.
 */
import { defineTexts } from '@/i18n/define-texts';

export const mediaTexts = defineTexts({
  ViewChatImage: 'View image',
  MoreImages: '{0} more images',
  PlayVideoAttachment: 'Play video',
  VideoFailedTapToRetry: 'Video failed to load, tap to retry',
  TapToRetry: 'Tap to retry',
  LoadingAttachment: 'Loading the file',
  ClosePicture: 'Close the picture',
  SavedDocument: 'The document is saved',
  PlayRecording: 'Recording',
});
