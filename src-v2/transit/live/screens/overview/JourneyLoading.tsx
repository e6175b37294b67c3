/*
 * Fills the screen with a spinner at first and, after eight seconds, with a failure that offers to
 * try again or to close. Trying again refreshes the stored journey, and closing stops following
 * it. Nothing here notices that the journey has arrived, so the parent has to take this view away.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { StateView } from '@/design/screen/StateView';
import { useTheme } from '@/design/theme/theme';
import { stopFollowing } from '../../engine/handlers/complete-journey';
import { refreshStoredJourney } from '../../engine/journey-actions';
import { screenTexts as texts } from '../../screen-texts';
import { useAsyncAction } from '../../sheets/MultimodalConfirmationModal';

const PATIENCE_MS = 8000;

/** Shown until a journey has loaded. `JourneyFollower` keeps asking for it meanwhile. */
export function JourneyLoading({ journeyId }: { journeyId: string }) {
  const theme = useTheme();
  // This never turns false again: during a retry the failure stays, with its button loading. The
  // timer runs once per mount, so another `journeyId` doesn't bring new patience.
  const [isOverdue, setIsOverdue] = useState(false);
  const { execute, isLoading } = useAsyncAction(() => refreshStoredJourney(journeyId));
  useEffect(() => {
    const timer = setTimeout(() => setIsOverdue(true), PATIENCE_MS);
    return () => clearTimeout(timer);
  }, []);
  return (
    <View testID="live-journey-loading" style={theme.style('flex-1 justify-center bg-page')}>
      {isOverdue ? (
        <StateView
          isFailure
          icon="alert"
          titleKey={texts.JourneyNotLoaded}
          action={{ textKey: 'Retry', isLoading, onPress: execute }}
          otherAction={{ textKey: 'Close', onPress: () => stopFollowing(journeyId) }}
        />
      ) : (
        <ActivityIndicator size="large" color={theme.muted} />
      )}
    </View>
  );
}
