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
 * Lets the app start with what its rider has pressed just now, and with nothing else. When Android has closed
 * the app, it makes the activity anew with what opened it last time: an old link, shortcut or notice, while
 * the rider may be in the middle of a ride. What they have pressed comes after that, before any script can
 * hear of it, so it takes the old one's place.
 */
const withNewestIntent = config =>
  withMainActivity(config, file => {
    replaceIn(
      file,
      '    super.onCreate(null)',
      `    val isFromRecents = (intent.flags and android.content.Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0
    if (savedInstanceState != null || isFromRecents) {
      intent = android.content.Intent(android.content.Intent.ACTION_MAIN)
    }
    super.onCreate(null)
    // The scripts go on while the rider's location is shared, and have asked for a shortcut when they began.
    expo.modules.quickactions.ExpoQuickActionsModule.handleShortcutIntent(intent)`,
    );
    const nextMethod = `  /**
   * Returns the name of the main component`;
    return replaceIn(
      file,
      nextMethod,
      `  override fun onNewIntent(intent: android.content.Intent) {
    super.onNewIntent(intent)
    setIntent(android.content.Intent(intent))
    // These read what has been shared, and which shortcut was pressed, only from the activity's own intent.
    expo.modules.sharing.SharingReactActivityLifecycleListener(this).onCreate(this, null)
    expo.modules.quickactions.QuickActionsReactActivityLifecycleListener(this).onCreate(this, null)
    // While a new version of the scripts is looked for, nobody else hears of a notice that was tapped.
    if (reactDelegate?.reactHost?.currentReactContext == null) {
      expo.modules.notifications.service.delegates.ExpoNotificationLifecycleListener().onCreate(this, null)
    }
  }

${nextMethod}`,
    );
  });

module.exports = { withLinkQueries, withNewestIntent, withOneCompileSdk, withShareScheme };
