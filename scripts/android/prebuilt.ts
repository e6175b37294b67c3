/*
 * Runs the real `expo prebuild` in a throwaway folder and returns what came out, for tests to
 * compare. The generated settings.gradle says which packages are excluded, the autolinking then
 * names those that are left, and their manifests add permissions to the app's own. Everything is
 * read before the folder goes, so the result can be used after that.
 */
import { execFile } from 'node:child_process';
import * as fs from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { AndroidConfig } from 'expo/config-plugins';

const root = join(__dirname, '../..');
/**
 * The promise rejects when a command exits with an error, so a failed prebuild fails its test.
 */
const run = promisify(execFile);

/** A copy of the project, so that a test never touches the checkout's own android/. */
function scratchProject() {
  const folder = fs.mkdtempSync(join(tmpdir(), 'prebuild-'));
  // Copied and not linked, because prebuild may rewrite package.json, and through a link that
  // would change the checkout's.
  for (const name of ['package.json', 'app.config.js']) fs.copyFileSync(join(root, name), join(folder, name));
  // Links save copying these large folders, but what a plugin writes below them lands in the
  // checkout.
  for (const name of ['node_modules', 'scripts', 'src-v2', 'assets'])
    fs.symlinkSync(join(root, name), join(folder, name));
  fs.writeFileSync(join(folder, 'google-services.json'), '{}');
  fs.writeFileSync(join(folder, 'certificate.pem'), 'made-up certificate');
  return folder;
}

/**
 * Only PATH and HOME come from the caller's environment, so a developer's own keys can't change
 * the result. `settings` is spread last and wins over the defaults. The 16 MiB buffer leaves room
 * for long JSON, as a command that prints more than its buffer is ended with an error.
 */
async function printedBy(command: string, args: string[], cwd: string, settings = {}) {
  const { PATH, HOME } = process.env;
  const quiet = { CI: '1', ENV_FILE: '', EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', EXPO_NO_DOTENV: '1' };
  const env = { PATH, HOME, NODE_ENV: 'production' as const, ...quiet, ...settings };
  return (await run(join(root, 'node_modules/.bin', command), args, { cwd, env, maxBuffer: 2 ** 24 })).stdout;
}

/** Asks the autolinking what Gradle would ask it, with the exclusions that settings.gradle names. */
async function linkedPackages(settingsGradle: string): Promise<string[]> {
  // The pattern's group is a JSON list on one line: `["a","b"]` becomes `--exclude a b`. Without a
  // match nothing is excluded.
  const ask = async (question: string, list: RegExp) => {
    const excluded: string[] = JSON.parse(list.exec(settingsGradle)?.[1] ?? '[]');
    const args = [
      question,
      '--platform',
      'android',
      '--json',
      ...(excluded.length > 0 ? ['--exclude', ...excluded] : []),
    ];
    return JSON.parse(await printedBy('expo-modules-autolinking', args, root));
  };
  const { dependencies } = await ask('react-native-config', /\["--exclude"\] \+ (\[.*?\])/);
  const { modules } = await ask('resolve', /expoAutolinking\.exclude = (\[.*?\])/);
  const names = modules.map(({ packageName }: { packageName: string }) => packageName);
  // A package can be in both answers, and the set names it once.
  return [...new Set([...Object.keys(dependencies), ...names])];
}

/** What a package's own manifest adds when Gradle merges it into the app's. */
function permissionsOfPackage(name: string): string[] {
  const file = join(root, 'node_modules', name, 'android/src/main/AndroidManifest.xml');
  // Comments go first, or a permission that is commented out would count. A package without this
  // manifest adds none.
  const text = fs.existsSync(file) ? fs.readFileSync(file, 'utf8').replace(/<!--.*?-->/gs, '') : '';
  return [...text.matchAll(/<uses-permission[^>]*?android:name="(.+?)"/gs)].map(([, name = '']) => name);
}

/** Runs `expo prebuild` with these settings alone, and reads what it made. */
export async function prebuilt(settings: Record<string, string>) {
  const folder = scratchProject();
  try {
    await printedBy('expo', ['prebuild', '--platform', 'android', '--no-install'], folder, settings);
    const main = join(folder, 'android/app/src/main');
    // Paths start at `android/app/src/main`, so `../../build.gradle` is the app's and
    // `../../../settings.gradle` the project's.
    const read = (path: string) => fs.readFileSync(join(main, path), 'utf8');
    const files = fs.readdirSync(main, { recursive: true, encoding: 'utf8' });
    const xml = await AndroidConfig.Manifest.readAndroidManifestAsync(join(main, 'AndroidManifest.xml'));
    const linked = await linkedPackages(read('../../../settings.gradle'));

    const declared = (xml.manifest['uses-permission'] ?? []).map(({ $ }) => $);
    // An entry with `remove` also keeps out the same permission from a package's manifest, so
    // these names are taken from the joined list and not just from the app's.
    const blocked = declared
      .filter(each => each['tools:node'] === 'remove')
      .map(each => each['android:name']);
    const asked = [...declared.map(each => each['android:name']), ...linked.flatMap(permissionsOfPackage)];
    const permissions = [...new Set(asked)].filter(name => !blocked.includes(name));
    return {
      application: AndroidConfig.Manifest.getMainApplicationOrThrow(xml),
      metaData: (name: string) => AndroidConfig.Manifest.getMainApplicationMetaDataValue(xml, name),
      permissions: permissions.map(name => name.replace('android.permission.', '')).sort(),
      linked,
      files,
      strings: read('res/values/strings.xml'),
      colors: read('res/values/colors.xml'),
      gradle: read('../../build.gradle'),
      kotlin: read(files.find(file => file.endsWith('MainApplication.kt')) ?? ''),
      activity: read(files.find(file => file.endsWith('MainActivity.kt')) ?? ''),
    };
  } finally {
    // Removes the links themselves and not the folders they point to, also after a failed
    // prebuild.
    fs.rmSync(folder, { recursive: true, force: true });
  }
}
