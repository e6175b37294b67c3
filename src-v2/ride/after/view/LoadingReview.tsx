import { View } from 'react-native';
import { Spinner } from '@/design/loading/Spinner';
import { tailwind } from '@/design/styling/utility-classes';
import { SkipRatingButton } from './SkipRatingButton';

/** The ride isn't there yet; whoever doesn't want to wait can go home. */
export const LoadingReview = ({ onSkip }: { onSkip(): void }) => (
  <View style={tailwind.style('flex-1 items-center justify-center bg-neutral200')}>
    <Spinner />
    <SkipRatingButton onPress={onSkip} />
  </View>
);
