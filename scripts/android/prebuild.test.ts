/*
 * Makes the whole Android project of two editions, each once without any vendor key and once with
 * all of them, and compares the result with what the edition and the vendor tables call for. A
 * case hands its settings to `prebuilt`, which returns file texts, the parsed manifest and the
 * linked packages. What should be linked and asked for is worked out from the same rows that the
 * build has, so the expectations follow the tables. The texts of the Kotlin files are matched by
 * pattern, since there the order of the calls matters.
 */
import type { AndroidConfig } from 'expo/config-plugins';
import { uiFonts } from '@/design/styling/font-families';
import editions from '../../assets/editions/editions.json';
import allKeys from './made-up-keys.json';
import { androidCode, isUsed } from './native-parts';
import { prebuilt } from './prebuilt';
import { phoneParts, type Row, vendors } from './vendors';

/**
 * Five minutes for each case, as each runs a full prebuild and two autolinking commands in
 * processes of their own.
 */
const TIME_LIMIT_MS = 300_000;

/** The network, the position, notices (also after a restart of the phone) and haptics. */
const alwaysAsked = [
  'ACCESS_COARSE_LOCATION',
  'ACCESS_FINE_LOCATION',
  'ACCESS_NETWORK_STATE',
  'ACCESS_WIFI_STATE',
  'INTERNET',
  'POST_NOTIFICATIONS',
  'RECEIVE_BOOT_COMPLETED',
  'VIBRATE',
];

const code = androidCode();
/**
 * A name that stood in both tables would keep only its row from `phoneParts`, so names have to
 * differ between them.
 */
const rows: Row[] = Object.values({ ...vendors, ...phoneParts });

/** Each way into the app as a line: "VIEW https host /refer". */
const waysInto = (activity?: Pick<AndroidConfig.Manifest.ManifestActivity, 'intent-filter'>) =>
  (activity?.['intent-filter'] ?? []).flatMap(({ action = [], data = [{ $: {} }] }) =>
    data.map(({ $ }) => [action[0]?.$['android:name'].split('.').at(-1), ...Object.values($)].join(' ')),
  );

