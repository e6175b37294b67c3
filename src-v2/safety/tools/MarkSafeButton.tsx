/*
 * Lets a rider whose SOS is active say that they are safe, in two steps. A press on the button
 * only opens a sheet with a question; the SOS is marked safe once the rider says yes there, and
 * no, or closing the sheet, leaves it as it is. Whether the question is open is local state, while
 * the loading look follows the SOS slice.
 */
import { useState } from 'react';
import { useAppSelector } from '@/app/store/hooks';
import { Button } from '@/design/button/Button';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { useTheme } from '@/design/theme/theme';
import { safetyTexts as texts } from '../safety-texts';
import { markSosSafe } from '../sos/mark-safe';
import { hideSirenHint } from '../sos/siren';
import { selectSos } from '../sos/sos-slice';

const MarkSafeConfirmationModal = ({
  onClose,
  onConfirmSafe,
}: {
  onClose(): void;
  onConfirmSafe(): void;
}) => (
  <ShownSheet onClose={onClose}>
    <SheetFrame testID="mark-safe-sheet" titleKey={texts.AreYouSureYouAreSafe}>
      <Button
        testID="safety-confirm-yes-btn"
        textKey={texts.YesIAmSafe}
        onPress={() => {
          // The sheet closes first, so the wait shows on the button underneath, which reads
          // isMarkingSafe.
          onClose();
          onConfirmSafe();
        }}
      />
      <Button testID="safety-confirm-no-btn" type="secondary" textKey={texts.No} onPress={onClose} />
    </SheetFrame>
  </ShownSheet>
);

export function MarkSafeButton() {
  const theme = useTheme();
  const [isAsking, setIsAsking] = useState(false);
  const isMarkingSafe = useAppSelector(state => selectSos(state).isMarkingSafe);
  return (
    <>
      <Button
        testID="safety_mark_safe"
        textKey={texts.MarkMeSafe}
        bgColor={theme.success}
        textColor={theme.onInverse}
        isLoading={isMarkingSafe}
        onPress={() => {
          hideSirenHint();
          setIsAsking(true);
        }}
      />
      {isAsking && (
        <MarkSafeConfirmationModal onClose={() => setIsAsking(false)} onConfirmSafe={markSosSafe} />
      )}
    </>
  );
}
