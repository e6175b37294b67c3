/** Importing this fetches the home screen's code; the call runs it. So it comes early and holds up nothing. */
export const homeScreen = (): typeof import('./HomeScreen').ProfiledHomeScreen =>
  require('./HomeScreen').ProfiledHomeScreen;
