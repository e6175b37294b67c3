/*
 * Lists the legs of a journey other than walks, one row for each, with its mode, its destination,
 * the amount paid and a note if it was skipped or cancelled. A row becomes pressable when its leg
 * is a taxi with a booking, and the press hands that booking's id to the parent. Rows are keyed by
 * the order of their leg, so that order must be unique within a journey.
 */
import { View } from 'react-native';
import type { LegInfo } from '@/api/entities/transit/journeys';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { amountText } from '@/i18n/formats/money';
import { paidForLeg } from '../../journey/journey-prices';
import { transitTypeOfLeg } from '../../journey/journey-summary';
import { getJourneyLegDestination } from '../../legs/leg-places';
import { isLegCancelled, isRideSkipped } from '../../legs/leg-status';
import { ModeTile } from '../../modes/ModeIcon';
import { MODES } from '../../modes/modes';
import { completionTexts as texts } from '../completion-texts';

interface TransitSplitProps {
  legs: readonly LegInfo[];
  autoClickAction(bookingId: string): void;
}

function LegRow({ leg, autoClickAction }: Pick<TransitSplitProps, 'autoClickAction'> & { leg: LegInfo }) {
  const theme = useTheme();
  const type = transitTypeOfLeg(leg);
  // The amount is drawn only above zero, so a leg with nothing paid shows no price instead of a
  // zero.
  const paid = paidForLeg(leg);
  // Checking the tag first is what allows the contents to be read as a taxi's. For any other mode
  // the id stays undefined.
  const bookingId = leg.legExtraInfo.tag === 'Taxi' ? leg.legExtraInfo.contents.bookingId : undefined;
  // Kept in a variable because it decides both whether a note appears and which one. A leg that is
  // both skipped and cancelled is called skipped.
  const isSkippedRide = isRideSkipped(leg);
  const row = theme.style('flex-row items-center gap-3 py-2.5 border-b border-fill');
  const content = (
    <>
      <ModeTile type={type} size={36} />
      <View style={theme.style('flex-1')}>
        <Text textKey={MODES[type].label} type="callout-2" />
        <Text
          textKey={texts.LegToPlace}
          args={[getJourneyLegDestination(leg)]}
          type="body-subtext"
          numberOfLines={1}
        />
      </View>
      {(isSkippedRide || isLegCancelled(leg)) && (
        <Text
          textKey={isSkippedRide ? texts.LegWasSkipped : texts.LegWasCancelled}
          type="body-5"
          tone="muted"
        />
      )}
      {paid > 0 && <Text textWithoutTranslation={amountText(paid)} type="callout-2" />}
    </>
  );
  // A taxi without a booking has no ride to open, so it gets the same content without the press or
  // the chevron. Past this line the id is known to be a string, as the press handler requires.
  if (!bookingId) return <View style={row}>{content}</View>;
  return (
    <Pressable
      testID="journey-auto-detail"
      eventName="journey-auto-detail"
      accessibilityRole="button"
      onPress={() => autoClickAction(bookingId)}
      style={row}
    >
      {content}
      <LineIcon name="chevron-right" size={18} color={theme.faint} />
    </Pressable>
  );
}

/** The rides of a journey with what stays paid for them. A taxi's row opens that ride. */
export const TransitSplitSection = ({ legs, autoClickAction }: TransitSplitProps) =>
  legs
    .filter(leg => leg.travelMode !== 'Walk')
    .map(leg => <LegRow key={leg.order} leg={leg} autoClickAction={autoClickAction} />);
