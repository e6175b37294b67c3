import { buildSetting } from '../settings/build-settings';
import { askProvider } from './ask-provider';
import { returnAddress } from './provider-page';

/**
 * Apple posts its answer to a server, which sends the rider on to the address with which the state begins.
 */
export const askApple = () =>
  askProvider(
    'https://appleid.apple.com/auth/authorize',
    {
      client_id: buildSetting('APPLE_CLIENT_ID'),
      redirect_uri: buildSetting('APPLE_REDIRECT_URL'),
      response_type: 'code id_token',
      response_mode: 'form_post',
      scope: 'name email',
    },
    `${returnAddress()}|`,
  );
