import { useIsFocused } from '@react-navigation/native';
import { useAppSelector } from '../store/hooks';
import { selectAppState } from './session-selectors';

/** Whether the rider can see the screen. Polls and endless animations rest while they can't. */
export function useIsInFront() {
  const isFocused = useIsFocused();
  const isInUse = useAppSelector(state => selectAppState(state) !== 'background');
  return isFocused && isInUse;
}
