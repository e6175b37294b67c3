import { deviceInfo } from '@/platform/device/device-info';
import { selectToken } from '../rider/auth-slice';
import { sessionId } from '../session/session-id';
import type { AppState } from '../store/store';
import { getBaseUrl } from './base-url';
import { requestConfiguration } from './request-configuration';

/** The script bundle's version, set when it is built. */
export const VERSION = '0.0.0';
const isReleased = /^\d+\.\d+\.\d+$/.test(VERSION.trim());

const { brand, model, systemName, systemVersion, deviceId, deviceType, manufacturer } = deviceInfo;
const memoryGib = (deviceInfo.totalMemoryBytes / 1024 ** 3).toFixed(2);
const maker = manufacturer && `mf:${manufacturer}`;

const deviceDetails = [
  ...[brand, model, `${systemName} v${systemVersion}`, memoryGib, deviceId, deviceType],
  ...(maker ? [maker] : []),
  deviceInfo.apiLevel,
].join('/');

interface RequestContext {
  getState: () => unknown;
  arg: unknown;
}

const isUpload = (request: unknown) =>
  typeof request === 'object' && (request as { body?: unknown } | null)?.body instanceof FormData;

function goesToBackend(request: unknown): boolean {
  const address = typeof request === 'string' ? request : ((request as { url?: string } | null)?.url ?? '');
  // The base query takes every address with "//" at its start or after a colon as a whole one.
  if (!/(^|:)\/\//.test(address)) return true;
  const originOf = (url: string) => /^https?:\/\/[^/?#]+/i.exec(url)?.[0].toLowerCase();
  return originOf(address) !== undefined && originOf(address) === originOf(getBaseUrl());
}

/**
 * Sets the headers that every call to the backend carries. An endpoint's own headers stay, unless named here.
 */
export function prepareHeaders(headers: Headers, { getState, arg }: RequestContext): Headers {
  const state = getState() as AppState;
  const token = selectToken(state);

  // A call can bring a token of its own, to see whether it still holds.
  if (token && !headers.has('token') && goesToBackend(arg)) headers.set('token', token);
  headers.set('x-rn-version', '--');
  headers.set('x-config-version', requestConfiguration.version(state));
  headers.set('x-client-version', deviceInfo.appVersion);
  if (isReleased) headers.set('x-bundle-version', VERSION);
  headers.set('x-device', deviceDetails);
  headers.set('x-package', requestConfiguration.packageId(state));
  if (!isUpload(arg)) headers.set('Content-type', 'application/json');
  headers.set('session_id', sessionId);
  headers.set('Accept-Encoding', 'gzip, deflate,br');
  return headers;
}
