/**
 * What nobody uses. `knip` takes tests, scripts and the developer tools for users as well; `knip --production` asks what
 * a release would miss, and reads only the patterns that end in "!".
 * @type {(options: { production?: boolean }) => import('knip').KnipConfig}
 */
module.exports = ({ production }) => ({
  entry: [
    'scripts/*.{mjs,js,ts}',
    'scripts/{bench,mock-server}/**/*.{mjs,js,ts}',
    'public/service-worker.js!',
    // The browser's side has the exports of the file that it stands beside.
    '**/*.web.{ts,tsx}!',
    // The part of the design kit that no screen uses.
    'src-v2/design/spare/*!',
    // Ready for use, though no screen needs them yet. A single export is marked `@public` in its place.
    'src-v2/app/log/environment-name.ts!',
    'src-v2/app/routes/navigation-routs.ts!',
    'src-v2/ride/fares/tier-terms.ts!',
    'src-v2/safety/settings/emergency-api.ts!',
    'src-v2/transit/booking/result/pass-activation-slice.ts!',
  ],
  project: [
    '**/*.{ts,tsx,js,mjs}!',
    '!{e2e,scripts}/**!',
    '!*.config.{js,ts}!',
    '!**/*.test.{ts,tsx}!',
    '!src-v2/{devtools,testing,api/samples}/**!',
  ],
  // What a file exports for its test alone.
  ignoreExportsUsedInFile: production,
  // Loaded by the service worker, with `importScripts`.
  ignoreFiles: ['public/worker/*.js'],
  ignoreIssues: {
    // Each of the backend's records has its type ready beside its decoder, for the next call that needs it.
    'src-v2/{api/**,payments/orders/payment-order.ts,transit/booking/endpoints/booking-records.ts}': [
      'types',
    ],
  },
  ignoreDependencies: [
    // Android's build takes these by name.
    '@clevertap/clevertap-expo-plugin',
    'fs-extra',
    'expo-store-review',
    // The scripts run its command.
    '@biomejs/biome',
    // Expo's Babel preset uses it once React Compiler is on.
    'babel-plugin-react-compiler',
    // It comes with twrnc, whose themes are worked out with our own function.
    'tailwindcss',
    // It comes with Expo.
    '@expo/metro',
    // These come with Jest.
    '@jest/test-sequencer',
    'babel-jest',
    // These come with react-native-qrcode-svg and react-native-screens; only tests name them.
    'qrcode',
    'react-freeze',
  ],
  ignoreBinaries: ['apt-get', 'ffmpeg'],
});
