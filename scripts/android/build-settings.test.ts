/*
 * Checks the decisions that are made before the app is built: the editions' records, the settings
 * that stop a build, and the permissions that the code and settings lead to. Scripts and the app's
 * config run in a Node process of their own, because they read the environment and may end the
 * process. The last test carries the config made there back into Jest and starts the app's session
 * from it.
 */
import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { join } from 'node:path';
import editions from '../../assets/editions/editions.json';
import { editionLooks } from '../editions/edition-looks';
import { nativeParts } from './native-parts';

const root = join(__dirname, '../..');

/**
 * The given environment replaces the parent's, so keys set on a developer's machine can't change a
 * result. A failing script doesn't throw here: its exit code comes back as status.
 */
const node = (args: string[], settings: Record<string, string>) =>
  spawnSync(process.execPath, args, {
    cwd: root,
    encoding: 'utf8',
    env: { NODE_ENV: 'test', ENV_FILE: '', ...settings },
  });

// When this fails, run: node scripts/make-icons.mjs
test.each(editionLooks)('$appName is built as its record says, with its pictures', ({ appName, facts }) => {
  expect(editions[appName]).toMatchObject(facts);
  for (const picture of ['icon', 'mark', 'notice', ...Object.keys(editions[appName].otherIcons)])
    expect(existsSync(join(root, 'assets/editions', appName, `${picture}.png`))).toBe(true);
});

// The first row stops at the missing key, before the script installs or builds a thing.
test.each([
  ['scripts/android.mjs', { BASE_URL: 'https://backend.test' }, "GOOGLE_MAPS_API_KEY isn't set"],
  ['app.config.js', { EDITION: 'nowhere' }, 'must be one of velkaRombu'],
  ['app.config.js', { UPDATES_URL: 'https://updates.test' }, 'UPDATES_CERTIFICATE must be too'],
  ['app.config.js', { ANDROID_VERSION_CODE: '1.2' }, 'whole number'],
])('%s stops at %j and says why', (file, settings, reason) => {
  expect(node([file], settings)).toMatchObject({ status: 1, stderr: expect.stringContaining(reason) });
});

// A row of the table counts only if it is turned on and its package is named in the code. So the
// ads ask for nothing with just the import or just the id, and for WAKE_LOCK with both. The
// setting "false" counts as off.
test.each([
  ['', {}, []],
  ["import { CameraView } from 'expo-camera';", {}, ['CAMERA']],
  ["require('react-native-google-mobile-ads')", {}, []],
  ['', { ADMOB_APP_ID: 'id' }, []],
  ["require('react-native-google-mobile-ads')", { ADMOB_APP_ID: 'id' }, ['WAKE_LOCK']],
  ["require('@twilio/voice-react-native-sdk')", { VOICE_CALLS: 'false' }, []],
])('the code "%s" with %j asks for %j', (code, settings, permissions) => {
  const asked = nativeParts(settings, editions.rombu, code).permissions;
  expect(asked).toEqual(permissions.map(name => `android.permission.${name}`));
});

test('the app starts as the edition that it was built for', async () => {
  jest.resetModules();
  const extra = JSON.parse(
    node(['-p', 'JSON.stringify(require("./app.config").extra)'], { EDITION: 'corvane' }).stdout,
  );
  // Must be in place before the session's module is imported below.
  jest.doMock('expo-constants', () => ({ __esModule: true, default: { expoConfig: { extra } } }));
  const { defaultSession } = await import('@/app/session/session-state');
  expect(defaultSession.appName).toBe('corvane');
});
