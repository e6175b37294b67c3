import { useIsInFront } from '../routes/use-is-in-front';
import { useAppSelector } from '../store/hooks';
import { selectIsInUse } from './session-selectors';

/** Whether the rider can see the screen: it is in front, and so is the app. */
export function useIsVisible() {
  const isInFront = useIsInFront();
  const isInUse = useAppSelector(selectIsInUse);
  return isInFront && isInUse;
}
