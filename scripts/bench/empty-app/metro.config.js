/**
 * Lets Metro bundle the empty app with packages from the `node_modules` three folders up.
 */
const { join } = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);
const packages = join(__dirname, '..', '..', '..', 'node_modules');
config.watchFolders = [packages];
config.resolver.nodeModulesPaths = [packages];

module.exports = config;
