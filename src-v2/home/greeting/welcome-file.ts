import { quietly } from '@/app/async/quietly';
import { exchange } from '@/app/http/exchange';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { lottieConfigs } from '@/config/selectors';
import { isResolvedLottieUri } from '@/design/animations/resolve-animation';
import { fileStore } from '@/platform/files/file-store';
import { shortHash } from '@/platform/ids/short-hash';

const FOLDER = 'greeting';

/** Servers answer with error pages too: an animation is JSON or a zip file. */
const isAnimation = (content: Uint8Array) =>
  /^(\{|PK)/.test(new TextDecoder().decode(content.subarray(0, 2)));

/** Puts the operating city's greeting on the device, so that the next one plays at once. */
export const prefetchWelcomeLottieForCurrentCity = () =>
  quietly('The city’s greeting was not fetched:', async () => {
    const { lottieUrl } = lottieConfigs(store.getState()).homeScreenLottieUrl;
    if (store.getState().session.welcomeLottieSourceUrl === lottieUrl || !isResolvedLottieUri(lottieUrl))
      return;
    const response = await exchange(lottieUrl);
    const content = new Uint8Array(await response.arrayBuffer());
    if (!response.ok || !isAnimation(content)) return;
    const ending = /\.lottie(\?|$)/.test(lottieUrl) ? 'lottie' : 'json';
    const name = `${shortHash(lottieUrl).toString(16)}.${ending}`;
    await fileStore.write(`${FOLDER}/${name}`, content);
    for (const other of await fileStore.list(FOLDER)) {
      if (other !== name) await fileStore.remove(`${FOLDER}/${other}`);
    }
    dispatch(sessionActions.setWelcomeLottie({ sourceUrl: lottieUrl, localPath: `${FOLDER}/${name}` }));
  });

/** An address under which a player finds the file, for as long as the app runs. */
export const welcomeFileUri = (localPath: string) =>
  quietly('The city’s greeting is gone:', () => fileStore.uriOf(localPath));
