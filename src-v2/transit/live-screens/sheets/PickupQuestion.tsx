import { Button } from '@/design/button/Button';
import { formatDistance } from '@/i18n/formats/distance';
import { useTranslate } from '@/i18n/translate';
import type { FarPickup } from '../../live/engine/handlers/handler-context';
import { screenTexts as texts } from '../../live/screen-texts';
import { PopUpModalConfig } from './PopUpModalConfig';

/**
 * Asks where the driver is to come. The rider may be on their way to the pickup,
 * or have set out from elsewhere.
 */
export function PickupQuestion({ pickup, onClose }: { pickup: FarPickup; onClose(): void }) {
  const t = useTranslate();
  const andClose = (answer: () => unknown) => () => {
    onClose();
    void answer();
  };
  return (
    <PopUpModalConfig
      testID="pickup-question"
      title={t('ConfirmYourPickup')}
      message={t(texts.PickupIsFarAway, [pickup.name, formatDistance(pickup.metres)])}
      onClosePress={onClose}
    >
      <Button testID="pickup-here" textKey={texts.PickMeUpHere} onPress={andClose(pickup.onMove)} />
      <Button
        type="secondary"
        testID="pickup-as-planned"
        textKey={texts.KeepPlannedPickup}
        onPress={andClose(pickup.onKeep)}
      />
    </PopUpModalConfig>
  );
}
