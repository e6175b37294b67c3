const { join } = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');
const { extra, version } = require('./app.config');
const { isDeveloperBuild } = require('./scripts/developer-build');

const config = getDefaultConfig(__dirname);
// The settings are compiled into the bundle, so what was compiled with other settings must not be used again.
// An empty setting reads like a missing one, and a new one costs no cache.
config.cacheVersion = JSON.stringify({ isDeveloperBuild, version, extra }, (_, value) => value || undefined);

// The reader of QR codes for browsers that have none.
config.resolver.assetExts.push('wasm');

// Files of ours that stand in for a package's own. Each says why. Tests know the second one by `jest.config.js`.
const standIns = {
  'react-freeze': join(__dirname, 'src-v2/app/routes/Freeze'),
  'tailwindcss/resolveConfig': join(__dirname, 'src-v2/design/styling/resolve-config'),
};
/** Ways to come and go that no screen uses, though each browser would load them before the first screen. */
const unusedMovements = /\/(Bounce|Lightspeed|Pinwheel|Roll|Rotate|Stretch)(\.web)?\.js$/;
const isUnused = ({ originModulePath }, name, platform) =>
  platform === 'web' && originModulePath.includes('/layoutReanimation/') && unusedMovements.test(name);

config.resolver.resolveRequest = (context, name, platform) =>
  isUnused(context, name, platform)
    ? { type: 'empty' }
    : context.resolveRequest(context, standIns[name] ?? name, platform);

module.exports = config;
