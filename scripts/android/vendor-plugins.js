// Config plugins for vendors that bring none that can be used.
const { AndroidConfig, withMainApplication, withStringsXml } = require('expo/config-plugins');

/** Changes a file of Expo's template, and fails when a newer template no longer has the place. */
function replaceIn(file, place, text) {
  if (!file.modResults.contents.includes(place)) throw new Error(`The Android template has no "${place}"`);
  file.modResults.contents = file.modResults.contents.replace(place, () => text);
  return file;
}

/** MoEngage has to be started by the application itself, before any script runs. */
function withMoEngage(config, { appId, dataCenter }) {
  if (!/^\w+$/.test(appId) || !/^\d+$/.test(dataCenter))
    throw new Error('MOENGAGE_APP_ID has letters and digits only, and MOENGAGE_DATA_CENTER is a number');
  const center = `com.moengage.core.DataCenter.DATA_CENTER_${Number(dataCenter)}`;
  const builder = `com.moengage.core.MoEngage.Builder(this, "${appId}", ${center})`;
  const start = `com.moengage.react.MoEInitializer.initializeDefaultInstance(this, ${builder})`;
  return withMainApplication(config, file =>
    replaceIn(file, 'loadReactNative(this)', `loadReactNative(this)\n    ${start}`),
  );
}

/** Twilio's push service would take all messages away from expo-notifications, which hands calls on to it. */
const withoutTwilioPushService = config =>
  withStringsXml(config, file => {
    const name = 'twiliovoicereactnative_firebasemessagingservice_enabled';
    file.modResults.resources.bool = [AndroidConfig.Resources.buildResourceItem({ name, value: 'false' })];
    return file;
  });

module.exports = { replaceIn, withMoEngage, withoutTwilioPushService };
