import { View } from 'react-native';
import type { LegInfo } from '@/api/entities/transit/journeys';
import { useRetryUnanswered } from '@/app/http/connection/use-retry-unanswered';
import { Button } from '@/design/button/Button';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { planningTexts } from '../../journey/planning-texts';
import { busExtrasOf } from '../../legs/leg-extras';
import { modeTexts } from '../../modes/mode-texts';
import { modeOfTravel } from '../../modes/modes';

interface FaresMissingProps {
  /** The rides whose fare hasn't come. */
  legs: readonly LegInfo[];
  /** Why the last look for it failed. */
  error: unknown;
  /** The tickets for other rides are on sale below. */
  areOthersSold: boolean;
  onRetry(): void;
}

/** Stands where tickets are sold while one of them has no price. */
export function FaresMissing({ legs, error, areOthersSold, onRetry }: FaresMissingProps) {
  const theme = useTheme();
  const t = useTranslate();
  const names = legs.map(
    leg => busExtrasOf(leg)?.routeName ?? t(modeOfTravel(leg.travelMode)?.word ?? modeTexts.bus),
  );
  // Asking again holds up the other tickets, so that waits for a press.
  useRetryUnanswered(areOthersSold ? undefined : error, onRetry);
  return (
    <View testID="fares-missing" style={theme.style('mb-3 flex-row items-center gap-3')}>
      <Text
        textKey={areOthersSold ? planningTexts.TicketWithoutFare : 'FaresNotLoaded'}
        args={[[...new Set(names)].join(', ')]}
        type="body-4"
        tone="muted"
        style={theme.style('flex-1')}
      />
      <Button type="secondary" size="md" textKey="Retry" testID="fares-missing-retry" onPress={onRetry} />
    </View>
  );
}
