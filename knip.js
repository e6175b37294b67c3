/**
 * What nobody uses. `knip` takes tests, scripts and the developer tools for users as well; `knip
 * --production` asks what a release would miss, and reads only the patterns that end in "!".
 * @type {(options: { production?: boolean }) => import('knip').KnipConfig}
 */
module.exports = ({ production }) => ({
  entry: [
    'scripts/*.{mjs,js,ts}',
    'scripts/{bench,mock-server}/**/*.{mjs,js,ts}',
    'public/service-worker.js!',
    // The browser's side has the exports of the file that it stands beside.
    '**/*.web.{ts,tsx}!',
    // The bundler puts it in a package's place, and a script writes the operators' file from the other.
    'src-v2/app/routes/Freeze.tsx!',
    'src-v2/config/starting-values/starting-values.ts!',
    // Ready for use, though no screen needs it yet. A single export is marked `@public` in its place.
    'src-v2/**/spare/*!',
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
    // The interface of a package.
    'packages/glimra/index.ts': ['exports'],
    // Each of the backend's records has its type ready beside its decoder, for the next call that needs it.
    'src-v2/{api/**,payments/orders/payment-order.ts,transit/endpoints/booking-records.ts}': ['types'],
  },
  ignoreDependencies: [
    // Android's build takes these by name.
    '@clevertap/clevertap-expo-plugin',
    'fs-extra',
    'expo-store-review',
    ...(production ? ['expo-splash-screen'] : []),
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
    'jest-runtime',
    'babel-jest',
    // These come with react-native-qrcode-svg and react-native-screens; only tests name them.
    'qrcode',
    'react-freeze',
  ],
  ignoreBinaries: ['apt-get', 'ffmpeg'],
});
