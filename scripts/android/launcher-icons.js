// The icons that a rider or a festival can put in place of the edition's own.
const { AndroidConfig, withAndroidManifest, withMainActivity } = require('expo/config-plugins');
// The package's whole plugin writes into node_modules, and gives its aliases only some of the app's filters.
const {
  withAdaptiveIconsGenerator,
} = require('expo-alternate-app-icons/plugin/build/android/withAdaptiveIconsGenerator');
const { toPascalCase } = require('expo-alternate-app-icons/plugin/build/utils');

const opensFromLauncher = ({ category = [] }) =>
  category.some(({ $ }) => $['android:name'] === 'android.intent.category.LAUNCHER');

/**
 * Each icon is an alias through which the launcher opens the main activity, also the edition's own. So
 * changing the icon never turns off that activity, which links and shortcuts open. Plugins change the
 * manifest in reverse order: list this one first.
 */
function withLauncherIcons(config, icons) {
  if (Object.keys(icons).length === 0) return config;
  const pictures = Object.entries(icons).map(([key, android]) => ({ name: toPascalCase(key), android }));
  const names = ['Standard', ...pictures.map(({ name }) => name)].map(name => `MainActivity${name}`);
  const iconNames = ['ic_launcher', ...Object.keys(icons).map(key => `ic_launcher_${key}`)];

  const withIcons = withAndroidManifest(withAdaptiveIconsGenerator(config, pictures), file => {
    const { getMainActivityOrThrow, getMainApplicationOrThrow } = AndroidConfig.Manifest;
    const activity = getMainActivityOrThrow(file.modResults);
    const filters = activity['intent-filter'] ?? [];
    activity['intent-filter'] = filters.filter(filter => !opensFromLauncher(filter));
    getMainApplicationOrThrow(file.modResults)['activity-alias'] = names.map((name, i) => ({
      $: {
        'android:name': `.${name}`,
        'android:targetActivity': '.MainActivity',
        'android:icon': `@mipmap/${iconNames[i]}`,
        'android:roundIcon': `@mipmap/${iconNames[i]}`,
        'android:enabled': String(i === 0),
        'android:exported': 'true',
      },
      'intent-filter': filters.filter(opensFromLauncher),
    }));
    return file;
  });
  // Packages such as Twilio's load the class that the launcher opens, and an alias has none.
  return withMainActivity(withIcons, file => {
    file.modResults.contents += `\n${names.map(name => `class ${name}`).join('\n')}\n`;
    return file;
  });
}

module.exports = { withLauncherIcons };
