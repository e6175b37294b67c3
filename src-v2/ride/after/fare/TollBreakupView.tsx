/*
 * Shows the toll of a ride as one line. A toll found in the final breakup is called included;
 * failing that, the estimate's toll is shown as not included; with neither there is no line.
 */
import type { FareBreakupAPIEntity } from '@/api/entities/money/money';
import { LineIcon } from '@/design/icons/LineIcon';
import { useTheme } from '@/design/theme/theme';
import { formatCurrencyWithSymbol } from '@/i18n/formats/money';
import { useGlimraTranslation } from '@/i18n/translate';
import { roundedPart, tollOf } from '../../fares/bill/compute-fare-breakdown';
import { FareLine } from './FareLine';

interface TollBreakupViewProps {
  fareBreakup?: readonly FareBreakupAPIEntity[];
  estimateTollFare?: readonly FareBreakupAPIEntity[];
  /** For fares without a currency of their own. */
  priceSymbol?: string;
}

/** The toll, and whether the fare holds it or it is still to be paid. */
export function TollBreakupView({ fareBreakup, estimateTollFare, priceSymbol }: TollBreakupViewProps) {
  const theme = useTheme();
  const included = tollOf(fareBreakup);
  // Falls back only on undefined or null, so a toll of 0 in the final breakup would still win over
  // the estimate.
  const toll = included ?? tollOf(estimateTollFare);
  const note = useGlimraTranslation(included === undefined ? 'tollchargesexcluded' : 'tollchargesincluded');
  if (toll === undefined) return null;
  // Takes the first line of all, final ones before estimated ones, whatever it is for: just its
  // currency is wanted.
  const [first] = [...(fareBreakup ?? []), ...(estimateTollFare ?? [])];
  const currency = first?.amountWithCurrency.currency ?? priceSymbol;
  const amount = formatCurrencyWithSymbol(roundedPart(toll, currency), currency);
  return (
    <FareLine icon={<LineIcon name="ticket" size={20} color={theme.muted} />} text={`${amount} ${note}`} />
  );
}
