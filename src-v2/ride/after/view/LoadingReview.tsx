import { View } from 'react-native';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { Spinner } from '@/design/loading/Spinner';
import { tailwind } from '@/design/styling/utility-classes';
import { useGlimraTranslation } from '@/i18n/translate';
import { SkipRatingButton } from './SkipRatingButton';

/** The ride isn't there yet; whoever doesn't want to wait can go home. */
export function LoadingReview({ onSkip }: { onSkip(): void }) {
  const { top } = useSafeAreaInsets();
  return (
    <View style={tailwind.style('flex-1 items-center justify-center bg-neutral200')}>
      <Spinner />
      <View style={[tailwind.style('absolute right-4'), { top }]}>
        <SkipRatingButton accessibilityLabel={useGlimraTranslation('SkipRating')} onPress={onSkip} />
      </View>
    </View>
  );
}
