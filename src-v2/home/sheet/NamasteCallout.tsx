/*
 * Shows a welcome with the rider's first name at the sheet's edge and, six seconds after mounting,
 * records in the session that the rider was greeted. selectIsCalloutDue depends on that record, so
 * the handle then drops the callout, which fades out.
 */
import { useEffect } from 'react';
import { View } from 'react-native';
import Animated, { FadeIn, FadeOut } from 'react-native-reanimated';
import { selectUserProfile } from '@/app/rider/user-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { floatingShadow } from '@/design/tokens/shadows';

const SHOWN_MS = 6000;

/** Welcomes the rider from the edge of the home sheet. */
export function NamasteCallout() {
  const theme = useTheme();
  const firstName = useAppSelector(selectUserProfile)?.firstName ?? '';
  useEffect(() => {
    const timer = setTimeout(() => dispatch(sessionActions.setGreetedUser(true)), SHOWN_MS);
    // Unmounting early cancels the timer, so a welcome that was cut short isn't recorded by this
    // component.
    return () => clearTimeout(timer);
  }, []);
  // The callout lies over other content, so it lets touches through to what is beneath.
  return (
    <View pointerEvents="none" style={theme.style('absolute inset-x-0 bottom-1 items-center')}>
      <Animated.View
        testID="home_welcome"
        entering={FadeIn}
        exiting={FadeOut}
        style={[theme.style('px-4 py-1.5 rounded-full bg-surface'), floatingShadow]}
      >
        <Text textKey="HeyUser" args={[firstName]} type="subhead-700" numberOfLines={1} />
      </Animated.View>
    </View>
  );
}
