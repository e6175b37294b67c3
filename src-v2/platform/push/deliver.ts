import { AppState, DeviceEventEmitter } from 'react-native';
import type { Notice, PushData, PushFacility } from './push-facility';

/** What a message wants shown: `notification_json` holds its title and body. */
function noticeOf(data: PushData): Notice | undefined {
  if (data.show_notification === 'false') return undefined;
  try {
    const { title, body } = JSON.parse(data.notification_json ?? '');
    return typeof title === 'string'
      ? { title, body: typeof body === 'string' ? body : '', data }
      : undefined;
  } catch {
    return undefined;
  }
}

export const emitMessage = (data: PushData) => DeviceEventEmitter.emit('onFCMReceived', data);

/** Hands a message to the app, and shows it as a notification when the rider is elsewhere. */
export async function deliver(data: PushData, show: PushFacility['show']) {
  emitMessage(data);
  const notice = noticeOf({ ...data, received_at: String(Date.now()) });
  if (notice && AppState.currentState !== 'active') await show(notice);
}
