import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { oauthService } from './oauth-service';

/** The accounts that riders can sign in with, as far as the edition and the build have them. */
export function useAccountWays() {
  const { enableGoogleLogin, enableAppleLogin } = useAppSelector(selectAppConfig).flowConfig;
  return {
    hasGoogle: enableGoogleLogin && oauthService.hasGoogle,
    hasApple: enableAppleLogin && oauthService.hasApple,
  };
}
