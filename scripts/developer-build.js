// Without a backend's address the app runs on the mock backend. Only then does the bundle hold the developer tools.
const { MOCK_API, BASE_URL } = process.env;
const isDeveloperBuild = MOCK_API ? MOCK_API === 'true' : !BASE_URL;

// Read by the bundler, which drops what belongs to the other kind of build.
process.env.EXPO_PUBLIC_DEVTOOLS = String(isDeveloperBuild);

module.exports = { isDeveloperBuild };
