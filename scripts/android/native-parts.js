// Decides from the table of vendors what goes into this build, and leaves out the rest.
const { existsSync, readdirSync, readFileSync } = require('node:fs');
const { join } = require('node:path');
const { createRunOncePlugin, withSettingsGradle } = require('expo/config-plugins');
const { replaceIn } = require('./vendor-plugins');
const { phoneParts, vendors } = require('./vendors');

/** Permissions that packages and Expo's template add by themselves. Only a row in use can allow them. */
const unbidden = [
  'ACTIVITY_RECOGNITION',
  'DISABLE_KEYGUARD',
  'READ_EXTERNAL_STORAGE',
  'READ_MEDIA_IMAGES',
  'SYSTEM_ALERT_WINDOW',
  'USE_FULL_SCREEN_INTENT',
  'WRITE_EXTERNAL_STORAGE',
];

/** All code that runs on Android, as one text. */
function androidCode() {
  const folders = ['src-v2', 'packages'].map(name => join(__dirname, '../..', name)).filter(existsSync);
  return folders
    .flatMap(folder =>
      readdirSync(folder, { recursive: true })
        .filter(file => /(?<!\.test|\.web)\.tsx?$/.test(file) && !file.startsWith('testing'))
        .map(file => readFileSync(join(folder, file), 'utf8')),
    )
    .join('\n');
}

function isTurnedOn({ settings, alsoNeeds = [] }, env) {
  if (!settings) return true;
  const given = settings.find(name => env[name] && env[name] !== 'false');
  const missing = alsoNeeds.filter(name => !env[name]);
  if (given && missing.length > 0)
    throw new Error(`${given} is set, so ${missing.join(' and ')} must be too.`);
  return given !== undefined;
}

/** @type {(row: import("./vendors").Row, code: string) => boolean} */
const isUsed = ({ packages, usedBy }, code) =>
  usedBy ? code.includes(usedBy) : packages.some(name => new RegExp(`'${name}['/]`).test(code));

/** Takes packages out of both of Gradle's lists: React Native's modules and Expo's. */
function withoutPackages(config, packages) {
  // Gradle's command refuses an empty list.
  if (packages.length === 0) return config;
  const list = JSON.stringify(packages);
  return withSettingsGradle(config, file => {
    replaceIn(file, 'rnConfigCommand)', `rnConfigCommand + ["--exclude"] + ${list})`);
    const link = 'expoAutolinking.useExpoModules()';
    return replaceIn(file, link, `expoAutolinking.exclude = ${list}\n${link}`);
  });
}

/**
 * Expo runs the plugins of some packages merely because they are installed. One that has run isn't run again.
 */
const skipPluginOf = name => createRunOncePlugin(config => config, name);

const inFull = permission => `android.permission.${permission}`;

function nativeParts(env, edition, code = androidCode()) {
  const rows = Object.values({ ...vendors, ...phoneParts });
  const inUse = rows.filter(row => isTurnedOn(row, env) && isUsed(row, code));
  const leftOut = rows.filter(row => !inUse.includes(row)).flatMap(row => row.packages);
  const permissions = [...new Set(inUse.flatMap(row => row.permissions ?? []))];
  return {
    vendorNames: Object.keys(vendors).filter(name => isTurnedOn(vendors[name], env)),
    permissions: permissions.map(inFull),
    blockedPermissions: unbidden.filter(name => !permissions.includes(name)).map(inFull),
    plugins: [
      ...inUse.flatMap(row => row.plugins?.(env, edition) ?? []),
      // On Android these plugins only add permissions, and the table knows better which are needed.
      ...Object.values(phoneParts).flatMap(row => row.packages.map(skipPluginOf)),
      [withoutPackages, leftOut],
    ],
  };
}

module.exports = { androidCode, isUsed, nativeParts };
