// Changes what packages do on Android, where they have no setting for it.
const { linkSync, readFileSync, renameSync, writeFileSync } = require('node:fs');
const { join } = require('node:path');
const { withDangerousMod } = require('expo/config-plugins');

/**
 * Each place in a package's code, and what stands there instead. A package that brings its own build, in
 * `local-maven-repo`, has to be in the list `buildFromSource` of package.json.
 */
const patches = {
  // Any page inside the app would get camera and microphone unasked, as soon as the app itself may use them.
  'react-native-webview/android/src/main/java/com/reactnativecommunity/webview/RNCWebChromeClient.java': [
    [
      `if (requestedResource.equals(PermissionRequest.RESOURCE_AUDIO_CAPTURE)) {
                androidPermission = Manifest.permission.RECORD_AUDIO;
            } else if (requestedResource.equals(PermissionRequest.RESOURCE_VIDEO_CAPTURE)) {
                androidPermission = Manifest.permission.CAMERA;
            } else if(`,
      'if (',
    ],
  ],
  // A redirect would take a large file, and the rider's token, to whatever server it names.
  'expo-file-system/android/src/main/java/expo/modules/filesystem/FileSystemUploadTask.kt': [
    [
      `createClientBuilder()
`,
      `createClientBuilder()
      .followRedirects(false)
`,
    ],
  ],
  // It would install an update, and close the app, as soon as the download ends: also during a ride or an
  // SOS. The rider chooses the time, after a restart of the app too.
  'expo-in-app-updates/android/src/main/java/expo/modules/inappupdates/ExpoInAppUpdatesModule.kt': [
    [
      `
                // Trigger user action to complete the update
                appUpdateManager.completeUpdate()
`,
      '',
    ],
    [
      `appUpdateManager.appUpdateInfo.addOnSuccessListener { appUpdateInfo ->
`,
      `appUpdateManager.appUpdateInfo.addOnSuccessListener { appUpdateInfo ->
                if (appUpdateInfo.installStatus() == InstallStatus.DOWNLOADED) {
                    sendEvent(EVENT_UPDATE_DOWNLOADED, mapOf("readyToInstall" to true))
                }
`,
    ],
    [
      `appUpdateInfoTask.addOnSuccessListener { appUpdateInfo: AppUpdateInfo ->
`,
      `appUpdateInfoTask.addOnSuccessListener { appUpdateInfo: AppUpdateInfo ->
                if (appUpdateInfo.installStatus() == InstallStatus.DOWNLOADED) {
                    if (updateType == AppUpdateType.IMMEDIATE) appUpdateManager.completeUpdate()
                    promise.resolve(true)
                    return@addOnSuccessListener
                }
`,
    ],
  ],
};

/**
 * Always starts from the package's own file, which stays beside the changed one. Both come into being in one
 * step, so that two builds at the same time don't take a changed file for the package's own.
 */
function patch(file, changes) {
  const original = `${file}.original`;
  try {
    linkSync(file, original);
  } catch (error) {
    if (error.code !== 'EEXIST') throw error;
  }
  let text = readFileSync(original, 'utf8');
  for (const [place, instead] of changes) {
    if (!text.includes(place))
      throw new Error(`${file} no longer has this place, so look at it anew:\n${place}`);
    text = text.replace(place, () => instead);
  }
  if (readFileSync(file, 'utf8') === text) return;
  const changed = `${file}.${process.pid}`;
  writeFileSync(changed, text);
  renameSync(changed, file);
}

const withPackagePatches = config =>
  withDangerousMod(config, [
    'android',
    file => {
      const packages = join(file.modRequest.projectRoot, 'node_modules');
      for (const [name, changes] of Object.entries(patches)) patch(join(packages, name), changes);
      return file;
    },
  ]);

module.exports = { withPackagePatches, patch, patches };
