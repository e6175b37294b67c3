import { View } from 'react-native';
import { Spinner } from '@/design/loading/Spinner';
import { useTheme } from '@/design/theme/theme';
import { SkipRatingButton } from './SkipRatingButton';

/** Shows while the ride is loading. A rider who doesn't want to wait can go home. */
export const LoadingReview = ({ onSkip }: { onSkip(): void }) => {
  const theme = useTheme();
  return (
    <View style={theme.style('flex-1 items-center justify-center bg-page')}>
      <Spinner />
      <SkipRatingButton onPress={onSkip} />
    </View>
  );
};
