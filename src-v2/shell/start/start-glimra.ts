import { GlimraAPI, type GlimraHost } from '@glimra';
import { whenLineIsBack } from '@/app/http/connection/line';
import { exchange } from '@/app/http/exchange';
import { selectUserId } from '@/app/rider/user-selectors';
import { onClearFront } from '@/app/routes/hold-front';
import { deleteItem, getJsonItem, setJsonItem } from '@/app/storage/storage';
import { store } from '@/app/store/store';
import { fontFallback } from '@/design/styling/font-fallback';
import { uiFonts } from '@/design/styling/font-families';
import { handleInAppDeepLink } from '@/links/in-app-links';
import { addBackPressHandler } from '@/platform/back-button/back-button';
import { pictureStoreIn } from '@/platform/files/picture-store';
import { buildSetting } from '@/platform/settings/build-settings';

const faceOf = (weight: number) =>
  weight >= 900 ? uiFonts.bold : weight >= 800 ? uiFonts.semibold : uiFonts.medium;

const host: GlimraHost = {
  exchange,
  storage: { get: getJsonItem, set: setJsonItem, remove: deleteItem },
  files: pictureStoreIn('glimra_media_cache'),
  openLink: handleInAppDeepLink,
  onConnected: whenLineIsBack,
  // A video closes on a back press, and also when something has to be seen at once, such as an SOS.
  takeBackPresses(listener) {
    const stopGivingWay = onClearFront(listener);
    const stopTaking = addBackPressHandler(() => {
      listener();
      return true;
    });
    return () => {
      stopGivingWay();
      stopTaking();
    };
  },
  // Each weight has a font family of its own. A `fontWeight` on top would make the letters bolder still.
  fontFor: weight => ({ fontFamily: faceOf(weight) + fontFallback, fontWeight: 'normal' }),
};

/** Starts the content package, for the rider who is signed in already. */
export function startGlimra() {
  GlimraAPI.initializeGlimra(buildSetting('GLIMRA_URL'), buildSetting('GLIMRA_API_KEY'), host);
  const personId = selectUserId(store.getState());
  if (personId) GlimraAPI.setPersonId(personId);
}
