/*
 * Shows the configured safety videos as a column of rows, each with a poster, a title and a play
 * icon. The rows come from useSafetyVideos, and a press opens the player route with the row's
 * place in the list.
 */
import { View } from 'react-native';
import { navigate } from '@/app/routes/navigate';
import { Pressable } from '@/design/press/pressables';
import { Screen } from '@/design/screen/Screen';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { SafetyPicture } from '../art/SafetyPicture';
import { PlayCircle, TintedIcon } from '../art/safety-icons';
import { setupTexts } from '../setup-texts';
import { useSafetyVideos } from './safety-videos';

/**
 * The player gets an index, not a name, and looks it up in its own call of useSafetyVideos. Both
 * screens must therefore take the same list in the same order: filtering or sorting here alone
 * would open another video.
 */
export function SafetyVideos({ onBack }: { onBack(): void }) {
  const theme = useTheme();
  const videos = useSafetyVideos();
  return (
    <Screen testID="safety-videos" titleKey={setupTexts.SafetyVideos} background="page" onBack={onBack}>
      <View style={theme.style('gap-3')}>
        {videos.map(({ name, poster, titleTextKey }, initialVideoIndex) => (
          <Pressable
            key={name}
            testID={`safety-video-${name}`}
            eventName="safety-video"
            eventProps={{ name }}
            accessibilityRole="button"
            onPress={() => navigate('safetyVideoPlayer', { initialVideoIndex })}
            style={theme.style('flex-row items-center gap-3 p-3 rounded-2xl border border-line bg-surface')}
          >
            <View style={theme.style('w-24')}>
              <SafetyPicture image={poster} height={72} />
            </View>
            <Text textKey={titleTextKey} type="subhead-3" style={theme.style('flex-1')} />
            <TintedIcon icon={PlayCircle} size={32} />
          </Pressable>
        ))}
      </View>
    </Screen>
  );
}
