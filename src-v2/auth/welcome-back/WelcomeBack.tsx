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
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { colors } from '@/design/tokens/colors';
import { useThemeColors } from '@/design/tokens/use-theme-colors';
import { CityScene } from '../getting-started/scenes/CityScene';
import { selectRememberedLoginState } from '../remembered-login/remembered-login-slice';
import { buildDisplayName } from '../session/display-name';
import { groupDigits } from '../sign-in/phone-number';
import { TermsAndConditions } from '../TermsAndConditions';
import { IdentityCard } from './IdentityCard';
import { useRestoreRememberedSession } from './use-restore-remembered-session';
import { useWelcomeBackEffects } from './use-welcome-back-effects';

interface WelcomeBackLayoutProps {
  name: string | undefined;
  mobileNumber: string | null | undefined;
  hasFailed: boolean;
  onContinue: () => void;
  onOtherAccount: () => void;
}

function BaseLayout({ name, mobileNumber, hasFailed, onContinue, onOtherAccount }: WelcomeBackLayoutProps) {
  const insets = useSafeAreaInsets();
  const { Fill_accent } = useThemeColors();
  return (
    <View style={[tailwind.style('flex-1 bg-white'), { paddingBottom: insets.bottom }]}>
      <View style={tailwind.style('flex-1')}>
        <CityScene />
        <View style={[tailwind.style('absolute'), { top: insets.top, start: 16 }]}>
          <EditionLogo />
        </View>
      </View>
      <View style={tailwind.style('bg-white rounded-t-3xl -mt-6 px-6 pt-7 pb-6 items-start')}>
        <Text textKey="WelcomeBack" type="title-800" accessibilityRole="header" />
        {name && (
          <View style={tailwind.style('max-w-full')}>
            <Text textWithoutTranslation={name} type="title-800" numberOfLines={1} />
            <View style={[tailwind.style('h-1.5 rounded-full'), { backgroundColor: Fill_accent }]} />
          </View>
        )}
        <Text textKey="WelcomeBackLead" type="subhead-2" style={tailwind.style('mt-3 text-neutral700')} />
      </View>
      <View style={tailwind.style('gap-4 px-6')}>
        <IdentityCard name={name} mobileNumber={mobileNumber} />
        <Button
          textKey="ContinueToApp"
          testID="welcome-back-continue"
          eventName="welcome-back-continue"
          suffix={<LineIcon name="arrow-right" size={20} color={colors.white} />}
          onPress={onContinue}
          style={tailwind.style('h-14')}
        />
        {hasFailed && (
          <FieldError
            error={{ textKey: 'SomethingWentWrongPleaseTryAgain' }}
            style={tailwind.style('mt-3')}
          />
        )}
        <View style={tailwind.style('flex-row items-center justify-center gap-1')}>
          <Text textKey="NotYou" type="body" style={tailwind.style('text-neutral700')} />
          <Button
            type="link"
            size="md"
            textKey="UseOtherAccount"
            testID="welcome-back-other-account"
            eventName="welcome-back-other-account"
            textColor={colors.neutral900}
            textStyle={tailwind.style('underline')}
            onPress={onOtherAccount}
          />
        </View>
        <TermsAndConditions />
      </View>
    </View>
  );
}

const Layout = createVariantComponent({ name: 'welcomeBack', variants: { base: BaseLayout } });

/** Greets a rider whom the app remembers from an earlier installation, and lets them go on without a code. */
export function WelcomeBack() {
  const navigation = useNavigation();
  const remembered = useAppSelector(selectRememberedLoginState);
  const restore = useRestoreRememberedSession();
  const [hasFailed, setHasFailed] = useState(false);
  useWelcomeBackEffects();
  if (remembered.status !== 'available') return null;

  const { profile, mobileNumber } = remembered;
  const onContinue = () => {
    try {
      restore(remembered);
    } catch (error) {
      logger.warn('The remembered login could not be restored:', error);
      setHasFailed(true);
    }
  };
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
