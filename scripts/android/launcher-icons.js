// The icons that a rider or a festival can put in place of the edition's own.
const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');
// The package's whole plugin writes into node_modules, and gives its aliases only some of the app's filters.
const {
  withAdaptiveIconsGenerator,
} = require('expo-alternate-app-icons/plugin/build/android/withAdaptiveIconsGenerator');
const { toPascalCase } = require('expo-alternate-app-icons/plugin/build/utils');

/**
 * Each icon is an alias that takes the place of the main activity, so it needs all of that activity's filters.
 * Plugins change the manifest in reverse order: list this one first.
 */
function withLauncherIcons(config, icons) {
  const pictures = Object.entries(icons).map(([key, android]) => ({ name: toPascalCase(key), android }));
  return withAndroidManifest(withAdaptiveIconsGenerator(config, pictures), file => {
    const { getMainActivityOrThrow, getMainApplicationOrThrow } = AndroidConfig.Manifest;
    getMainApplicationOrThrow(file.modResults)['activity-alias'] = Object.keys(icons).map(key => ({
      $: {
        'android:name': `.MainActivity${toPascalCase(key)}`,
        'android:targetActivity': '.MainActivity',
        'android:icon': `@mipmap/ic_launcher_${key}`,
        'android:roundIcon': `@mipmap/ic_launcher_${key}`,
        'android:enabled': 'false',
        'android:exported': 'true',
      },
      'intent-filter': getMainActivityOrThrow(file.modResults)['intent-filter'],
    }));
    return file;
  });
}

module.exports = { withLauncherIcons };
