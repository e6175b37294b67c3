/*
 * Joins the loading of a voice note with its playback: useMedia supplies the address,
 * useAudioPlayer plays it, and PlayerRow shows both through a single button.
 */
import { View } from 'react-native';
import { PlayerRow } from '@/design/voice/PlayerRow';
import { useAudioPlayer } from '@/design/voice/use-sound';
import { useTranslate } from '@/i18n/translate';
import type { IssueChatMediaFile } from '../chat/chat-entry';
import { mediaTexts as texts } from './media-texts';
import { useMedia } from './use-media';

/** A voice note of the chat. */
export function MediaAudio({ file, issueReportId }: { file: IssueChatMediaFile; issueReportId: string }) {
  const t = useTranslate();
  // After a failed load the button calls retry in place of toggle, and the resting text changes
  // with it.
  const { uri, hasFailed, retry } = useMedia(file, issueReportId);
  const { isPlaying, time, toggle } = useAudioPlayer(uri);
  return (
    <View style={{ width: 240 }}>
      <PlayerRow
        testID="play-voice-note"
        isPlaying={isPlaying}
        time={time}
        restingText={t(hasFailed ? texts.TapToRetry : texts.PlayRecording)}
        onToggle={hasFailed ? retry : toggle}
      />
    </View>
  );
}
