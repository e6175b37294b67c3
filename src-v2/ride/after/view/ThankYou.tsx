import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { EditionLogo } from '@/design/pictures/EditionLogo';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { CompletedTick } from './CompletedTick';

/** In some editions a rating ends with thanks. */
export function ThankYou({ onFinish }: { onFinish(): void }) {
  const { top, bottom } = useSafeAreaInsets();
  const { showLogoAtThankYouScreen } =
    useAppSelector(selectAppConfig).screenConfig.reviewAndFeedbackScreenConfig;
  return (
    <View
      testID="thank-you"
      style={[tailwind.style('flex-1 bg-neutral200 px-5'), { paddingTop: top, paddingBottom: bottom }]}
    >
      <View style={tailwind.style('flex-1 items-center justify-center gap-4')}>
        {showLogoAtThankYouScreen && <EditionLogo />}
        <CompletedTick />
        <Text textKey="ThankYou" type="title-2" accessibilityRole="header" />
        <Text textKey="ThankYouForRating" type="body-subtext" style={tailwind.style('text-center')} />
      </View>
      <Button textKey="Done" testID="leave-thank-you" eventName="leave-thank-you" onPress={onFinish} />
    </View>
  );
}
