// Reads the build's settings from .env and decides from them which kind of build this is.
const { existsSync, readFileSync } = require('node:fs');
const { resolve } = require('node:path');
const { parseEnv } = require('node:util');

// Expo reads .env too, but only after the configuration. ENV_FILE names another
// file, or none when it is empty.
const { ENV_FILE = '.env' } = process.env;
const file = resolve(__dirname, '..', ENV_FILE);
const written = ENV_FILE && existsSync(file) ? parseEnv(readFileSync(file, 'utf8')) : {};
for (const [name, value] of Object.entries(written)) process.env[name] ??= value;

// Without a backend's address the app runs on the mock backend. Only then does the
// bundle hold the developer tools.
const { MOCK_API, BASE_URL } = process.env;
const isDeveloperBuild = MOCK_API ? MOCK_API === 'true' : !BASE_URL;

// Read by the bundler, which drops what belongs to the other kind of build.
process.env.EXPO_PUBLIC_DEVTOOLS = String(isDeveloperBuild);

module.exports = { isDeveloperBuild };
