import { DeviceEventEmitter } from 'react-native';
import { quietly } from '@/app/async/quietly';
import { deliver } from '@/platform/push/deliver';
import { push } from '@/platform/push/push';
import type { PushData } from '@/platform/push/push-facility';

export interface MockPush {
  type: string;
  /** Without it, no notification shows. */
  title?: string;
  body?: string;
  entityIds?: string | null;
  entity?: object;
}

export const pushDataOf = ({ type, title, body, entityIds, entity = {} }: MockPush): PushData => ({
  notification_type: type,
  entity_ids: entityIds ?? '',
  entity_data: JSON.stringify(entity),
  notification_json: JSON.stringify({ title, body }),
  show_notification: String(!!title),
});

/** Sends the app a push message. While the app is hidden, it shows as a real notification. */
export const sendPush = (message: MockPush) =>
  void quietly('The mock push was not shown:', () => deliver(pushDataOf(message), push.show));

/** Plays a tap on the message's notification. */
export const tapPush = (message: MockPush) =>
  DeviceEventEmitter.emit('onFCMTapped', JSON.stringify(pushDataOf(message)));
