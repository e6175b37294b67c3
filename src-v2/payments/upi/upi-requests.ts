/*
 * Talks to the payment SDK for UPI: it builds the JSON requests, makes sure an SDK instance exists
 * under one fixed key, and turns the loosely typed events into a UpiLink or an onboarding result.
 * Each request first sets up nextResult for its action and then sends the action through
 * processUpiAction. The status request turns failures into a FAILURE status, while onboarding lets
 * a failed hand-over reject, so that upi-link.ts can tell the rider.
 */
import { fieldsOf } from '@/api/codec/decoder';
import type { CreateCustomerResp } from '@/api/entities/rider/account';
import { appMonitor } from '@/app/log/app-monitor';
import { configManager } from '@/config/remote/config-manager';
import { addBackPressHandler } from '@/platform/back-button/back-button';
import { newId } from '@/platform/ids/new-id';
import { VantaFragmentView } from '@/platform/payment-sdk/payment-sdk';
import { createCustomerEnvelope } from '../sdk/customer';
import { nextResult, type VantaEventData } from '../sdk/sdk-event';
import { type UpiLink, type UpiLinkStatus, upiLinkStatuses } from './upi-link-slice';

const KEY = 'inapp';
/**
 * Bounds how long a registration can be held up by the status check that precedes it.
 */
const LINK_STATUS_WAIT_MS = 8000;
const NO_PERMISSION_CODE = 'TX_018';

type UpiAction = 'upiGetSessionToken' | 'onboarding';
export type UpiCustomerAuth = Required<CreateCustomerResp> & { customerNo?: string };

export function toUpiCustomerAuth(
  customer?: CreateCustomerResp,
  mobileNumber?: string | null,
): UpiCustomerAuth | null {
  const { clientAuthToken, clientAuthTokenExpiry, customerId } = customer ?? {};
  // Empty strings count as missing, so a customer with a blank token gives null and no request is
  // sent with it.
  if (!clientAuthToken || !clientAuthTokenExpiry || !customerId) return null;
  // The mobile number is optional: null and an empty string both become undefined.
  return { clientAuthToken, clientAuthTokenExpiry, customerId, customerNo: mobileNumber || undefined };
}

function buildVantaApiPayload(action: UpiAction | 'initiate', customer: UpiCustomerAuth, requestId: string) {
  const { service, issuingPsp } = configManager.getUpiTpapConfig();
  const members = {
    customerNo: customer.customerNo,
    environment: 'prod',
    issuingPsp,
    shouldCreateCustomer: false,
  };
  return JSON.stringify(createCustomerEnvelope({ requestId, service, action, customer, members }));
}

/**
 * Creates and initiates the instance just once while it lives; later actions go straight to
 * process. The order matters: the instance must exist under KEY before initiate and process
 * address it.
 */
async function ensureUpiInstanceInitialised(auth: UpiCustomerAuth, requestId: string) {
  if (await VantaFragmentView.isInitialised(KEY)) return;
  VantaFragmentView.createVantaServices(KEY);
  VantaFragmentView.initiate(buildVantaApiPayload('initiate', auth, requestId), KEY);
}

async function processUpiAction(action: UpiAction, auth: UpiCustomerAuth) {
  // One id serves both the initiation and the action that follows it.
  const requestId = newId();
  await ensureUpiInstanceInitialised(auth, requestId);
  VantaFragmentView.process(buildVantaApiPayload(action, auth, requestId), KEY);
}

function resolveUpiLinkStatus(status: unknown, errorCode?: string): UpiLinkStatus {
  // The code outranks the status: an answer of LINKED with this code is still NOPERMISSION.
  if (errorCode === NO_PERMISSION_CODE) return 'NOPERMISSION';
  // The SDK's value is untyped, so it is matched against the known list. "SUCCESS", for example,
  // is not in it and becomes FAILURE.
  return upiLinkStatuses.find(known => known === status) ?? 'FAILURE';
}

/**
 * Tolerates an absent event or payload: text fields default to an empty string, and accounts that
 * are not an array become an empty list.
 */
function sessionOf(data?: VantaEventData) {
  const { status = '', isDeviceBound = '', vpaAccounts } = fieldsOf(data?.payload?.sessionTokenResponse);
  return { status, isDeviceBound, vpaAccounts: Array.isArray(vpaAccounts) ? vpaAccounts : [] };
}

/** The line holds no token, no customer id and no UPI address. */
function logUpiVantaEvent(data: VantaEventData) {
  const { event = 'unknown', service = '', error, errorCode = '', errorMessage = '' } = data;
  const { action = 'unknown', status = '' } = fieldsOf(data.payload);
  const { status: sessionStatus, isDeviceBound, vpaAccounts } = sessionOf(data);
  // Just the number of accounts goes into the log, never the accounts themselves.
  const vpaCount = String(vpaAccounts.length);
  appMonitor.addLog(
    error === true || errorCode ? 'ERROR' : 'INFO',
    `[UpiVantaEvent] ${event}/${action}`,
    'upi_vanta_event',
    {
      event,
      action,
      service,
      status,
      sessionStatus,
      isDeviceBound,
      vpaCount,
      errorCode,
      errorMessage,
    },
  );
}

/** Asks whether the rider's UPI is linked. It never rejects: no answer in time is a "FAILURE". */
export async function requestUpiLinkStatusOnce(auth: UpiCustomerAuth): Promise<UpiLink> {
  const action = 'upiGetSessionToken';
  const { result, cancel } = nextResult({
    key: KEY,
    action,
    timeout: LINK_STATUS_WAIT_MS,
    context: 'upiLinkStatusOnce',
    onEvent: logUpiVantaEvent,
  });
  // Not awaited, because the result below is what ends the wait. A failed hand-over goes to
  // cancel, so it neither surfaces as an unhandled rejection nor reaches the caller.
  processUpiAction(action, auth).catch(cancel);
  const data = await result;
  return {
    status: resolveUpiLinkStatus(data?.payload?.status, data?.errorCode),
    vpaAccounts: sessionOf(data).vpaAccounts,
  };
}

/**
 * Both conditions count: a SUCCESS status on an event marked as an error is no success, and
 * neither is an absent event.
 */
export const isOnboardingSuccess = (data?: VantaEventData) =>
  data?.error !== true && data?.payload?.status === 'SUCCESS';

/**
 * Gives false without calling the SDK when no instance exists; otherwise the SDK's own answer
 * decides.
 */
const handleOnboardingBackPress = () =>
  !VantaFragmentView.isNull(KEY) && VantaFragmentView.onBackPressed(KEY);
const terminateUpiInstance = () => VantaFragmentView.terminate(KEY);

/**
 * Runs the SDK's registration screens and gives their result. Rejects when the request can't be handed over.
 */
export async function requestUpiOnboarding(auth: UpiCustomerAuth): Promise<VantaEventData | undefined> {
  const stopForwardingBack = addBackPressHandler(handleOnboardingBackPress);
  // No timeout is passed, unlike in the status request, since the rider may take any length of
  // time on the registration screens.
  const { result, cancel } = nextResult({ key: KEY, action: 'onboarding', context: 'upiOnboarding' });
  try {
    // Awaited here, so that a failed hand-over rejects at once instead of leaving the code waiting
    // for a result.
    await processUpiAction('onboarding', auth);
    const data = await result;
    terminateUpiInstance();
    return data;
  } finally {
    // Runs after success and failure alike, so neither the wait nor the back-button handler
    // outlives the registration.
    cancel();
    stopForwardingBack();
  }
}
