/*
 * Fills the overview while there is no journey to show: first a spinner, then, after a fixed wait,
 * a failure view with a retry and a way out. Retrying refreshes the stored journey; closing marks
 * the journey as left, goes to the home screen and sets the recall flag in the session.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { navigate } from '@/app/routes/navigate';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { StateView } from '@/design/screen/StateView';
import { useTheme } from '@/design/theme/theme';
import { refreshStoredJourney } from '../../live/engine/journey-actions';
import { journeyLeft } from '../../live/followed-journey';
import { screenTexts as texts } from '../../live/screen-texts';
import { useAsyncAction } from '../sheets/MultimodalConfirmationModal';

/**
 * Eight seconds of spinner before the failure view appears.
 */
const PATIENCE_MS = 8000;

/** Whether the journey is under way isn't known as long as it doesn't load, so the backend is asked. */
function close(journeyId: string) {
  journeyLeft(journeyId, 'closed');
  navigate('homeTab_homeScreen');
  dispatch(sessionActions.setRecallFlowStatus(true));
}

/** Shown until a journey has loaded. `JourneyFollower` keeps asking for it meanwhile. */
export function JourneyLoading({ journeyId }: { journeyId: string }) {
  const theme = useTheme();
  const [isOverdue, setIsOverdue] = useState(false);
  // `isLoading` shows a retry's progress on the button itself, as the view doesn't return to the
  // spinner: `isOverdue` is never set back to false.
  const { execute, isLoading } = useAsyncAction(() => refreshStoredJourney(journeyId));
  useEffect(() => {
    // The wait starts once, on mount. If the journey loads earlier, this component unmounts and
    // the cleanup cancels the timer.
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
          otherAction={{ textKey: 'Close', onPress: () => close(journeyId) }}
        />
      ) : (
        <ActivityIndicator size="large" color={theme.muted} />
      )}
    </View>
  );
}
