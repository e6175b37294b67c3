/*
 * Renders one line with the rider's contribution, rounded for its currency and followed by a
 * translated note, or nothing when there is no contribution.
 */
import { LineIcon } from '@/design/icons/LineIcon';
import { useTheme } from '@/design/theme/theme';
import { formatCurrencyWithSymbol } from '@/i18n/formats/money';
import { useGlimraTranslation } from '@/i18n/translate';
import { roundedPart } from '../../fares/bill/compute-fare-breakdown';
import { FareLine } from './FareLine';

interface ContributionBreakupViewProps {
  contributionAmount?: number;
  currency?: string;
}

/** What the rider gives to health care on top of the fare. */
export function ContributionBreakupView({ contributionAmount = 0, currency }: ContributionBreakupViewProps) {
  const theme = useTheme();
  const note = useGlimraTranslation('addedforhealthcarecontribution');
  // Stays below the hooks, which React needs in the same order on each render. A missing amount
  // has become 0 by now and ends here too.
  if (contributionAmount <= 0) return null;
  const amount = formatCurrencyWithSymbol(roundedPart(contributionAmount, currency), currency);
  return (
    <FareLine icon={<LineIcon name="gift" size={22} color={theme.muted} />} text={`${amount} ${note}`} />
  );
}
