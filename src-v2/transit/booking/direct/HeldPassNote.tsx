/*
 * Shows a short note when a stored pass covers the kind of bus at hand and can be used now, and
 * nothing otherwise.
 */
import type { PurchasedPassAPIEntity } from '@/api/entities/transit/passes';
import type { FRFSQuoteAPIRes } from '@/api/entities/transit/ticket-quotes';
import { trustedNow } from '@/app/time/trusted-time';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { modeTexts } from '../../modes/mode-texts';
import { useStoredPasses } from '../../passes/data/pass-cache';
import { passAsOf } from '../../passes/data/pass-rules';
import { footerTexts } from '../footer/footer-texts';

/**
 * The pass is judged as of the trusted time, not as it was stored. Only a count of exactly 0 trips
 * rules it out, so a pass without a count still passes.
 */
function canBeUsed(pass: PurchasedPassAPIEntity) {
  const { status, deviceMismatch, tripsLeft } = passAsOf(pass, trustedNow());
  return status === 'Active' && !deviceMismatch && tripsLeft !== 0;
}

/** Tells a rider whose pass is valid on this bus. They may still want a ticket for somebody else. */
export function HeldPassNote({ serviceTierType }: Partial<FRFSQuoteAPIRes>) {
  const theme = useTheme();
  const t = useTranslate();
  const passes = useStoredPasses()?.data ?? [];
  // One and the same pass has to meet all the conditions. Without a service tier no pass matches,
  // and the note stays away.
  const isCovered = passes.some(
    pass =>
      !!serviceTierType &&
      pass.passEntity.passDetails.vehicleServiceTierType.includes(serviceTierType) &&
      canBeUsed(pass),
  );
  return isCovered ? (
    <Text
      testID="pass-covers-ride"
      textKey={footerTexts.PassCoversRide}
      args={[t(modeTexts.bus)]}
      type="body-4"
      tone="muted"
      style={theme.style('mb-2 text-center')}
    />
  ) : null;
}
