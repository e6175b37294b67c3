// The table of native packages that a build may go without.
// @ts-check
const {
  withMoEngage,
  withoutTwilioPushService,
  withQuietTwilio,
  withRecordingService,
} = require('./vendor-plugins');

/**
 * @typedef {object} Row
 * @property {string[]} [settings] Any one of them turns the row on. A row without any needs no account.
 * @property {string[]} [alsoNeeds] Settings that have to come with it.
 * @property {string[]} packages Linked only while the row is on and the app's code imports one of them.
 * @property {string} [usedBy] A name that shows the use instead, for a part of a
 * package that is always linked.
 * @property {string[]} [permissions] What the row adds to the manifest.
 * @property {(env: Record<string, string>, edition: { name: string }) => unknown[]} [plugins]
 */

/**
 * Outside services. The app asks `hasVendor` before it loads one.
 * @satisfies {Record<import('@/platform/vendors/vendors').VendorName, Row>}
 */
const vendors = {
  // Analytics and crash reports. The same file gives expo-notifications its push token; that package is
  // always linked, since it also shows the app's own notices.
  firebase: {
    settings: ['GOOGLE_SERVICES_FILE'],
    packages: [
      '@react-native-firebase/app',
      '@react-native-firebase/analytics',
      '@react-native-firebase/crashlytics',
    ],
    permissions: ['WAKE_LOCK'],
    plugins: () => ['@react-native-firebase/app', '@react-native-firebase/crashlytics'],
  },
  cleverTap: {
    settings: ['CLEVERTAP_ACCOUNT_ID'],
    alsoNeeds: ['CLEVERTAP_TOKEN'],
    packages: ['clevertap-react-native', '@clevertap/clevertap-expo-plugin'],
    plugins: env => [
      [
        '@clevertap/clevertap-expo-plugin',
        {
          accountId: env.CLEVERTAP_ACCOUNT_ID,
          accountToken: env.CLEVERTAP_TOKEN,
          accountRegion: env.CLEVERTAP_REGION || undefined,
          // Its push service would take the ride's messages away from expo-notifications.
          android: { features: { enablePush: false, enableInApp: true } },
        },
      ],
    ],
  },
  moEngage: {
    settings: ['MOENGAGE_APP_ID'],
    alsoNeeds: ['MOENGAGE_DATA_CENTER'],
    packages: ['react-native-moengage'],
    plugins: env => [[withMoEngage, { appId: env.MOENGAGE_APP_ID, dataCenter: env.MOENGAGE_DATA_CENTER }]],
  },
  meta: {
    settings: ['META_APP_ID'],
    alsoNeeds: ['META_CLIENT_TOKEN'],
    packages: ['react-native-fbsdk-next'],
    plugins: (env, edition) => [
      [
        'react-native-fbsdk-next',
        {
          appID: env.META_APP_ID,
          clientToken: env.META_CLIENT_TOKEN,
          displayName: edition.name,
          scheme: `fb${env.META_APP_ID}`,
          isAutoInitEnabled: true,
          advertiserIDCollectionEnabled: true,
        },
      ],
    ],
  },
  clarity: { settings: ['CLARITY_PROJECT_ID'], packages: ['@microsoft/react-native-clarity'] },
  google: { settings: ['GOOGLE_WEB_CLIENT_ID'], packages: ['@react-native-google-signin/google-signin'] },
  apple: { settings: ['APPLE_CLIENT_ID'], alsoNeeds: ['APPLE_REDIRECT_URL'], packages: [] },
  // Without a certificate, whoever holds the update server could run code on riders' phones.
  updates: {
    settings: ['UPDATES_URL'],
    alsoNeeds: ['UPDATES_CERTIFICATE'],
    packages: ['expo-updates', 'expo-eas-client'],
  },
  stripe: {
    settings: ['STRIPE_PUBLISHABLE_KEY', 'STRIPE_PUBLISHABLE_KEY_TEST'],
    packages: ['@stripe/stripe-react-native'],
    plugins: () => [['@stripe/stripe-react-native', { enableGooglePay: true }]],
  },
  twilio: {
    settings: ['VOICE_CALLS'],
    // A call comes as a push message.
    alsoNeeds: ['GOOGLE_SERVICES_FILE'],
    packages: ['@twilio/voice-react-native-sdk'],
    permissions: [
      'BLUETOOTH',
      'BLUETOOTH_CONNECT',
      'FOREGROUND_SERVICE',
      'FOREGROUND_SERVICE_MICROPHONE',
      'MODIFY_AUDIO_SETTINGS',
      'RECORD_AUDIO',
      // Android refuses the notice of a ringing call without it.
      'USE_FULL_SCREEN_INTENT',
      'WAKE_LOCK',
    ],
    plugins: () => [withoutTwilioPushService, withQuietTwilio],
  },
  ads: {
    settings: ['ADMOB_APP_ID'],
    packages: ['react-native-google-mobile-ads'],
    permissions: ['WAKE_LOCK'],
    plugins: env => [['react-native-google-mobile-ads', { androidAppId: env.ADMOB_APP_ID }]],
  },
};

/**
 * Parts of the phone. Each comes into the build with the first feature that imports its package.
 * @type {Record<string, Row>}
 */
const phoneParts = {
  photos: {
    packages: ['expo-image-picker'],
    // Up to Android 9 the camera app needs the storage to hand a picture back.
    permissions: ['CAMERA', 'WRITE_EXTERNAL_STORAGE'],
  },
  camera: { packages: ['expo-camera'], permissions: ['CAMERA'] },
  sound: {
    packages: ['expo-audio'],
    permissions: [
      'FOREGROUND_SERVICE',
      'FOREGROUND_SERVICE_MICROPHONE',
      'MODIFY_AUDIO_SETTINGS',
      'RECORD_AUDIO',
    ],
    plugins: () => [withRecordingService],
  },
  contacts: { packages: ['expo-contacts'], permissions: ['READ_CONTACTS'] },
  screenCapture: { packages: ['expo-screen-capture'], permissions: ['DETECT_SCREEN_CAPTURE'] },
  liveLocation: {
    packages: [],
    usedBy: 'startLocationUpdatesAsync',
    permissions: ['ACCESS_BACKGROUND_LOCATION', 'FOREGROUND_SERVICE', 'FOREGROUND_SERVICE_LOCATION'],
  },
  sendPicture: { packages: ['react-native-share'] },
  snapshot: { packages: ['react-native-view-shot'] },
  resize: { packages: ['expo-image-manipulator'] },
  documents: { packages: ['expo-document-picker'] },
  pdf: { packages: ['react-native-pdf-renderer'] },
  print: { packages: ['expo-print'] },
  intents: { packages: ['expo-intent-launcher'] },
  automaticCall: { packages: [], usedBy: 'android.intent.action.CALL', permissions: ['CALL_PHONE'] },
  sensors: { packages: ['expo-sensors'] },
  brightness: { packages: ['expo-brightness'] },
  blur: { packages: ['expo-blur'] },
  tasks: { packages: ['expo-task-manager'] },
};

module.exports = { vendors, phoneParts };
