/*
 * Shows a chat video as a tile that is a play button first, then a spinner, then a player. A press
 * sets `isWanted`, which lets `useMedia` fetch the address, and the player takes over once there
 * is a `uri`. A failed fetch or a playback error brings the button back as a retry. When the video
 * ends, `isWanted` falls back to false, but the `uri` stays in the hook's state, so another press
 * can play it without waiting.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { VideoPlayer } from '@/design/video/VideoPlayer';
import { useTranslate } from '@/i18n/translate';
import type { IssueChatMediaFile } from '../chat/chat-entry';
import { mediaIcons } from './media-icons';
import { mediaTexts as texts } from './media-texts';
import { useMedia } from './use-media';

/** A video of the chat, which is fetched when the rider wants to see it. */
export function MediaVideo({ file, issueReportId }: { file: IssueChatMediaFile; issueReportId: string }) {
  const t = useTranslate();
  const [isWanted, setIsWanted] = useState(false);
  // Set by the player, whereas `hasFailed` comes from the fetch; either one turns the tile into a
  // retry button.
  const [hasBroken, setHasBroken] = useState(false);
  const { uri, hasFailed, retry } = useMedia(file, issueReportId, isWanted);
  const isOff = hasFailed || hasBroken;

  if (uri && isWanted && !hasBroken) {
    return (
      <View style={styles.tile}>
        <VideoPlayer
          source={{ uri }}
          autoPlay
          videoControls
          resizeMode="contain"
          onError={() => setHasBroken(true)}
          onVideoEnd={() => setIsWanted(false)}
        />
      </View>
    );
  }
  const play = () => {
    // After a failure `isWanted` is still true, so setting it again changes nothing. `retry`
    // raises the hook's `tries`, and that runs its effect anew.
    if (isOff) retry();
    setHasBroken(false);
    setIsWanted(true);
  };
  // With a `uri` the player was returned above, so what remains here is a fetch still under way.
  const isLoading = isWanted && !isOff;
  return (
    <Pressable
      testID="play-video"
      eventName="play-video"
      accessibilityRole="button"
      accessibilityLabel={t(isOff ? texts.VideoFailedTapToRetry : texts.PlayVideoAttachment)}
      disabled={isLoading}
      onPress={play}
      style={styles.tile}
    >
      {isLoading ? (
        <ActivityIndicator color="#FFFFFF" aria-label={t(texts.LoadingAttachment)} />
      ) : (
        <LineIcon name={isOff ? 'refresh' : mediaIcons.play} size={36} color="#FFFFFF" />
      )}
      {isOff && <Text textKey={texts.TapToRetry} type="body-7" style={styles.onDark} />}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  tile: {
    width: 240,
    height: 160,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    borderRadius: 12,
    overflow: 'hidden',
    backgroundColor: '#20242E',
  },
  onDark: { color: '#FFFFFF' },
});
