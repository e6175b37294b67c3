import type { BottomTabBarProps } from '@react-navigation/bottom-tabs';
import { useWindowDimensions } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { store } from '@/app/store/store';
import { selectTabs } from '@/config/selectors';
import { openRide } from '@/ride/lifecycle/open-ride';
import { rideToMeet } from '@/ride/shown-trip';
import { isMainTab, mainTabs } from './main-tabs';

/** In a narrower window, as when a browser enlarges all to twice its size, only the icons fit. */
const LABELS_WIDTH = 270;

export const useHasTabLabels = () => useWindowDimensions().width >= LABELS_WIDTH;

/** The buttons of a tab bar: those of the operating city, in its order. */
export function useTabButtons({ state, navigation }: BottomTabBarProps) {
  return useAppSelector(selectTabs)
    .filter(isMainTab)
    .flatMap(tab => {
      const route = state.routes.find(({ name }) => name === mainTabs[tab].route);
      if (!route) return [];
      const isFocused = state.routes[state.index] === route;
      /** Opens the tab, unless a listener prevents that. */
      const open = () => {
        const event = navigation.emit({ type: 'tabPress', target: route.key, canPreventDefault: true });
        if (event.defaultPrevented) return;
        const toMeet = tab === 'LiveTab' && rideToMeet(store.getState(), route);
        if (toMeet) openRide(toMeet);
        else if (!isFocused) navigation.navigate(route.name, route.params);
      };
      return { tab, isFocused, open };
    });
}
