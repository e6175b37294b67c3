/**
 * Builds the Expo configuration for a single edition of the rider app. The environment picks the
 * edition and may replace its package id, website and settings; whatever it leaves out comes from
 * the edition's entry or the default settings. A wrong edition or version code throws while the
 * file loads, before any configuration is exported. The results then feed the Android and web
 * sections, the plugin list and the `extra` block.
 */
const { isDeveloperBuild } = require('./scripts/developer-build');
const editions = require('./assets/editions/editions.json');
const { builtInFonts } = require('./scripts/android/fonts');
const { withLauncherIcons } = require('./scripts/android/launcher-icons');
const { nativeParts } = require('./scripts/android/native-parts');
const { withPackagePatches } = require('./scripts/android/package-patches');
const {
  withLinkQueries,
  withNewestIntent,
  withOneCompileSdk,
  withShareScheme,
} = require('./scripts/android/project-plugins');
const defaults = require('./src-v2/platform/settings/settings.json');

const { env } = process;
/**
 * The names come from the defaults, so a variable that isn't listed there is ignored. Because of
 * `||`, an empty variable counts as unset and the default stays.
 */
const given = Object.fromEntries(Object.keys(defaults).map(name => [name, env[name] || defaults[name]]));
/** Addresses that the mock backend answers in place of real ones. */
const mocked = {
  BASE_URL: 'https://backend.mock',
  GLIMRA_URL: 'https://content.mock',
  AD_CONFIG_URL: 'https://ads.mock/ads/config',
  SUVELO_URL: 'https://health.mock',
};

/** All editions answer to it. */
const SHARED_SCHEME = 'rider';

const appName = env.EDITION || 'velkaRombu';
// `Object.hasOwn` also turns away names that each object inherits, such as `toString`, which a
// plain lookup would accept.
if (!Object.hasOwn(editions, appName))
  throw new Error(`EDITION is "${appName}", but must be one of ${Object.keys(editions).join(', ')}.`);
const edition = editions[appName];
const picture = name => `./assets/editions/${appName}/${name}.png`;
const packageId = env.ANDROID_PACKAGE || edition.packageId;

/**
 * Unset or empty gives 1, and "7" gives 7. "1.5", "0" and "abc" (which becomes NaN) fail the check
 * below.
 */
const versionCode = Number(env.ANDROID_VERSION_CODE || 1);
if (!Number.isInteger(versionCode) || versionCode < 1)
  throw new Error('ANDROID_VERSION_CODE must be a whole number above 0.');

/**
 * Just the host is kept, so a path in the website address has no effect. The https links that open
 * the app and the signed-in page both use it.
 */
const { host } = new URL(env.WEBSITE_URL || edition.website);
const opens = (data, more) => ({ action: 'VIEW', category: ['BROWSABLE', 'DEFAULT'], data, ...more });
/**
 * Each key of `otherIcons` is both the icon's name and the name of its PNG in the edition's
 * folder, so the two have to match.
 */
const launcherIcons = Object.fromEntries(
  Object.entries(edition.otherIcons).map(([key, backgroundColor]) => [
    key,
    { foregroundImage: picture(key), backgroundColor },
  ]),
);
const native = nativeParts(env, edition);

// Order matters in `extra.settings`: the mocked addresses are spread last, so in a developer build
// they win even over the environment. Where a condition is falsy, its spread adds nothing, so
// without UPDATES_URL there are no update keys.
module.exports = {
  name: edition.name,
  slug: 'rider-app',
  // The second leads to this edition alone.
  scheme: [SHARED_SCHEME, packageId],
  version: '1.0.0',
  orientation: 'portrait',
  platforms: ['android', 'web'],
  icon: picture('icon'),
  primaryColor: edition.color,
  android: {
    package: packageId,
    versionCode,
    adaptiveIcon: {
      foregroundImage: picture('mark'),
      monochromeImage: picture('mark'),
      backgroundColor: edition.color,
    },
    allowBackup: false,
    softwareKeyboardLayoutMode: 'resize',
    googleServicesFile: env.GOOGLE_SERVICES_FILE || undefined,
    permissions: native.permissions,
    blockedPermissions: native.blockedPermissions,
    intentFilters: [
      opens(
        ['/refer', '/u', '/signed-in'].map(path => ({ scheme: 'https', host, path })),
        { autoVerify: true },
      ),
      opens([{ scheme: 'geo' }]),
    ],
  },
  web: { bundler: 'metro', output: 'single', favicon: picture('icon') },
  ...(env.UPDATES_URL && {
    // Scripts fit only the package that they were made for, since each may link other vendors.
    runtimeVersion: { policy: 'nativeVersion' },
    updates: {
      url: env.UPDATES_URL,
      codeSigningCertificate: env.UPDATES_CERTIFICATE,
      codeSigningMetadata: { keyid: 'main', alg: 'rsa-v1_5-sha256' },
    },
  }),
  plugins: [
    [withLauncherIcons, launcherIcons],
    withOneCompileSdk,
    withPackagePatches,
    [withLinkQueries, ['tel', 'mailto', 'sms', 'geo', 'upi']],
    ['expo-font', { android: { fonts: builtInFonts() } }],
    'expo-localization',
    'expo-location',
    ['expo-notifications', { icon: picture('notice'), color: edition.color }],
    'expo-secure-store',
    [withShareScheme, SHARED_SCHEME],
    ['expo-sharing', { android: { enabled: true, singleShareMimeTypes: ['text/plain'] } }],
    ['expo-splash-screen', { image: picture('mark'), imageWidth: 240, backgroundColor: edition.color }],
    // Without any key the map throws. With one that isn't valid it only stays
    // empty, which will do for the demo.
    ['react-native-maps', { androidGoogleMapsApiKey: env.GOOGLE_MAPS_API_KEY || 'none' }],
    ...native.plugins,
    // The last one is applied first: a vendor's may change what it writes.
    withNewestIntent,
  ],
  experiments: { reactCompiler: true },
  extra: {
    settings: { ...given, ...(isDeveloperBuild && mocked) },
    vendors: native.vendorNames.join(),
    signedInPage: `https://${host}/signed-in`,
  },
};
