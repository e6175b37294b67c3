/** What the app says for itself: about the connection, updates and the end of a session. */
export const shellTexts = {
  NoInternetConnection: 'You’re offline',
  HavingTroubleConnecting: 'Having trouble connecting, Retrying...',
  ConnectionEstablished: 'Connection Established',
  BackOnline: 'You’re back online',
  Refresh: 'Try again',
  refreshing: 'Looking for a connection…',

  ANewVersionIsReady: 'A new version is ready',
  UpdateJustDownloaded: 'An update has just been downloaded.',
  Restart: 'Restart',
  SessionEndedSignInAgain: 'Your session has ended. Please sign in again.',
} as const;