// The last value is how many other icons the edition offers: with 3 the manifest needs four
// aliases, with 0 none.
describe.each([
  ['velkaRombu', 'Velka Rombu', 'in.velkarombu.rider', 'www.velkarombu.example', 3],
  ['ulvo', 'Teravin', 'in.teravin.rider', 'www.teravin.example', 0],
] as const)('the Android project of %s', (EDITION, name, id, host, otherIcons) => {
  test.each([
    ['without any key', false],
    ['with all keys', true],
  ])(
    '%s',
    async (_, hasKeys) => {
      // Without keys the spread of `false` adds nothing, so only the edition and the version code
      // reach the build.
      const project = await prebuilt({ EDITION, ANDROID_VERSION_CODE: '42', ...(hasKeys && allKeys) });
      const { application, metaData, linked } = project;

      expect(project.strings).toContain(`"app_name">${name}<`);
      expect(project.gradle).toContain(`applicationId '${id}'`);
      expect(project.gradle).toContain('versionCode 42');
      expect(project.colors).toContain(`"iconBackground">${editions[EDITION].color}<`);
      expect(project.files).toContain('res/mipmap-anydpi-v26/ic_launcher.xml');
      expect(application.$['android:allowBackup']).toBe('false');
      expect(metaData('com.google.android.geo.API_KEY')).toBe(hasKeys ? 'maps-key' : 'none');

      const ways = waysInto(application.activity?.find(({ $ }) => $['android:name'] === '.MainActivity'));
      const links = [
        `VIEW https ${host} /refer`,
        `VIEW https ${host} /u`,
        `VIEW https ${host} /signed-in`,
        `VIEW ${id}`,
        'VIEW geo',
      ];
      // Further ways in are allowed here, and their order is free.
      expect(ways).toEqual(expect.arrayContaining(['SEND text/plain', ...links]));
      // Only one icon is on, and none of them is the activity that links and shortcuts open.
      const aliases = application['activity-alias'] ?? [];
      // With 3 other icons this expects four aliases that each have MAIN and nothing else. The
      // `&&` keeps 0 at an empty list, where a plain plus one would ask for one alias.
      expect(aliases.map(waysInto)).toEqual(Array(otherIcons && otherIcons + 1).fill(['MAIN']));
      expect([
        ...aliases.filter(({ $ }) => $?.['android:enabled'] === 'true').flatMap(waysInto),
        ...ways,
      ]).toContain('MAIN');
      // An edition with aliases has its launcher entry on them, so the activity must not have one
      // too. Without aliases the activity is the only entry.
      expect(ways.includes('MAIN')).toBe(otherIcons === 0);
      expect(project.strings).toContain('"share_into_scheme">rider<');
      for (const { $ } of aliases)
        expect(project.files).toContain(`res/mipmap-anydpi-v26/${$?.['android:icon']?.split('/')[1]}.xml`);

      // A row counts when the app's code uses it and its settings are there or it has none.
      // Without keys, `stripe` drops out, while `camera` stays as long as the code uses it.
      const inUse = rows.filter(row => isUsed(row, code) && (hasKeys || !row.settings));
      const optional = rows.flatMap(row => row.packages);
      // Both sides keep the order of the rows, so this fails for a package that is linked without
      // need as well as for one that is missing.
      expect(optional.filter(each => linked.includes(each))).toEqual(inUse.flatMap(row => row.packages));
      expect(linked).toEqual(expect.arrayContaining(['react-native-maps', 'expo-secure-store']));
      // Rows share permissions, such as RECORD_AUDIO in `twilio` and `sound`, so the set counts
      // each once. The comparison is exact: a permission that a linked package's manifest brings
      // has to be in a row or be removed by the app's manifest.
      const needed = new Set([...alwaysAsked, ...inUse.flatMap(row => row.permissions ?? [])]);
      expect(project.permissions).toEqual([...needed].sort());

      // Of several push services, Firebase gives each message to one alone.
      const services = application.service ?? [];
      // Twilio's push service isn't in this list, since a resource value turns it off and not a
      // `tools:node` entry.
      const removed = services.filter(({ $ }) => 'tools:node' in $);
      expect(removed.map(({ $ }) => $['android:name'].split('.').at(-1))).toEqual(
        hasKeys ? ['MoEFireBaseMessagingService'] : [],
      );
      // Without this type, Android refuses the microphone, and a recording ends when the phone is locked.
      expect(services).toContainEqual({
        $: expect.objectContaining({ 'android:foregroundServiceType': 'microphone' }),
      });
      // What opened the app last time is gone before any package reads it.
      expect(project.activity).toMatch(
        /if \(savedInstanceState != null \|\| isFromRecents\) \{\s*intent = .*\n\s*\}\n[^}]*super\.onCreate/,
      );
      expect(project.activity).toMatch(/super\.onNewIntent\(intent\)\n\s*setIntent\(/);
      expect(project.activity).toMatch(/super\.onCreate\(null\)\n[^}]*\.handleShortcutIntent\(intent\)/);
      // `withQuietTwilio` puts this in front of the `super.onNewIntent(intent)` that
      // `withNewestIntent` writes, and `replaceIn` throws when that line isn't there yet.
      expect(project.activity.includes('VoiceActivityProxy(this) { }.onNewIntent(intent)')).toBe(hasKeys);
      for (const family of Object.values(uiFonts)) expect(project.kotlin).toContain(`"${family}"`);

      // One comparison for all vendors, so that a failure shows at once which of them differ. The
      // certificate's text is the one that `scratchProject` writes.
      expect({
        firebase: linked.includes('@react-native-firebase/crashlytics'),
        services: project.gradle.includes('com.google.gms.google-services'),
        google: linked.includes('@react-native-google-signin/google-signin'),
        cleverTap: metaData('CLEVERTAP_ACCOUNT_ID') === allKeys.CLEVERTAP_ACCOUNT_ID,
        meta: project.strings.includes(allKeys.META_CLIENT_TOKEN),
        moEngage: project.kotlin.includes(allKeys.MOENGAGE_APP_ID),
        stripe: metaData('com.google.android.gms.wallet.api.enabled') === 'true',
        signedUpdates: metaData('expo.modules.updates.CODE_SIGNING_CERTIFICATE') === 'made-up certificate',
      }).toEqual({
        firebase: hasKeys,
        services: hasKeys,
        google: hasKeys,
        cleverTap: hasKeys,
        meta: hasKeys,
        moEngage: hasKeys,
        stripe: hasKeys,
        signedUpdates: hasKeys,
      });
    },
    TIME_LIMIT_MS,
  );
});
