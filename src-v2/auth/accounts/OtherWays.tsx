/*
 * Offers the remaining ways to sign in, each drawn only when its own condition holds. Google and
 * Apple share one hook, whose `busyWith` tells which of the two is under way; Truecaller has a
 * hook and a busy state of its own. Switching between email and number is left to the parent,
 * which owns that choice.
 */
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig, selectNewFeatureFlags } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { OrSeparator } from '@/design/text/OrSeparator';
import { useTheme } from '@/design/theme/theme';
import { AccountLogo } from './AccountLogo';
import { AppleSignInButton } from './AppleSignInButton';
import { useAccountSignIn } from './use-account-sign-in';
import { useAccountWays } from './use-account-ways';
import { useTruecallerSignIn } from './use-truecaller-sign-in';

/**
 * `isByEmail` tells which form is on screen now, so the switch offers the opposite one: with
 * `true` it reads `UseMobileNumber` and shows a phone.
 */
interface OtherWaysProps {
  isByEmail: boolean;
  onSwitch: () => void;
  /** A number that is known but still needs a code. */
  onNumberOnly: (phoneNumber: string) => void;
}

/**
 * Shared by the buttons built here, to match the height and corners that the Apple button sets for
 * itself.
 */
const tall = { height: 52, borderRadius: 16 };

/** The ways to sign in beside the one on screen, as far as the edition and the build have them. */
export function OtherWays({ isByEmail, onSwitch, onNumberOnly }: OtherWaysProps) {
  const theme = useTheme();
  const { enableEmailLogin } = useAppSelector(selectAppConfig).flowConfig;
  const { hasGoogle, hasApple } = useAccountWays();
  const { enableTrueCaller } = useAppSelector(selectNewFeatureFlags);
  // `busyWith` holds the same names that `signInWith` takes. Apple's is 'IOS', so comparing it
  // with 'Apple' would never show that button as loading.
  const { busyWith, signInWith } = useAccountSignIn();
  const truecaller = useTruecallerSignIn(onNumberOnly);
  // Without any way to offer, the separator would stand alone, so nothing is drawn. This return
  // has to stay below the hooks, because React needs them called in the same order on every
  // render.
  if (!enableEmailLogin && !hasGoogle && !hasApple && !enableTrueCaller) return null;

  return (
    <View style={theme.style('mt-8 gap-3')}>
      <OrSeparator style={{ marginBottom: 4 }} />
      {enableTrueCaller && (
        <Button
          type="secondary"
          textKey="ContinueWith"
          args={['Truecaller']}
          testID="sign-in-truecaller"
          isLoading={truecaller.isBusy}
          prefix={<AccountLogo of="Truecaller" />}
          onPress={truecaller.signInWithTruecaller}
          style={tall}
        />
      )}
      {hasGoogle && (
        <Button
          type="secondary"
          textKey="ContinueWith"
          args={['Google']}
          testID="sign-in-google"
          isLoading={busyWith === 'Google'}
          prefix={<AccountLogo of="Google" />}
          onPress={() => signInWith('Google')}
          style={tall}
        />
      )}
      {hasApple && (
        <AppleSignInButton
          testID="sign-in-apple"
          isLoading={busyWith === 'IOS'}
          onPress={() => signInWith('IOS')}
        />
      )}
      {enableEmailLogin && (
        <Button
          type="secondary"
          textKey={isByEmail ? 'UseMobileNumber' : 'UseEmail'}
          testID="switch-way"
          prefix={<LineIcon name={isByEmail ? 'phone' : 'mail'} size={20} />}
          onPress={onSwitch}
          style={tall}
        />
      )}
    </View>
  );
}
