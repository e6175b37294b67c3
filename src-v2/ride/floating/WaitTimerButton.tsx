/*
 * Wraps the badge passed as children in a centred button that opens the 'waitTimer' sheet, with
 * the translated title of the explanation as the hint for screen readers.
 */
import type { ReactNode } from 'react';
import { Pressable } from '@/design/press/pressables';
import { useTranslate } from '@/i18n/translate';
import { detailsTexts } from '../shared/details/details-texts';
import { openRideSheet } from '../shared/open-sheet';

/** Makes a waiting badge open the explanation of the timer. */
export function WaitTimerButton({ children }: { children: ReactNode }) {
  const t = useTranslate();
  return (
    <Pressable
      testID="wait-timer-badge"
      eventName="wait-timer-badge"
      accessibilityRole="button"
      accessibilityHint={t(detailsTexts.waitTimerTitle)}
      onPress={() => openRideSheet('waitTimer')}
      style={{ alignSelf: 'center' }}
    >
      {children}
    </Pressable>
  );
}
