import { skipToken } from '@reduxjs/toolkit/query';
import { useState } from 'react';
import type { LatLong, LocationObject } from '@/app/session/places';
import { useAppSelector } from '@/app/store/hooks';
import { selectNewFeatureFlags } from '@/config/selectors';
import { usePickupInstructionsClosestGetQuery } from './note-endpoints';
import { getLocationInstructionText } from './note-texts';

/**
 * The note at a pickup, and what an editor needs for it. Nothing where notes are
 * off or the place has no position.
 */
export function usePickupNote(place?: LocationObject | null) {
  const { enablePickupInstructions } = useAppSelector(selectNewFeatureFlags);
  const point =
    enablePickupInstructions && place?.lat && place.lng ? { lat: place.lat, lon: place.lng } : undefined;
  // Until this point's note has come, `currentData` is empty. `data` would still hold the last point's note.
  const { currentData: saved } = usePickupInstructionsClosestGetQuery(point ?? skipToken);
  // Stays while the editor is closed: a press beside its sheet or Back must not lose what was typed.
  const [typed, setTyped] = useState<LatLong & { text?: string }>();
  const isTypedHere = typed?.lat === point?.lat && typed?.lon === point?.lon;
  return (
    point && {
      point,
      saved,
      locationText: getLocationInstructionText(place),
      typed: isTypedHere ? typed?.text : undefined,
      onType: (text: string | undefined) => setTyped({ ...point, text }),
    }
  );
}
