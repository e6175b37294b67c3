const { getDefaultConfig } = require('expo/metro-config');
const { isDeveloperBuild } = require('./scripts/developer-build');

const config = getDefaultConfig(__dirname);
config.cacheVersion = `developer-build-${isDeveloperBuild}`;

module.exports = config;
