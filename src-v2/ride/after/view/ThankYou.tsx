/*
 * Shows a closing screen with the tick animation, two lines of thanks and a button. The
 * configuration decides whether the edition's logo stands above them. Nothing here leaves the
 * screen by itself: the rider presses the button, which calls `onFinish`, and the parent does the
 * rest.
 */
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { EditionLogo } from '@/design/pictures/EditionLogo';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { CompletedTick } from './CompletedTick';

/** In some editions a rating ends with thanks. */
export function ThankYou({ onFinish }: { onFinish(): void }) {
  const theme = useTheme();
  const { top, bottom } = useSafeAreaInsets();
  // Only the logo depends on this; the tick and the texts are shown either way.
  const { showLogoAtThankYouScreen } =
    useAppSelector(selectAppConfig).screenConfig.reviewAndFeedbackScreenConfig;
  return (
    <View
      testID="thank-you"
      style={[theme.style('flex-1 bg-page px-5'), { paddingTop: top, paddingBottom: bottom }]}
    >
      <View style={theme.style('flex-1 items-center justify-center gap-4')}>
        {showLogoAtThankYouScreen && <EditionLogo />}
        <CompletedTick />
        <Text textKey="ThankYou" type="title-2" accessibilityRole="header" />
        <Text textKey="ThankYouForRating" type="body-subtext" style={theme.style('text-center')} />
      </View>
      <Button textKey="Done" testID="leave-thank-you" onPress={onFinish} />
    </View>
  );
}
