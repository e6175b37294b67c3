/*
 * Shows one muted line that names a stored pass and the kind of bus it isn't good for, or nothing
 * when there is no such pass. The feature flag for passes can hide it altogether.
 */
import type { LegServiceTier } from '@/api/entities/transit/transit-bookings';
import { useAppSelector } from '@/app/store/hooks';
import { trustedNow } from '@/app/time/trusted-time';
import { selectNewFeatureFlags } from '@/config/selectors';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { removeWordBuses } from '../../modes/tier-names';
import { useStoredPasses } from '../../passes/pass-cache';
import { passNotFor } from '../../passes/pass-rules';
import { getTransitMetaInfoLabel } from '../../tickets/data/tier-labels';
import { footerTexts as texts } from './footer-texts';

type Tier = Pick<LegServiceTier, 'serviceTierType'> & { serviceTierName?: string };

/** Tells riders that their pass isn't good on this kind of bus, before a controller does. */
export function PassNotValid({ tier: { serviceTierType, serviceTierName } }: { tier: Tier }) {
  const theme = useTheme();
  const { passEnabled } = useAppSelector(selectNewFeatureFlags);
  // The passes are read before the early return, because hooks have to run in the same order on
  // every render.
  const pass = passNotFor(useStoredPasses()?.data, serviceTierType, trustedNow());
  if (!passEnabled || !pass) return null;
  // A pass without a name goes by its code. The bus goes by its tier name without the word for
  // buses, or by the tier's label if nothing is left.
  const { name, code } = pass.passEntity.passDetails;
  return (
    <Text
      testID="pass-not-valid"
      textKey={texts.PassNotValidOnBuses}
      args={[name ?? code, removeWordBuses(serviceTierName) || getTransitMetaInfoLabel(serviceTierType)]}
      type="body-4"
      tone="muted"
      style={theme.style('mb-2 text-center')}
    />
  );
}
