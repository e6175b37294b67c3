import type { GestureResponderEvent } from 'react-native';
import type { Payload } from '../log/app-monitor';
import { logEventUtilInternal } from './log-event';
import type { LogInterface } from './sinks';

/** Beginnings of event names that an action word completes. */
export type EventPrefix =
  | ClickPrefix
  | 'TRIP_TYPE_SELECTOR_MODAL_UPDATE_BUTTON'
  | 'VR_BOOST_SEARCH'
  | 'ZV_HOME'
  | 'VR_BUS_OTP_PASS'
  | 'VR_BUS_OTP_BOOK'
  | 'USER_CAPTURE_PHOTO'
  | 'USER_BP_CONFIRM_AND_PAY'
  | 'MULTIMODAL_PAYMENT_SUCCESSFUL'
  | 'PAYMENT_REFUND_PENDING'
  | 'PAYMENT_REFUNDED';
export type ClickPrefix = 'PRESSABLE_CLICK' | 'TOUCHABLE_OPACITY_CLICK' | 'TOUCHABLE_WITHOUT_FEEDBACK_CLICK';

export const logPrefixEvent = (
  prefix: EventPrefix,
  action: string,
  properties?: Payload,
  services?: readonly LogInterface[],
) => logEventUtilInternal(`${prefix}_${action}`, properties, services);

type Press = (event: GestureResponderEvent) => void;

/** The handler, with its press logged first. A control without a name is logged as "unnamed". */
export const withLogEvent =
  (onPress: Press, prefix: ClickPrefix, eventName = 'unnamed', eventProps?: Payload): Press =>
  event => {
    logPrefixEvent(prefix, eventName, eventProps);
    onPress(event);
  };
