import { riderPoint } from '@/app/session/session-selectors';
import { store } from '@/app/store/store';
import { Button } from '@/design/button/Button';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { Text } from '@/design/text/Text';
import { useTranslate } from '@/i18n/translate';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import { footerTexts as texts } from './footer-texts';

const FAR_METRES = 1000;

/** False while the position of the stop or of the rider is unknown. */
export function isRiderFarFrom({ lat, lon }: { lat?: number; lon?: number } = {}) {
  const rider = riderPoint(store.getState());
  return !!(lat && lon && rider) && distanceMetres({ lat, lon }, rider) > FAR_METRES;
}

/** Asks before a bus ticket is bought that may run out before the rider gets to the stop. */
export function FarAwayModal({
  amount,
  onContinue,
  onCancel,
}: {
  amount?: string;
  onContinue(): void;
  onCancel(): void;
}) {
  const t = useTranslate();
  return (
    <ShownSheet onClose={onCancel}>
      <SheetFrame titleKey={texts.YouAreFarAwayFromStop} testID="far-away-modal">
        <Text textKey={texts.ConfirmBookingFarAway} type="body-2" tone="muted" />
        <Button
          text={amount ? t(texts.BookBusAtFare, [t(texts.BookBus), amount]) : t(texts.BookBus)}
          testID="far-away-modal-continue"
          onPress={onContinue}
        />
      </SheetFrame>
    </ShownSheet>
  );
}
