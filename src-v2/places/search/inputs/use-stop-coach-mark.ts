import { useEffect, useState } from 'react';
import { selectScreenReaderEnabled } from '@/app/session/session-selectors';
import { useIsVisible } from '@/app/session/use-is-visible';
import { getBoolItem, setBoolItem } from '@/app/storage/storage';
import { useAppSelector } from '@/app/store/hooks';
import { selectNewFeatureFlags } from '@/config/selectors';

/** By then the hint at maps links has gone, and who knows where to go has typed or chosen it. */
const HESITATION_MS = 8500;

/** Whether to point at the button that adds a stop: once per device, to a rider who hesitates. */
export function useStopCoachMark(isWaiting: boolean) {
  const { enableAddStop } = useAppSelector(selectNewFeatureFlags);
  // Screen readers name the button.
  const isScreenReaderOn = useAppSelector(selectScreenReaderEnabled);
  const isVisible = useIsVisible();
  const isDue = isWaiting && enableAddStop && !isScreenReaderOn && isVisible;
  const [isOpen, setIsOpen] = useState(false);

  useEffect(() => {
    if (!isDue || getBoolItem('STOP_COACH_MARK_SHOWN')) return undefined;
    const timer = setTimeout(() => {
      setBoolItem('STOP_COACH_MARK_SHOWN', true);
      setIsOpen(true);
    }, HESITATION_MS);
    return () => clearTimeout(timer);
  }, [isDue]);

  return { isOpen: isOpen && isDue, close: () => setIsOpen(false) };
}
