/** Asking for the rider's position, above all to share it while the app is closed. */
export const locationTexts = {
  OK: 'OK',
  Error: 'Error',
  OpenSettings: 'Open Settings',
  NotNow: 'Not Now',
  AskMeLater: 'Ask Me Later',
  TurnOnGps: 'Turn On GPS',
  LocationPermission: 'Location Permission',
  LocationPermissionDescription:
    '{0} needs access to your location to show nearby rides and share with emergency contacts.',
  LocationPermissionRequired: 'Location Permission Required',
  LocationPermissionRequiredDescription: 'Please allow location access to enable live location sharing.',
  BackgroundLocationRequired: 'Background Location Required',
  BackgroundLocationRequiredDescription:
    'To share your live location with emergency contacts, please enable "Allow all the time" in location permissions.',
  LocationPermissionFailed: 'Failed to request location permission. Please try again.',
  BackgroundLocationAccess: 'Background Location Access',
  BackgroundLocationAccessDescription:
    'To share your live location with emergency contacts for your safety, {0} needs permission to access your location even when the app is in the background.\n\nYour location will only be shared when you explicitly enable it.',
  BackgroundLocationAccessInSettings:
    'To share your live location with emergency contacts for your safety, {0} needs permission to access your location even when the app is in the background.\n\nTo enable:\n Settings > Location > Allow all the time',
  GpsRequired: 'GPS Required for Location Sharing',
  GpsRequiredDescription:
    'Location services are turned off. Please enable GPS to continue sharing your location with selected trusted contacts.',
} as const;
