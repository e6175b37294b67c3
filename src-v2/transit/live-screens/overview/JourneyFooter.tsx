/*
 * Renders the bottom of the overview's card: one main button and, under it, a pressable strip of
 * the journey's modes that opens the plan. `isOver` picks between completing the journey and the
 * action that `mainActionOf` derives from the tracking status and the first of the two transits.
 * Completion runs through `useAsyncAction`, whose loading flag drives the button.
 */
import { Fragment } from 'react';
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { Pressable } from '@/design/press/pressables';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { BuyTicketsButton } from '../../booking/journey/BuyTicketsButton';
import type { ItineraryCardProps } from '../../live/engine/rules/overview-rules';
import { screenTexts as texts } from '../../live/screen-texts';
import { getIcon } from '../pieces/status-look';
import { useAsyncAction } from '../sheets/MultimodalConfirmationModal';

/**
 * Modes without an entry, such as a bus, fall through to the label for viewing details.
 */
const BOOKINGS: Partial<Record<string, typeof texts.BookAuto>> = {
  AUTO: texts.BookAuto,
  TAXI: texts.BookCab,
  BIKE: texts.BookBike,
};

/**
 * The original `onCompleteJourney` is taken out before the looser one is added, since an
 * intersection would demand both signatures. The flow passes either the rule's action or one that
 * just opens a confirmation sheet.
 */
type JourneyFooterProps = Omit<ItineraryCardProps, 'onCompleteJourney'> & {
  onCompleteJourney(): unknown;
  onPressStatusBadge(): void;
  onViewJourneyPlan(): void;
};

function mainActionOf({
  currentStatus,
  twoTransits: [first],
  onPressDetails,
  onPressStatusBadge,
}: JourneyFooterProps) {
  // Any status but LIVE comes first, even before a pending booking: the button then does the same
  // as the status badge.
  if (currentStatus !== 'LIVE') return { textKey: texts.FixLocation, onPress: onPressStatusBadge };
  const isUnbooked = first?.state === 'VEHICLEBOOKINGPENDING' || first?.state === 'NODRIVERFOUND';
  // Only the label varies; the press leads to the details in both cases. A TAXI leg in
  // NODRIVERFOUND reads `BookCab`, but with `mayBeBooked` set it reads `ViewDetails`.
  return {
    textKey: (isUnbooked && !first.mayBeBooked && BOOKINGS[first.transitMode]) || texts.ViewDetails,
    onPress: onPressDetails,
  };
}

/** The card's main button, over the modes of the whole journey. */
export function JourneyFooter(card: JourneyFooterProps) {
  const theme = useTheme();
  const t = useTranslate();
  const completion = useAsyncAction(card.onCompleteJourney);
  return (
    <View>
      {!card.isOver && <BuyTicketsButton type="secondary" style={theme.style('mb-2')} />}
      {card.isOver ? (
        <Button
          testID="complete-journey"
          textKey={texts.CompleteJourney}
          isLoading={completion.isLoading}
          onPress={completion.execute}
        />
      ) : (
        <Button testID="view-details" isLoading={card.isLoading} {...mainActionOf(card)} />
      )}
      <Pressable
        testID="view-journey-plan"
        eventName="view-journey-plan"
        accessibilityRole="button"
        accessibilityLabel={t(texts.ViewJourneyPlan)}
        onPress={card.onViewJourneyPlan}
        style={theme.style('h-11 -mb-3 flex-row items-center justify-center gap-1')}
      >
        {[...card.entireJourney.entries()].map(([place, mode]) => (
          <Fragment key={place}>
            {place > 0 && getIcon('>', 12, theme.faint)}
            {getIcon(
              mode,
              place === card.currentLegIndex ? 20 : 16,
              place === card.currentLegIndex ? theme.text : theme.faint,
            )}
          </Fragment>
        ))}
      </Pressable>
    </View>
  );
}
