/*
 * Dresses the shared button for Apple: its logo, its name put into the common "continue with"
 * text, and an outline. It keeps no state, so the caller supplies the press handler and says when
 * to show loading.
 */
import { Button } from '@/design/button/Button';
import { colors } from '@/design/tokens/colors';
import { AccountLogo } from './AccountLogo';

interface AppleSignInButtonProps {
  onPress: () => void;
  isLoading?: boolean;
  testID?: string;
}

/** White with a black outline, as Apple wants its button to look. */
export const AppleSignInButton = ({ onPress, isLoading, testID }: AppleSignInButtonProps) => (
  <Button
    type="secondary"
    textKey="ContinueWith"
    args={['Apple']}
    testID={testID}
    isLoading={isLoading}
    prefix={<AccountLogo of="Apple" />}
    onPress={onPress}
    style={{ height: 52, borderRadius: 16, borderColor: colors.black }}
  />
);
