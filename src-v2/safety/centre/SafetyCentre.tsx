/*
 * Shows the safety centre for one booking, in the variant that the app's configuration selects.
 * The screen derives the ride from the store and hands it to the variant, which passes it on to
 * the SOS button and the tools. The hook with the side effects runs inside the `ferrox` variant,
 * so the other variant neither warms up the position nor redirects to the SOS screen.
 */
import { useEffect } from 'react';
import { View } from 'react-native';
import { shallowEqual } from 'react-redux';
import type { ScreenProps } from '@/app/routes/screen-params';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { createVariantComponent } from '@/config/create-variant-component';
import { selectAppConfig } from '@/config/selectors';
import { Screen } from '@/design/screen/Screen';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { leaveSafetyScreen } from '../leave-safety-screen';
import { warmUpPosition } from '../sos/sos-position';
import { sosRideOf } from '../sos/sos-ride';
import { openSosScreen } from '../sos/sos-screen';
import { type SosRide, selectIsSosRunning, sosActions } from '../sos/sos-slice';
import { AlertedTeam } from '../tools/AlertedTeam';
import { SOSButtonView } from '../tools/SOSButtonView';
import { centreTexts } from './centre-texts';
import { FerroxSafetyTools } from './FerroxSafetyTools';

/** Opens the SOS screen instead while an alarm is running. */
function useSafetyCentreEffects() {
  const isSosRunning = useAppSelector(selectIsSosRunning);
  // The empty dependency list starts this once per mount, before any alarm is raised from here.
  useEffect(warmUpPosition, []);
  // This also runs on mount, so entering the centre during an alarm redirects at once, as does an
  // alarm that starts while the centre is open.
  useEffect(() => {
    if (isSosRunning) openSosScreen();
  }, [isSosRunning]);
}

function Ferrox({ ride }: { ride: SosRide }) {
  const theme = useTheme();
  // Switching this off removes the SOS button alone; the other tools stay.
  const { enableSos } = useAppSelector(selectAppConfig).sosConfig;
  useSafetyCentreEffects();
  return (
    <View style={theme.style('gap-5')}>
      <Text textKey={centreTexts.SafetyCentreHint} type="body-2" tone="muted" />
      <AlertedTeam />
      {enableSos && (
        <SOSButtonView ride={ride} onPress={() => dispatch(sosActions.activateSafetyTool('PlaySiren'))} />
      )}
      <FerroxSafetyTools ride={ride} />
    </View>
  );
}

/**
 * Leaves the screen with just its title and back button. It is also the fallback variant.
 */
const Classic = () => null;

const SafetyCentre = createVariantComponent<{ ride: SosRide }, 'classic' | 'ferrox'>({
  name: 'rideConfirmed.safetyCentre',
  variants: { classic: Classic, ferrox: Ferrox },
  select: ({ uiConfig }) => uiConfig.rideConfirmedVariants.safetyCentre,
  fallback: 'classic',
});

export function SafetyCentreScreen({ bookingId }: ScreenProps<'safetyCentre'>) {
  // The shallow comparison avoids a new render when the selector builds a fresh object whose
  // fields are unchanged.
  const ride = useAppSelector(state => sosRideOf(state, bookingId), shallowEqual);
  return (
    <Screen
      testID="safety-centre"
      titleKey={centreTexts.SafetyCentreTitle}
      background="page"
      onBack={leaveSafetyScreen}
    >
      <SafetyCentre ride={ride} />
    </Screen>
  );
}
