import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { PaymentRow } from '@/ride/shared/PaymentRow';
import { LegChoice } from '../../journey/changes/LegChoice';
import type { ChooseRideProps } from '../../live/engine/rules/view-data';
import { liveTexts } from '../../live/live-texts';
import { screenTexts as texts } from '../../live/screen-texts';
import { useTaxiChoices } from '../../planning/sheets/TaxiChoice';

/** The vehicles for a taxi leg that is still to be booked. */
export function ChooseLegRide({
  searchId,
  selectedQuoteId,
  destination,
  isLoading,
  mayBeBooked,
  hadNoDriver,
  onBook,
  onPressWalk,
}: ChooseRideProps) {
  const theme = useTheme();
  const query = useTaxiChoices(searchId, selectedQuoteId, onBook);
  return (
    <View style={theme.style('-mx-4 -mt-6')}>
      {(mayBeBooked || hadNoDriver) && (
        <Text
          textKey={mayBeBooked ? liveTexts.StepMayBeBooked : liveTexts.StepNoDriver}
          type="body-1"
          tone={mayBeBooked ? 'warning' : 'danger'}
          style={theme.style('px-4 pt-6 -mb-4')}
        />
      )}
      <LegChoice
        titleKey={texts.ChooseYourRideTo}
        titleArgs={[destination]}
        query={query}
        currentId={selectedQuoteId}
        confirmKey={texts.BookRide}
        isConfirming={isLoading}
        onClose={() => selectedQuoteId && onBook(selectedQuoteId)}
      >
        <PaymentRow />
      </LegChoice>
      {query.rateCard}
      <Button
        type="link"
        size="md"
        testID="detail-walk-instead"
        textKey={texts.WalkInstead}
        disabled={isLoading}
        onPress={onPressWalk}
      />
    </View>
  );
}
