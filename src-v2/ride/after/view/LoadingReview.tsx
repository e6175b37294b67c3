import { View } from 'react-native';
import { Spinner } from '@/design/loading/Spinner';
import { LoadFailure } from '@/design/screen/LoadedContent';
import { useTheme } from '@/design/theme/theme';
import { SkipRatingButton } from './SkipRatingButton';

interface LoadingReviewProps {
  hasFailed: boolean;
  error: unknown;
  onRetry(): void;
  onSkip(): void;
}

/** Shows while the ride is loading, or when it didn't load. A rider who doesn't want to wait can go home. */
export const LoadingReview = ({ hasFailed, error, onRetry, onSkip }: LoadingReviewProps) => {
  const theme = useTheme();
  return (
    <View style={theme.style('flex-1 items-center justify-center bg-page')}>
      {hasFailed ? <LoadFailure error={error} onRetry={onRetry} /> : <Spinner />}
      <SkipRatingButton onPress={onSkip} labelKey="Close" />
    </View>
  );
};
