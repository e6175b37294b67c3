/*
 * Collects notification taps from the saved session, the push library and a native event, and
 * sends them all through one route function. That function drops repeats, opens a kept document
 * directly, and hands any other tap to the destinations once navigation is ready. Taps that
 * started the app are taken up first, then the listeners for later ones are added.
 */
import { fieldsOf } from '@/api/codec/decoder';
import { quietly } from '@/app/async/quietly';
import { appMonitor } from '@/app/log/app-monitor';
import { logger } from '@/app/log/logger';
import { safeJsonParse } from '@/app/log/safe-json-parse';
import { readPush } from '@/app/push/push-message';
import { navigationRef } from '@/app/routes/navigation-ref';
import { runWhenNavigationReady } from '@/app/routes/run-when-navigation-ready';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { hostEvents } from '@/platform/host/host-events';
import { push } from '@/platform/push/push';
import type { PushData } from '@/platform/push/push-facility';
import { handleNotificationTap, type TapSource } from './tap-destinations';

/** Two sources may report the same tap. Equal taps within this time count as one. */
const SAME_TAP_WITHIN_MS = 2000;

/**
 * Push data holds texts, so null becomes '' and an object such as { id: 1 } becomes '{"id":1}'.
 */
const asText = (value: unknown) =>
  typeof value === 'string' ? value : value == null ? '' : JSON.stringify(value);

const openSavedDocument = (name: string) =>
  quietly('A saved document was not opened:', async () => {
    const { openKeptDocument } = await import('@/app/documents/save-document');
    await openKeptDocument(name);
  });

/** Handles taps on notifications from all their sources, until the returned function is called. */
export function listenForTaps() {
  let isListening = true;
  let lastTap = { about: '', time: 0 };

  function route(data: PushData | null | undefined, source: TapSource) {
    if (!data) return;
    const about = [data.notification_type, data.entity_ids, data.entity_data, data.keptDocument].join('|');
    // An equal tap 1999 ms after the first is dropped, one after 2000 ms is handled. A dropped tap
    // doesn't extend the time.
    if (about === lastTap.about && Date.now() - lastTap.time < SAME_TAP_WITHIN_MS) return;
    lastTap = { about, time: Date.now() };
    if (data.keptDocument) return void openSavedDocument(data.keptDocument);
    appMonitor.logFcmTap(source, data);
    runWhenNavigationReady(navigationRef, () => void handleNotificationTap(readPush(data), source), {
      // A tap may still be waiting for navigation when listening stops; this lets the wait see
      // that.
      isMounted: () => isListening,
    });
  }

  function routeTappedPayload(json: string) {
    const parsed = safeJsonParse<unknown>(json, undefined, 'fcmTappedPayload');
    if (!parsed) return;
    const texts = Object.entries(fieldsOf(parsed)).map(([field, value]) => [field, asText(value)]);
    route(Object.fromEntries(texts), 'tap_background');
  }

  const { pendingTappedNotification } = store.getState().session;
  // Cleared in the store, so that listening anew doesn't handle the same tap again. The value read
  // above is still routed.
  if (pendingTappedNotification) dispatch(sessionActions.setPendingTappedNotification(null));
  route(pendingTappedNotification, 'tap_cold_start');
  push.takeLaunchingTap().then(
    data => route(data, 'tap_cold_start'),
    error => {
      logger.warn('getInitialNotification error:', error);
      appMonitor.logFcmError('initial_notification_error', error);
    },
  );
  const stops = [
    push.onTap(data => route(data, 'tap_background')),
    hostEvents.listen('onFCMTapped', routeTappedPayload),
  ];
  return () => {
    isListening = false;
    for (const stop of stops) stop();
  };
}
