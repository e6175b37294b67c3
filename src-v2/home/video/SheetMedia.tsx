/*
 * Fills the sheet's media box with a single medium, taking the first address that is set. The
 * video and the animation are given a message to show in their place, whereas the picture is the
 * last resort and has none.
 */
import { View } from 'react-native';
import { LottieWithFallback } from '@/design/animations/LottieWithFallback';
import { Image } from '@/design/pictures/Image';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { VideoPlayer } from '@/design/video/VideoPlayer';
import type { VideoSheetConfig } from './video-sheet-config';
import { videoSheetTexts as texts } from './video-sheet-texts';

const MediaIsMissing = () => {
  const theme = useTheme();
  return (
    <View style={theme.style('flex-1 self-stretch items-center justify-center bg-fill px-6')}>
      <Text textKey={texts.TheVideoDidntLoad} type="body-1" tone="muted" />
    </View>
  );
};

/**
 * Percentages need a parent with a size, which the sheet's box gets from the window.
 */
const FILLS = { width: '100%', height: '100%' } as const;

/** What the sheet shows of the service. The video goes before the animation, and that before the picture. */
export function SheetMedia({ videoUrl, lottieUrl, imageUrl }: VideoSheetConfig) {
  if (videoUrl) {
    return (
      <VideoPlayer
        source={{ uri: videoUrl }}
        autoPlay
        shouldLoop
        muted
        disableFocus
        resizeMode="cover"
        fallbackElement={<MediaIsMissing />}
      />
    );
  }
  if (lottieUrl)
    return <LottieWithFallback name={lottieUrl} autoPlay loop style={FILLS} fallback={<MediaIsMissing />} />;
  // No address is checked here: the sheet mounts this component only when at least one is set.
  return <Image image={imageUrl} resizeMode="cover" style={FILLS} />;
}
