const { join } = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');
const { extra, version } = require('./app.config');
const { isDeveloperBuild } = require('./scripts/developer-build');
const { cacheBySettings } = require('./scripts/settings-in-cache');

const config = getDefaultConfig(__dirname);
cacheBySettings(JSON.stringify({ isDeveloperBuild, version, extra }));

// The reader of QR codes for browsers that have none.
config.resolver.assetExts.push('wasm');

const toolkitQuery = join(__dirname, 'node_modules/@reduxjs/toolkit/dist/query');
// Files that stand in for a package's own. Ours say why. Tests know the second one by `jest.config.js`.
const standIns = {
  // The package's own entry leads Metro to the form for browsers of 2017, which is longer and slower.
  '@reduxjs/toolkit/query': join(toolkitQuery, 'rtk-query.modern.mjs'),
  '@reduxjs/toolkit/query/react': join(toolkitQuery, 'react/rtk-query-react.modern.mjs'),
  'react-freeze': join(__dirname, 'src-v2/app/routes/Freeze'),
  'tailwindcss/resolveConfig': join(__dirname, 'src-v2/design/styling/resolve-config'),
};
/**
 * Parts of packages that nothing in the app uses, though each browser would load them before the first
 * screen: by the files that import them, and by their names there.
 */
const unused = [
  // Ways to come and go.
  [/\/layoutReanimation\//, /\/(Bounce|Lightspeed|Pinwheel|Roll|Rotate|Stretch)(\.web)?\.js$/],
  // The gestures of old, which an app would have to ask for.
  [/\/react-native-gesture-handler\//, /\/web_hammer\//],
  [/\/react-native-gesture-handler\/.*\/index\.js$/, /\/(DrawerLayout|Swipeable|touchables)$/],
  // Pictures that come as text.
  [/\/ReactNativeSVG\.web\.js$/, /\/(deprecated|xml)$/],
  // Drawings that are moved, as phones want it.
  [/\/extractTransform\.js$/, /\/transform(ToRn)?$/],
  // The navigation's own header and tabs: each screen draws its header, `MainTabs` the tabs.
  [
    /\/@react-navigation\/elements\/.*\/index\.js$/,
    /\/(Badge|Button|Header(?!\w*Context)\w*|Label|MissingIcon|PlatformPressable)\.js$/,
  ],
  [/\/BottomTabBar\.js$/, /\/BottomTabItem\.js$/],
  // The phone's side of moving views, and a meter.
  [/\/css\/component\/AnimatedComponent\.js$/, /\/native\/index\.js$/],
  [/\/react-native-reanimated\/.*\/index\.js$/, /\/(PerformanceMonitor|screenTransition\/index)\.js$/],
  // Moving lists with headings.
  [/\/Animated\/Animated\.js$/, /\/AnimatedSectionList$/],
];
/** Compares the versions of two packages, which only a developer's build does. */
const versionCheck = /\/validate-worklets-version$/;

const isUnused = ({ originModulePath, dev }, name, platform) =>
  platform === 'web' &&
  (unused.some(([origin, part]) => origin.test(originModulePath) && part.test(name)) ||
    (!dev && versionCheck.test(name)));

config.resolver.resolveRequest = (context, name, platform) => {
  if (isUnused(context, name, platform)) return { type: 'empty' };
  // The bundler takes some imports of these files for `require()`, and would
  // bring a package in both its forms.
  const isESMImport = context.isESMImport || context.originModulePath.endsWith('.mjs');
  return context.resolveRequest({ ...context, isESMImport }, standIns[name] ?? name, platform);
};

// In browsers a package's file runs when something of it is first used, so the first screen doesn't
// wait for the rest. Our own files run in the order of their imports: slices and listeners are
// there once their file is imported.
const isOurs = file => !file.includes('/node_modules/');
const { getTransformOptions } = config.transformer;
config.transformer.getTransformOptions = async (entryPoints, options, ...rest) => {
  const { transform } = await getTransformOptions(entryPoints, options, ...rest);
  if (options.platform !== 'web' || options.dev) return { transform };
  // The bundler asks `file in blockList`.
  const blockList = new Proxy({}, { has: (_, file) => isOurs(file) });
  return { transform: { ...transform, inlineRequires: { blockList } } };
};

module.exports = config;
