/*
 * Builds the envelope that starts the payment SDK, from the caller's wishes and the merchant's
 * config. The caller turns it into JSON, which drops members that are `undefined`, so a wish left
 * out, such as `service`, isn't sent at all. The request id is new on each call, unlike the fixed
 * ids.
 */
import { MERCHANT_CLIENT_CONFIG } from '@/config/running-edition';
import { newId } from '@/platform/ids/new-id';

const ACTIVITY_ID = '5d0f3a1e-8c47-4b62-a9d3-7e61c2f4b890';
/**
 * Sent both in the payload and beside it, so it is kept in one place for the two to agree.
 */
const LIFECYCLE_ID = 'sdk:b3a7c9d2-4e15-48f6-9a0b-6c8d1e2f3a47/os:e81f4c60-2b9d-4d73-85ae-0f7b6a5c4d32';

interface EnvelopeParts {
  environment?: string;
  /**
   * Sent as the payload's `action`.
   */
  purpose?: 'initiate' | 'process';
  /** The section of the SDK's own pages to show. */
  viewParam?: string;
  appToken?: string;
  readableAppName?: string;
  service?: string;
  customerId?: string;
}

/**
 * What the payment SDK is started with. Times and ids are constants, because the SDK requires them but
 * ignores their values.
 */
export function createSdkPayload(wishes: EnvelopeParts) {
  // Defaults replace only `undefined`: an empty `appToken` stays an empty text, while a missing
  // one becomes an empty object. `viewParam` goes out under two spellings, which always hold the
  // same value.
  const { environment = 'production', purpose, viewParam = '', appToken = {}, customerId } = wishes;
  const { clientId, sdkMid, vantaUpiIssuingPsp } = MERCHANT_CLIENT_CONFIG.value;
  return {
    requestId: newId(),
    service: wishes.service,
    betaAssets: false,
    payload: {
      clientId,
      merchantId: sdkMid,
      appName: wishes.readableAppName,
      action: purpose,
      appToken,
      deeplinkOptions: { parent_view: true, show_title: true },
      logLevel: 1,
      isBootable: true,
      show_splash: false,
      environment,
      bundleTimeOut: 1000,
      loadDynamicModule: false,
      onCreateTimeStamp: 1728637766764,
      initiateTimeStamp: 1728637766778,
      initiateStartedTime: 1728637767475,
      currentActivityId: ACTIVITY_ID,
      viewParam,
      view_param: viewParam,
      deepLinkJSON: '',
      currentLocation: {},
      merchant_root_view: '16908290',
      merchant_keyboard_mode: 16,
      processStartedTime: 1728637773651,
      lifecycleId: LIFECYCLE_ID,
      issuingPsp: vantaUpiIssuingPsp,
      customerId,
    },
    service_based: true,
    use_local_assets: false,
    sdkName: 'quarn',
    sdkVersion: '2.1.25',
    lifecycleId: LIFECYCLE_ID,
  };
}
