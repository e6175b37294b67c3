// Makes the Android project, and builds its package where the Android SDK is installed.
import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { install, root, run, say } from './install.mjs';

install();
say('Making the Android project in android/');
if (!run('expo', ['prebuild', '--platform', 'android', '--no-install'], { CI: '1' })) process.exit(1);

const sdk = process.env.ANDROID_HOME ?? process.env.ANDROID_SDK_ROOT;
if (!sdk || !existsSync(sdk)) {
  say(
    'No Android SDK here (ANDROID_HOME). On a machine that has one: cd android && ./gradlew assembleRelease',
  );
  process.exit(0);
}
say('Building the package');
process.exit(run(join(root, 'android', 'gradlew'), ['-p', 'android', 'assembleRelease']) ? 0 : 1);
