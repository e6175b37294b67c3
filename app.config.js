const { isDeveloperBuild } = require('./scripts/developer-build');
const defaults = require('./src-v2/platform/settings/settings.json');

const given = Object.fromEntries(
  Object.keys(defaults).map(name => [name, process.env[name] || defaults[name]]),
);
/** Addresses that the mock backend answers in place of real ones. */
const mocked = { BASE_URL: 'https://backend.mock', GLIMRA_URL: 'https://content.mock' };

module.exports = {
  name: 'Velka Rombu',
  slug: 'rider-app',
  scheme: 'rider',
  version: '1.0.0',
  orientation: 'portrait',
  platforms: ['android', 'web'],
  android: {
    package: process.env.ANDROID_PACKAGE || 'in.rombu.rider',
    softwareKeyboardLayoutMode: 'resize',
    googleServicesFile: process.env.GOOGLE_SERVICES_FILE || undefined,
  },
  web: { bundler: 'metro', output: 'single' },
  plugins: [
    'expo-font',
    'expo-localization',
    ['expo-location', { isAndroidBackgroundLocationEnabled: true }],
    'expo-notifications',
    'expo-splash-screen',
  ],
  experiments: { reactCompiler: true },
  extra: { settings: { ...given, ...(isDeveloperBuild && mocked) } },
};
