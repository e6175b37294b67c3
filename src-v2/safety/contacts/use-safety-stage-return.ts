import { useEffect, useRef } from 'react';
import { selectEmergencyContacts } from '@/app/rider/user-selectors';
import { useIsInFront } from '@/app/routes/use-is-in-front';
import { useAppSelector } from '@/app/store/hooks';
import { showToast } from '@/design/toast/show-toast';
import { sharingTexts } from '../sharing/views/sharing-texts';

/**
 * For a screen that sends the rider off to add emergency contacts: once armed, it
 * confirms the new ones on return.
 */
export function useSafetyStageReturn() {
  const contactCount = useAppSelector(state => selectEmergencyContacts(state).length);
  const isFocused = useIsInFront();
  const countBefore = useRef<number>(undefined);
  useEffect(() => {
    if (!isFocused || countBefore.current === undefined || contactCount <= countBefore.current) return;
    countBefore.current = undefined;
    showToast(sharingTexts.EmergencyContactsAdded);
  }, [isFocused, contactCount]);

  const armContactsAdded = () => {
    countBefore.current = contactCount;
  };
  return { armContactsAdded };
}
