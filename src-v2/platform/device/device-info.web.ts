const SYSTEM = /(Windows NT|Android|Mac OS X|iPhone OS) ([\d._]+)/;

const { userAgent, deviceMemory = 0 } = navigator as Navigator & { deviceMemory?: number };
const [, systemName = '', systemVersion = ''] = SYSTEM.exec(userAgent) ?? [];

/** What a browser tells of the device: hardly more than its system. */
export const deviceInfo = {
  brand: '',
  model: '',
  systemName,
  systemVersion,
  deviceId: '',
  deviceType: /iPad|Tablet/.test(userAgent) ? 'Tablet' : 'Handset',
  appVersion: '1.0.0',
  /** A page is no package. */
  bundleId: '',
  manufacturer: '',
  totalMemoryBytes: deviceMemory * 1024 ** 3,
  apiLevel: 0,
};
