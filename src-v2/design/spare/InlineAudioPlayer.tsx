/*
 * Plays a base64 voice note in a `PlayerRow`, with a close button as the row's child. The sound
 * hook owns the playback state: the row shows what it reports and sends taps back through
 * `toggle`. Closing only calls `onClose`, so the player stays until the caller stops rendering it.
 */
import { useTranslate } from '@/i18n/translate';
import { LineIcon } from '../icons/LineIcon';
import { Pressable } from '../press/pressables';
import { tailwind } from '../styling/utility-classes';
import { PlayerRow } from '../voice/PlayerRow';
import { useBase64AudioPlayer } from '../voice/use-sound';

/** A voice note that is opened in place, and closed again. */
export function InlineAudioPlayer({ audioBase64, onClose }: { audioBase64: string; onClose(): void }) {
  const t = useTranslate();
  const { isPlaying, time, toggle } = useBase64AudioPlayer(audioBase64);
  return (
    <PlayerRow testID="inline-audio-playback-toggle" isPlaying={isPlaying} time={time} onToggle={toggle}>
      <Pressable
        testID="close-inline-audio-player"
        eventName="close-inline-audio-player"
        accessibilityRole="button"
        accessibilityLabel={t('Close')}
        onPress={onClose}
        style={tailwind.style('w-11 h-11 items-center justify-center rounded-full')}
      >
        <LineIcon name="close" size={20} />
      </Pressable>
    </PlayerRow>
  );
}
