import { GlimraNotModifiedError, getTranslations } from '@glimra';
import { isObject } from '@/api/codec/decoder';
import { deadline } from '@/app/async/deadline';
import { logger } from '@/app/log/logger';
import { safeJsonParse } from '@/app/log/safe-json-parse';
import { dispatch, store } from '@/app/store/store';
import { fileStore } from '@/platform/files/file-store';
import { setPageLanguage } from '@/platform/page-language/page-language';
import { buildSetting } from '@/platform/settings/build-settings';
import { getHeldLanguage, getHeldTexts, holdTexts } from '../held-texts';
import { languageToCode } from '../languages';
import { isRightToLeft } from '../right-to-left';
import { setCurrentLanguage, setETag, setLastModifiedSince } from './glimra-slice';

type Texts = Record<string, string>;

/** How long the rider waits for a chosen language before the app says that it can't be loaded. */
const LONGEST_WAIT_MS = 30_000;

let requestedLanguage = '';
let loadInFlight: { language: string; done: Promise<void> } | undefined;

const fileOf = (language: string) => `translations/${language}.json`;

/** The texts in an answer or a file; whatever else it holds is left out. */
function textsIn(data: unknown): Texts | undefined {
  if (!isObject(data)) return undefined;
  const texts = Object.entries(data).filter(
    (entry): entry is [string, string] => typeof entry[1] === 'string',
  );
  return texts.length > 0 ? Object.fromEntries(texts) : undefined;
}

async function readFile(language: string): Promise<Texts | undefined> {
  const text = await fileStore.read(fileOf(language)).catch(() => undefined);
  return textsIn(safeJsonParse<unknown>(text, undefined, 'translations'));
}

async function writeFile(language: string, texts: Texts): Promise<boolean> {
  try {
    await fileStore.write(fileOf(language), JSON.stringify(texts));
    return true;
  } catch (error) {
    logger.warn('[glimra]', '❌ Failed to write translation file', error);
    return false;
  }
}

function keepValidators(language: string, eTag: string, lastModified: string) {
  dispatch(setETag({ language, eTag }));
  dispatch(setLastModifiedSince({ language, lastModified }));
}

function takeIntoUse(language: string, texts: Texts) {
  holdTexts(language, texts);
  setPageLanguage(languageToCode(language), isRightToLeft(language));
  dispatch(setCurrentLanguage(language));
}

/**
 * Asks the content service for changes to a language's texts and takes them into use, unless another
 * language has been asked for since.
 */
async function refresh(language: string): Promise<void> {
  if (!buildSetting('GLIMRA_URL')) return;
  const { eTagByLanguage, lastModifiedByLanguage } = store.getState().glimra;
  try {
    const answer = await deadline(LONGEST_WAIT_MS, () =>
      getTranslations(language, eTagByLanguage[language], lastModifiedByLanguage[language]),
    );
    const news = textsIn(answer.data);
    if (!news || language !== requestedLanguage) return;
    // Changes to a language are laid over texts of that language only.
    const base = answer.syncMode === 'incremental' && getHeldLanguage() === language ? getHeldTexts() : {};
    const texts = { ...base, ...news };
    takeIntoUse(language, texts);
    void writeFile(language, texts).then(isWritten => {
      // With these, the next answer holds only what has changed since. So they are kept only if the file was
      // written.
      if (isWritten) keepValidators(language, answer.eTag, answer.lastModified);
    });
  } catch (error) {
    if (!(error instanceof GlimraNotModifiedError))
      logger.warn('[glimra]', '❌ getTranslations error:', error);
  }
}

async function load(language: string): Promise<void> {
  requestedLanguage = language;
  const cached = await readFile(language);
  if (language !== requestedLanguage) return;
  if (cached) {
    takeIntoUse(language, cached);
    void refresh(language);
    return;
  }
  // English is built in, so it can be chosen without a connection.
  if (language === 'ENGLISH') takeIntoUse(language, {});
  keepValidators(language, '', '');
  await refresh(language);
}

/** Switches the app's texts to a language. The language asked for last wins, whichever answer comes last. */
export function initTranslation(name: string): Promise<void> {
  const language = name.toUpperCase();
  if (language === getHeldLanguage() && language === requestedLanguage) return Promise.resolve();
  if (loadInFlight?.language === language && language === requestedLanguage) return loadInFlight.done;

  const done = load(language).finally(() => {
    if (loadInFlight?.done === done) loadInFlight = undefined;
  });
  loadInFlight = { language, done };
  return done;
}
