/*
 * Reads the details of device and app once, at load, with an empty string, 0 or a default where
 * the platform tells nothing, so readers need no null checks.
 */
import * as Application from 'expo-application';
import * as Device from 'expo-device';

export const deviceInfo = {
  brand: Device.brand ?? '',
  model: Device.modelName ?? '',
  systemName: Device.osName ?? '',
  systemVersion: Device.osVersion ?? '',
  deviceId: Device.modelId ?? Device.productName ?? '',
  deviceType: Device.deviceType === Device.DeviceType.TABLET ? 'Tablet' : 'Handset',
  appVersion: Application.nativeApplicationVersion ?? '1.0.0',
  bundleId: Application.applicationId ?? '',
  manufacturer: Device.manufacturer ?? '',
  totalMemoryBytes: Device.totalMemory ?? 0,
  apiLevel: Device.platformApiLevel ?? 0,
};
