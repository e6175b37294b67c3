import { useEffect, useRef } from 'react';
import { selectEmergencyContacts } from '@/app/rider/user-selectors';
import { useIsInFront } from '@/app/routes/use-is-in-front';
import { useAppSelector } from '@/app/store/hooks';
import { showToast } from '@/design/toast/show-toast';
import { openTrustedContacts } from '../open-safety-setup';
import { sharingTexts } from '../sharing/views/sharing-texts';

/** Sends the rider off to their emergency contacts, and confirms the new ones when they are back. */
export function useSafetyStageReturn() {
  const contactCount = useAppSelector(state => selectEmergencyContacts(state).length);
  const isFocused = useIsInFront();
  const countBefore = useRef<number>(undefined);
  useEffect(() => {
    if (!isFocused || countBefore.current === undefined || contactCount <= countBefore.current) return;
    countBefore.current = undefined;
    showToast(sharingTexts.EmergencyContactsAdded);
  }, [isFocused, contactCount]);

  return () => {
    countBefore.current = contactCount;
    openTrustedContacts();
  };
}
