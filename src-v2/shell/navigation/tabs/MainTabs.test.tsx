/*
 * Renders the tabs once and then switches the edition through the store, to show that a tab can
 * lose its button and still be reached by its route.
 */
import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { act, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { MainTabs } from './MainTabs';

// Whatever name is read from it, the proxy answers with a component that draws nothing.
jest.mock('./tab-screens', () => ({
  tabScreens: new Proxy({}, { get: () => () => null }),
}));

it('a ride can be followed in an edition that has no button for it', () => {
  const navigation = createNavigationContainerRef<{ LiveTab: undefined }>();
  render(
    <Provider store={store}>
      <NavigationContainer ref={navigation}>
        <MainTabs />
      </NavigationContainer>
    </Provider>,
  );
  expect(screen.getByTestId('tab-LiveTab')).toBeOnTheScreen();
  act(() => void dispatch(sessionActions.setAppName('ulvo')));
  expect(screen.queryByTestId('tab-LiveTab')).toBeNull();
  // Goes through the container's ref, as there is no button left to press.
  act(() => navigation.navigate('LiveTab'));
  expect(navigation.getCurrentRoute()?.name).toBe('LiveTab');
});
