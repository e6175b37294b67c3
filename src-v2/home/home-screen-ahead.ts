/** Importing this file loads the home screen's code early. The code only runs when `homeScreen` is called. */
export const homeScreen = (): typeof import('./HomeScreen').ProfiledHomeScreen =>
  require('./HomeScreen').ProfiledHomeScreen;
