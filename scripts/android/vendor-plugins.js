// Config plugins for vendors that bring none that can be used.
const {
  AndroidConfig,
  withAndroidManifest,
  withMainActivity,
  withMainApplication,
  withStringsXml,
} = require('expo/config-plugins');

/** Changes a file of Expo's template, and fails when a newer template no longer has the place. */
function replaceIn(file, place, text) {
  if (!file.modResults.contents.includes(place)) throw new Error(`The Android template has no "${place}"`);
  file.modResults.contents = file.modResults.contents.replace(place, () => text);
  return file;
}

const withService = (config, service) =>
  withAndroidManifest(config, file => {
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(file.modResults);
    application.service = [...(application.service ?? []), { $: service }];
    return file;
  });

/** MoEngage has to be started by the application itself, before any script runs. */
function withMoEngage(config, { appId, dataCenter }) {
  if (!/^\w+$/.test(appId) || !/^\d+$/.test(dataCenter))
    throw new Error('MOENGAGE_APP_ID has letters and digits only, and MOENGAGE_DATA_CENTER is a number');
  const center = `com.moengage.core.DataCenter.DATA_CENTER_${Number(dataCenter)}`;
  // Without an icon it shows no notification. This is the one of expo-notifications.
  const icons = 'R.drawable.notification_icon, R.drawable.notification_icon';
  const look = `configureNotificationMetaData(com.moengage.core.config.NotificationConfig(${icons}))`;
  const builder = `com.moengage.core.MoEngage.Builder(this, "${appId}", ${center}).${look}`;
  const start = `com.moengage.react.MoEInitializer.initializeDefaultInstance(this, ${builder})`;
  const started = withMainApplication(config, file =>
    replaceIn(file, 'loadReactNative(this)', `loadReactNative(this)\n    ${start}`),
  );
  // Its push service would take all messages away from expo-notifications,
  // which hands its campaigns on to it.
  return withService(started, {
    'android:name': 'com.moengage.firebase.MoEFireBaseMessagingService',
    'tools:node': 'remove',
  });
}

/** Lets a recording go on while the phone is locked. */
const withRecordingService = config =>
  withService(config, {
    'android:name': 'expo.modules.audio.service.AudioRecordingService',
    'android:exported': 'false',
    'android:foregroundServiceType': 'microphone',
  });

/** Twilio's push service would take all messages away from expo-notifications, which hands calls on to it. */
const withoutTwilioPushService = config =>
  withStringsXml(config, file => {
    const name = 'twiliovoicereactnative_firebasemessagingservice_enabled';
    file.modResults.resources.bool = [AndroidConfig.Resources.buildResourceItem({ name, value: 'false' })];
    return file;
  });

/**
 * As soon as it is linked, Twilio asks for three permissions at each start and keeps the app open over the
 * lock screen. The app asks by itself, and a call that rings on a locked phone is answered on its notice.
 */
const withQuietTwilio = config =>
  withMainActivity(config, file => {
    const compat = 'androidx.core.app.ActivityCompat';
    const flags = ['SHOW_WHEN_LOCKED', 'TURN_SCREEN_ON', 'KEEP_SCREEN_ON'];
    const allFlags = flags.map(name => `android.view.WindowManager.LayoutParams.FLAG_${name}`).join(' or ');
    replaceIn(
      file,
      'class MainActivity : ReactActivity() {',
      `class MainActivity : ReactActivity() {
  private var isStarting = true

  private val noQuestions = object : ${compat}.PermissionCompatDelegate {
    override fun requestPermissions(activity: android.app.Activity, permissions: Array<String>, requestCode: Int) = true
    override fun onActivityResult(activity: android.app.Activity, requestCode: Int, resultCode: Int, data: android.content.Intent?) = false
  }

  override fun shouldShowRequestPermissionRationale(permission: String) =
    !isStarting && super.shouldShowRequestPermissionRationale(permission)
`,
    );
    // While a new version of the scripts is looked for, the package doesn't hear that "Answer"
    // was pressed on a call's notice.
    replaceIn(
      file,
      '    super.onNewIntent(intent)',
      `    if (reactDelegate == null) com.twiliovoicereactnative.VoiceActivityProxy(this) { }.onNewIntent(intent)
    super.onNewIntent(intent)`,
    );
    return replaceIn(
      file,
      '    super.onCreate(null)',
      `    ${compat}.setPermissionCompatDelegate(noQuestions)
    super.onCreate(null)
    ${compat}.setPermissionCompatDelegate(null)
    isStarting = false
    window.clearFlags(${allFlags})`,
    );
  });

module.exports = { replaceIn, withMoEngage, withoutTwilioPushService, withQuietTwilio, withRecordingService };
