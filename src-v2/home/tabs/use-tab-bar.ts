/*
 * Looks up the current bottom sheet stage in the stage table and sets the navigator's tab bar
 * style to match.
 */
import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect } from 'react';
import { selectBottomSheetStage } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { stageTable } from '../stage-table';

/** Hides the tab bar while a ride is being put together. */
export function useTabBar() {
  const navigation = useNavigation();
  // A stage whose entry doesn't mention the tab bar goes without one.
  const hasTabBar = useAppSelector(state => stageTable[selectBottomSheetStage(state)].hasTabBar ?? false);
  useLayoutEffect(() => {
    navigation.setOptions({ tabBarStyle: { display: hasTabBar ? 'flex' : 'none' } });
  }, [navigation, hasTabBar]);
}
