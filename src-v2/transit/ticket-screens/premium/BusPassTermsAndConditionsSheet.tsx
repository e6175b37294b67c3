/*
 * Shows three rules in a sheet: two that depend on the kind of ticket, then the one on showing it
 * in the app, which both kinds share.
 */
import { Button } from '@/design/button/Button';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { Bullets } from '../../booking/footer/TicketNotes';
import { premiumTexts as texts } from '../../buses/premium/premium-texts';

type BusTermsAndConditionsSheetContentType = 'BUS_PASS' | 'PREMIUM_TICKET';

interface TermsProps {
  visible: boolean;
  setVisible(visible: boolean): void;
  /**
   * Read for a bus pass alone. When it is left out, the pass gets the rule for all buses.
   */
  isGoldPass?: boolean;
  contentType?: BusTermsAndConditionsSheetContentType;
}

/** The rules of a bus pass, or of a premium bus ticket. */
export function BusPassTermsAndConditionsSheet({
  visible,
  setVisible,
  isGoldPass,
  contentType = 'BUS_PASS',
}: TermsProps) {
  // Nothing stays mounted while hidden, so each opening starts with a new sheet.
  if (!visible) return null;
  const close = () => setVisible(false);
  const terms =
    contentType === 'PREMIUM_TICKET'
      ? [texts.BusTermsOneTrip, texts.BusTermsBeOnTime]
      : [texts.BusTermsPersonal, isGoldPass ? texts.BusTermsNonAcBuses : texts.BusTermsAllBuses];
  return (
    <ShownSheet onClose={close}>
      <SheetFrame titleKey={texts.BusTermsTitle} testID="bus-terms">
        <Bullets keys={[...terms, texts.BusTermsShowInApp]} />
        <Button textKey="GotIt" testID="bus-terms-close" onPress={close} />
      </SheetFrame>
    </ShownSheet>
  );
}
