import { whenState } from '../store/when-state';
import { selectIsInUse } from './session-selectors';

/**
 * Goes on once the rider has the app in front: at once, or when they are back from another one.
 * It may have been ended by then.
 */
export const whenInUse = () => whenState(selectIsInUse);
