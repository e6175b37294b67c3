/*
 * Connects the disability picker to the profile and to the assistance for rides. Submitting runs
 * through `useOneAtATime`, whose running state marks the sheet as saving.
 */
import type { Disability } from '@/api/entities/rider/account';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { reportFailure } from '@/auth/save-failure';
import type { OpenSheet } from '@/design/sheet/QuestionSheet';
import { saveProfile } from '../save-profile';
import { DisabilityScreen } from './DisabilityScreen';
import { setSpecialAssistance } from './special-assistance-store';
import { useProfileDisability } from './use-profile-disability';

/**
 * Saves the disability that the rider picks in the profile, and makes it the assistance of the coming rides.
 */
export function ChangeDisability({ isOpen, onClose }: OpenSheet) {
  // Undefined until the disability list has a record for the profile's tag; nothing is preselected
  // then.
  const selected = useProfileDisability();
  const { isRunning, run } = useOneAtATime();

  async function onSubmitDisability(disability: Disability) {
    try {
      await saveProfile({ hasDisability: true, disability });
      // Reached only after the save succeeded, so a failed save leaves the assistance as it was
      // and the sheet open.
      setSpecialAssistance(disability);
      onClose();
    } catch (error) {
      reportFailure('Profile Update Error:', error);
    }
  }

  return (
    <DisabilityScreen
      isOpen={isOpen}
      onClose={onClose}
      selected={selected}
      isSaving={isRunning}
      onSubmit={disability => run(() => onSubmitDisability(disability))}
    />
  );
}
