import { useEffect, useRef, useState } from 'react';
import { selectEmergencyContacts } from '@/app/rider/user-selectors';
import { useIsInFront } from '@/app/routes/use-is-in-front';
import { useAppSelector } from '@/app/store/hooks';
import { showToast } from '@/design/toast/show-toast';
import { sharingTexts } from '../sharing/views/sharing-texts';

/**
 * For what sends the rider off to add emergency contacts: once armed, it confirms the new ones on return. A sheet
 * hides while they are away, and so comes back with them. It wants that news at the `top`, off its buttons.
 */
export function useSafetyStageReturn(newsAt: 'top' | 'bottom' = 'bottom') {
  const contactCount = useAppSelector(state => selectEmergencyContacts(state).length);
  const isFocused = useIsInFront();
  const countBefore = useRef<number>(undefined);
  const [isAway, setIsAway] = useState(false);
  useEffect(() => {
    if (isFocused) setIsAway(false);
  }, [isFocused]);
  useEffect(() => {
    if (!isFocused || countBefore.current === undefined || contactCount <= countBefore.current) return;
    countBefore.current = undefined;
    showToast(sharingTexts.EmergencyContactsAdded, { spannerType: newsAt });
  }, [isFocused, contactCount, newsAt]);

  const armContactsAdded = () => {
    countBefore.current = contactCount;
    setIsAway(true);
  };
  return { armContactsAdded, isAway };
}
