// Makes the Android project, and builds its package where the Android SDK is installed. See docs/android.md.
import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { isDeveloperBuild } from './developer-build.js';
import { install, root, run, say } from './install.mjs';

const hasMapsKey = Boolean(process.env.GOOGLE_MAPS_API_KEY);
if (isDeveloperBuild) {
  console.warn(
    '! This builds the demo: it runs on the mock backend and any code signs in. Set BASE_URL in .env.',
  );
  if (!hasMapsKey) console.warn("! GOOGLE_MAPS_API_KEY isn't set: the map stays empty.");
} else if (!hasMapsKey) {
  console.error("GOOGLE_MAPS_API_KEY isn't set, and without a map nobody can book a ride. Set it in .env.");
  process.exit(1);
}

install();
say('Making the Android project in android/');
// Made anew each time, so that nothing stays of another edition or of a vendor that is gone.
if (!run('expo', ['prebuild', '--platform', 'android', '--clean', '--no-install'], { CI: '1' }))
  process.exit(1);

const sdk = process.env.ANDROID_HOME ?? process.env.ANDROID_SDK_ROOT;
if (!sdk || !existsSync(sdk)) {
  say('No Android SDK here (ANDROID_HOME). On a machine that has one, the same command builds the package.');
  process.exit(0);
}
say('Building the package');
// The package for a phone at hand, and the bundle that the store takes.
const results = ['assembleRelease', 'bundleRelease'];
process.exit(run(join(root, 'android', 'gradlew'), ['-p', 'android', ...results]) ? 0 : 1);
