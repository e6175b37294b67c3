/*
 * Passes the app's calls on to `GlimraModule` and shapes the module's answers for the app's
 * callbacks. On the way in it fills in defaults, serializes arguments and drops switches that
 * aren't booleans. On the way out it parses the JSON of opt-ins and audio messages, so that a
 * malformed answer ends in `onError` and not in an exception. It keeps no state itself.
 */
import { fieldsOf } from './module/answers';
import { GlimraModule } from './module/glimra-module';
import type { Popup, PopupMetadata } from './module/popup';
import type { GlimraHost } from './module/service';
import {
  completeFormatOptions,
  type GivenFormatOptions,
  type GlimraArg,
  serializeGlimraArg,
} from './module/typed-args';

export const GlimraChannels = ['sms', 'push', 'whatsapp', 'email'] as const;
export type GlimraChannel = (typeof GlimraChannels)[number];
/**
 * A channel that is absent is neither on nor off: nothing is known or said of it.
 */
export type ChannelOptIns = Partial<Record<GlimraChannel, boolean>>;

type OnError = (error: string) => void;

/**
 * Keeps the entries that are really `true` or `false`. With `{ sms: true, email: 'yes' }` only
 * `sms` is left, so a string is never taken for consent.
 */
const switchesOf = (given: unknown) =>
  Object.entries(fieldsOf(given)).filter(([, isOn]) => typeof isOn === 'boolean');

/**
 * Also drops names that aren't in `GlimraChannels`, so what the app receives fits its type
 * whatever the service sends.
 */
const knownOptIns = (given: unknown): ChannelOptIns =>
  Object.fromEntries(switchesOf(given).filter(([name]) => GlimraChannels.some(known => known === name)));

/**
 * Joins two optional callbacks into the single one that the module calls. A null or empty error
 * means success.
 */
const outcome = (onSuccess?: () => void, onError?: OnError) => (error: string | null) =>
  error ? onError?.(error) : onSuccess?.();

/** What the app asks of the content package. Operations without a result are fire-and-forget. */
export const GlimraAPI = {
  initializeGlimra: (url: string, apiKey: string, host: GlimraHost) =>
    GlimraModule.initializeGlimra(url, apiKey, host),
  glimraLogout: () => GlimraModule.glimraLogout(),
  setDeviceToken: (token: string) => GlimraModule.setDeviceToken(token),
  simulateOverlayPush: () => GlimraModule.simulateOverlayPush(),
  setPersonId: (personId: string) => GlimraModule.setPersonId(personId),
  setTags: (tags: Record<string, string>) => GlimraModule.setTags(tags),
  setLocation: (lat: number, lon: number, city?: string) => GlimraModule.setLocation(lat, lon, city ?? null),
  // The default covers a missing screen, and `||` an empty one.
  getBanners: (onSuccess: (banners: unknown[]) => void, onError: OnError, screen = 'Home') =>
    GlimraModule.getBanners(screen || 'Home', onSuccess, onError),
  logEvent: (category: string, name: string, properties: object = {}) =>
    GlimraModule.logEvent(category, name, properties),

  // Checks the values but not the names: a channel unknown to this list is still passed on,
  // whereas `fetchChannelOptIns` leaves it out.
  setChannelOptIns: (optIns: ChannelOptIns) =>
    GlimraModule.setChannelOptIns(Object.fromEntries(switchesOf(optIns))),
  // A missing text becomes an empty one, which `JSON.parse` refuses, so the caller hears of an
  // error and doesn't get an empty set of choices.
  fetchChannelOptIns: (onSuccess: (optIns: ChannelOptIns) => void, onError: OnError) =>
    GlimraModule.fetchChannelOptIns((error, text = '') => {
      if (error !== null) return onError(error);
      let parsed: unknown;
      try {
        parsed = JSON.parse(text);
      } catch (failure) {
        return onError(`invalid response: ${(failure as Error).message}`);
      }
      // Stands outside the `try`, so that an exception from the app's own callback isn't reported
      // as an invalid response.
      onSuccess(knownOptIns(parsed));
    }),

  mediaView: (mediaId: string) => GlimraModule.mediaView(mediaId),
  mediaLike: (mediaId: string) => GlimraModule.mediaLike(mediaId),
  getAudioMessages: (language: string, onSuccess: (messages: unknown) => void, onError: OnError) =>
    GlimraModule.getAudioMessages(language, (error, text) => {
      if (error) return onError(error);
      let messages: unknown;
      try {
        // Unlike the opt-ins, an empty answer is no error here: it gives an empty object.
        messages = text ? JSON.parse(text) : {};
      } catch {
        return onError('Invalid audio messages response');
      }
      onSuccess(messages);
    }),

  // The caller gets null when there is no pop-up, never undefined.
  getInAppPopup: (screen: string, onSuccess: (popup: Popup | null) => void, onError: OnError) =>
    GlimraModule.getInAppPopup(screen, (error, popup) => (error ? onError(error) : onSuccess(popup ?? null))),
  markInAppPopupViewed: (popupId: string, onSuccess?: () => void, onError?: OnError) =>
    GlimraModule.markInAppPopupViewed(popupId, outcome(onSuccess, onError)),
  showInAppPopup: (screen: string, metadata: PopupMetadata = {}, onShown?: () => void, onError?: OnError) =>
    GlimraModule.showInAppPopup(screen, metadata, outcome(onShown, onError)),
  hideInAppPopup: () => GlimraModule.hideInAppPopup(),

  /** A text of a language that `downloadTranslations` has fetched. */
  getTranslation: (
    language: string,
    key: string,
    args: GlimraArg[],
    fallback?: string,
    options?: GivenFormatOptions,
    fallbackLanguage?: string,
  ) =>
    GlimraModule.getTranslation(
      language,
      key,
      args.map(serializeGlimraArg),
      completeFormatOptions(options),
      fallback ?? null,
      fallbackLanguage ?? null,
    ),
  downloadTranslations: (language: string, onDone: (error: string | null) => void) =>
    GlimraModule.downloadTranslations(language, onDone),
};

/** @public For other apps that take the package. */
export const formatArg = (arg: GlimraArg, options?: GivenFormatOptions) =>
  GlimraModule.formatArg(serializeGlimraArg(arg), completeFormatOptions(options));
