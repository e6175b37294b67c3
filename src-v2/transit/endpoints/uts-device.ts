import { quietly } from '@/app/async/quietly';
import { getStringItem, setStringItem } from '@/app/storage/storage';
import { getDeviceId } from '@/platform/device/device-id';
import type { UTSResponse } from '@/platform/railway/uts-service';
import { utsError, utsFields } from './uts-log';

export interface UTSDeviceData {
  deviceID: string;
  mobileNumber: string;
  /** An error, when one of the two is missing. */
  utsResponse?: UTSResponse;
}

const isKnown = (id: string) => id !== '' && id !== 'NO_DEVICE_ID';

/** How the railway knows this phone; empty when it has no id. */
export async function getUTSDeviceId() {
  const id =
    getStringItem('UTS_DEVICE_ID') ||
    (await quietly('The device gave no id:', async () => getDeviceId())) ||
    '';
  if (!isKnown(id)) return '';
  setStringItem('UTS_DEVICE_ID', id);
  return id;
}

/** The phone and the number that the railway binds to each other. */
export async function getUTSData(): Promise<UTSDeviceData> {
  const data = { deviceID: await getUTSDeviceId(), mobileNumber: getStringItem('MOBILE_NUMBER') ?? '' };
  if (!data.deviceID) return { ...data, utsResponse: utsError('Device ID not found', 'getUTSData') };
  return data.mobileNumber
    ? data
    : { ...data, utsResponse: utsError('Mobile number not found', 'getUTSData') };
}

const TOKEN_MISSING = 7;

/** Whether the SDK has lost its token, and needs new data from the backend before it shows a ticket. */
export function isReinitializationRequired({ status, data }: UTSResponse) {
  if (status !== 'error') return false;
  const { respCode, respMessage } = utsFields(data) ?? {};
  return (
    /SDK_TOKEN_REQUIRED|initialization required/.test(data) ||
    respCode === TOKEN_MISSING ||
    String(respMessage).includes('Token Missing')
  );
}
