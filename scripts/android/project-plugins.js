// Config plugins that every edition needs, whatever vendors it has.
const {
  AndroidConfig,
  withAndroidManifest,
  withMainActivity,
  withProjectBuildGradle,
  withStringsXml,
} = require('expo/config-plugins');
const { replaceIn } = require('./vendor-plugins');

/** These packages compile against an older Android than what they are linked with demands. */
const behindTheirTime = ['OtpVerify', 'TwilioVoiceReactNative'];

const withOneCompileSdk = config =>
  withProjectBuildGradle(config, file => {
    const lines = behindTheirTime.map(name => `  ${name}_compileSdkVersion = compileSdkVersion`);
    file.modResults.contents += `\next {\n${lines.join('\n')}\n}\n`;
    return file;
  });

/** expo-sharing's own plugin writes all schemes into one, which no link can have. List this one before it. */
const withShareScheme = (config, scheme) =>
  withStringsXml(config, file => {
    const entry = AndroidConfig.Resources.buildResourceItem({ name: 'share_into_scheme', value: scheme });
    const others = (file.modResults.resources.string ?? []).filter(({ $ }) => $.name !== entry.$.name);
    file.modResults.resources.string = [...others, entry];
    return file;
  });

/** From Android 11 on the app sees only what it names, and links in its pages are asked for first. */
const withLinkQueries = (config, schemes) =>
  withAndroidManifest(config, file => {
    const { manifest } = file.modResults;
    const queries = schemes.map(scheme => ({
      action: [{ $: { 'android:name': 'android.intent.action.VIEW' } }],
      data: [{ $: { 'android:scheme': scheme } }],
    }));
    manifest.queries ??= [{}];
    manifest.queries[0].intent = [...(manifest.queries[0].intent ?? []), ...queries];
    return file;
  });

/**
 * When the app has been closed, the list of recent apps starts it with what opened it last time. Its rider hasn't pressed
 * that link or notice again, and may be in the middle of a ride by now.
 */
const withFreshStartFromRecents = config =>
  withMainActivity(config, file =>
    replaceIn(
      file,
      '    super.onCreate(null)',
      `    val isFromRecents = (intent.flags and android.content.Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0
    if (isFromRecents) intent = android.content.Intent(android.content.Intent.ACTION_MAIN)
    super.onCreate(null)`,
    ),
  );

module.exports = { withFreshStartFromRecents, withLinkQueries, withOneCompileSdk, withShareScheme };
