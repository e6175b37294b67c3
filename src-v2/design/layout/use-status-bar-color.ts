import { NavigationContext } from '@react-navigation/native';
import { use, useEffect } from 'react';
import { StatusBar } from 'react-native';

/**
 * Sets the status bar's content for a dark screen (light) or a light one, again
 * each time the screen comes up.
 */
export function useStatusBarColor(isLight: boolean) {
  const navigation = use(NavigationContext);
  useEffect(() => {
    if (!navigation) {
      StatusBar.setBarStyle(isLight ? 'light-content' : 'dark-content', true);
      return;
    }
    const apply = () =>
      navigation.setOptions({ statusBarStyle: isLight ? 'light' : 'dark', statusBarAnimation: 'fade' });
    if (navigation.isFocused()) apply();
    return navigation.addListener('focus', apply);
  }, [navigation, isLight]);
}
