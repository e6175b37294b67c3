import { DeviceEventEmitter } from 'react-native';

/** "paymentPage" takes orders and payment management, "inapp" takes UPI. */
export type InstanceKey = 'paymentPage' | 'inapp';

/** The error code of an action that nobody serves. */
export const NOT_AVAILABLE = 'NOT_AVAILABLE';

/** How a request ended. Everything but the error code goes into the result's payload. */
export interface SdkOutcome {
  status: string;
  errorCode?: string;
  [field: string]: unknown;
}

export interface SdkRequest {
  payload: Record<string, unknown>;
  /** Closes the request's screen and sends its "process_result". Only the first call counts. */
  finish(outcome: SdkOutcome): void;
}

export interface SdkScreen {
  goBack(): void;
  close(): void;
}

/** Answers a request, with a screen where the action has one. */
export type ActionHandler = (request: SdkRequest) => SdkScreen | undefined;

interface Instance {
  isInitialised: boolean;
  /** Envelopes that came before the instance was ready. */
  held: string[];
  open: Map<SdkRequest, SdkScreen | undefined>;
}

const instances = new Map<InstanceKey, Instance>();
const handlers = new Map<string, ActionHandler>();

/** Says who answers an action. The app serves the payment page; the mock backend stands in for the others. */
export const serveSdkAction = (action: string, handler: ActionHandler) => void handlers.set(action, handler);

/** Whether anything in this build answers an action. */
export const isSdkActionServed = (action: string) => handlers.has(action);

/** An order's envelope may carry any action, or none: whatever isn't one of these opens the payment page. */
const CUSTOMER_ACTIONS: readonly unknown[] = ['upiGetSessionToken', 'onboarding', 'paymentManagement'];

const emit = (key: InstanceKey, data: object) =>
  DeviceEventEmitter.emit('VantaEvent', JSON.stringify({ key, data }));

function run(instance: Instance, key: InstanceKey, envelope: string) {
  const { service, payload = {} } = JSON.parse(envelope);
  const action: string = CUSTOMER_ACTIONS.includes(payload.action) ? payload.action : 'paymentPage';
  const request: SdkRequest = {
    payload,
    finish({ errorCode, ...fields }) {
      const screen = instance.open.get(request);
      if (!instance.open.delete(request)) return;
      screen?.close();
      const result = { event: 'process_result', orderId: payload.orderId, service };
      emit(key, { ...result, error: errorCode !== undefined, errorCode, payload: { action, ...fields } });
    },
  };
  instance.open.set(request, undefined);
  const handler = handlers.get(action);
  if (!handler) return request.finish({ status: 'FAILURE', errorCode: NOT_AVAILABLE });
  const screen = handler(request);
  if (instance.open.has(request)) instance.open.set(request, screen);
}

function instanceOf(key: InstanceKey): Instance {
  const instance = instances.get(key);
  if (!instance) throw new Error(`The payment SDK has no instance "${key}"`);
  return instance;
}

/** The payment SDK, the same on both hosts. Envelopes are JSON texts, and results come as "VantaEvent". */
export const VantaFragmentView = {
  isInitialised: async (key: InstanceKey) => instances.get(key)?.isInitialised ?? false,
  isNull: (key: InstanceKey) => !instances.has(key),

  createVantaServices(key: InstanceKey) {
    if (!instances.has(key)) instances.set(key, { isInitialised: false, held: [], open: new Map() });
  },

  initiate(envelope: string, key: InstanceKey) {
    const instance = instanceOf(key);
    instance.isInitialised = true;
    emit(key, { event: 'initiate_result', service: JSON.parse(envelope).service, error: false });
    for (const held of instance.held.splice(0)) run(instance, key, held);
  },

  process(envelope: string, key: InstanceKey) {
    const instance = instanceOf(key);
    if (instance.isInitialised) run(instance, key, envelope);
    else instance.held.push(envelope);
  },

  /** Open requests end with an error, so that nobody waits for them for ever. */
  terminate(key: InstanceKey) {
    const open = [...(instances.get(key)?.open.keys() ?? [])];
    instances.delete(key);
    for (const request of open) request.finish({ status: 'FAILURE', errorCode: 'TERMINATED' });
  },

  /** True when a screen of the instance has taken the press. */
  onBackPressed(key: InstanceKey): boolean {
    const screen = [...(instances.get(key)?.open.values() ?? [])].findLast(Boolean);
    screen?.goBack();
    return screen !== undefined;
  },
};
