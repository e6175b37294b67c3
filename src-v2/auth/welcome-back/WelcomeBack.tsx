/*
 * Greets a remembered rider and offers two ways on: restoring the remembered session or going to
 * the login screen. WelcomeBack reads the store, runs the effects and keeps the failure flag,
 * while the layout only draws what it is handed and reports presses. The remembered state must be
 * "available" for anything to be drawn. Continuing calls restore and does no navigating here; if
 * restore throws, the error is logged and a message appears below the button, which can be pressed
 * again.
 */
import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { View } from 'react-native';
import { logger } from '@/app/log/logger';
import { useAppSelector } from '@/app/store/hooks';
import { createVariantComponent } from '@/config/create-variant-component';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { FieldError } from '@/design/inputs/FieldError';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { EditionLogo } from '@/design/pictures/EditionLogo';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { CityScene } from '../getting-started/scenes/CityScene';
import { selectRememberedLoginState } from '../remembered-login/remembered-login-slice';
import { buildDisplayName } from '../session/display-name';
import { groupDigits } from '../sign-in/phone-number';
import { TermsAndConditions } from '../TermsAndConditions';
import { IdentityCard } from './IdentityCard';
import { useRestoreRememberedSession } from './use-restore-remembered-session';
import { useWelcomeBackEffects } from './use-welcome-back-effects';

interface WelcomeBackLayoutProps {
  /**
   * Without a name the heading stands alone and the card shows an icon.
   */
  name: string | undefined;
  mobileNumber: string | null | undefined;
  hasFailed: boolean;
  onContinue: () => void;
  onOtherAccount: () => void;
}

function BaseLayout({ name, mobileNumber, hasFailed, onContinue, onOtherAccount }: WelcomeBackLayoutProps) {
  const theme = useTheme();
  // The bottom inset pads the whole screen, but the top one moves only the logo, so the scene
  // reaches up to the screen's edge.
  const insets = useSafeAreaInsets();
  return (
    <View style={[theme.style('flex-1 bg-surface'), { paddingBottom: insets.bottom }]}>
      <View style={theme.style('flex-1')}>
        <CityScene />
        <View style={[theme.style('absolute'), { top: insets.top, start: 16 }]}>
          <EditionLogo />
        </View>
      </View>
      <View style={theme.style('bg-surface rounded-t-3xl -mt-6 px-6 pt-7 pb-6 items-start')}>
        <Text textKey="WelcomeBack" type="title-800" accessibilityRole="header" />
        {name && (
          <View style={theme.style('max-w-full')}>
            <Text textWithoutTranslation={name} type="title-800" numberOfLines={1} />
            <View style={[theme.style('h-1.5 rounded-full'), { backgroundColor: theme.accent }]} />
          </View>
        )}
        <Text textKey="WelcomeBackLead" type="subhead-2" tone="muted" style={theme.style('mt-3')} />
      </View>
      <View style={theme.style('gap-4 px-6')}>
        <IdentityCard name={name} mobileNumber={mobileNumber} />
        <Button
          textKey="ContinueToApp"
          testID="welcome-back-continue"
          suffix={<LineIcon name="arrow-right" size={20} color={theme.onPrimary} />}
          onPress={onContinue}
          style={theme.style('h-14')}
        />
        {hasFailed && (
          <FieldError error={{ textKey: 'SomethingWentWrongPleaseTryAgain' }} style={theme.style('mt-3')} />
        )}
        <View style={theme.style('flex-row items-center justify-center gap-1')}>
          <Text textKey="NotYou" type="body" tone="muted" />
          <Button
            type="link"
            size="md"
            textKey="UseOtherAccount"
            testID="welcome-back-other-account"
            textColor={theme.text}
            textStyle={theme.style('underline')}
            onPress={onOtherAccount}
          />
        </View>
        <TermsAndConditions />
      </View>
    </View>
  );
}

/**
 * Editions can have a layout of their own under this name; any such variant has to work with the
 * same props as the base.
 */
const Layout = createVariantComponent({ name: 'welcomeBack', variants: { base: BaseLayout } });

/** Greets a rider whom the app remembers from an earlier installation, and lets them go on without a code. */
export function WelcomeBack() {
  const navigation = useNavigation();
  const remembered = useAppSelector(selectRememberedLoginState);
  const restore = useRestoreRememberedSession();
  const [hasFailed, setHasFailed] = useState(false);
  // Runs before the status is checked, so it must cope with there being nothing remembered.
  useWelcomeBackEffects();
  // Has to stay below the hooks, since React needs the same hooks in the same order on every
  // render. It also narrows the type, so that profile and mobileNumber can be read below.
  if (remembered.status !== 'available') return null;

  const { profile, mobileNumber } = remembered;
  // The whole remembered state is passed to restore, not just the parts shown on screen.
  const onContinue = () => {
    try {
      restore(remembered);
    } catch (error) {
      logger.warn('The remembered login could not be restored:', error);
      // Nothing sets this back, so the message stays for as long as the screen is mounted.
      setHasFailed(true);
    }
  };
  // A full number is grouped, 9845012345 becoming "98450 12345"; without one, the masked number
  // from the profile is shown as it is.
  return (
    <Layout
      name={buildDisplayName(profile)}
      mobileNumber={mobileNumber ? groupDigits(mobileNumber) : profile.maskedMobileNumber}
      hasFailed={hasFailed}
      onContinue={onContinue}
      onOtherAccount={() => navigation.navigate('LoginScreen')}
    />
  );
}
