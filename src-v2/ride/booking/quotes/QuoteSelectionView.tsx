/*
 * Lays out the offers as a list between a heading and the button that cancels the search. On each
 * render it drops the offers that have ended, sorts the rest and derives the state of each card
 * from the one shared selection. With no offer left to show, it tells apart waiting, having
 * received none and not knowing. It holds no choice of its own: presses go to the callbacks in the
 * props.
 */
import { BottomSheetFlatList } from '@gorhom/bottom-sheet';
import { View } from 'react-native';
import type { QuoteAPIEntity } from '@/api/entities/rides/quotes';
import { OpeningText } from '@/design/accessibility/OpeningText';
import { AnswerButton } from '@/design/button/AnswerButton';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { endOfQuote, isValidQuote } from '../../lifecycle/driver-search/valid-quotes';
import { TimeAndDistanceMemo } from '../../shared/TimeAndDistanceMemo';
import { UnheardSearch } from '../looking/UnheardSearch';
import { QuoteCard } from './QuoteCard';
import type { QuoteSelection } from './use-quote-selection';

interface QuoteSelectionViewProps {
  quotes: readonly QuoteAPIEntity[];
  /**
   * Matters only while the list is empty and the answer is known: it adds the spinner and changes
   * the text.
   */
  isLoading: boolean;
  /** Whether it is known who has made an offer. */
  isHeard: boolean;
  /**
   * True while a booking is being made, even if the selection here is idle. It blocks cancelling
   * and the cards that aren't chosen.
   */
  isGlobalConfirming: boolean;
  /**
   * Names at most one offer, so no two cards can be taking themselves or confirmed together.
   */
  selection: QuoteSelection;
  autoConfirmSecondsLeft: number;
  onConfirm(quote: QuoteAPIEntity): void;
  onCancelAutoConfirm(): void;
  onCancelSearch(): void;
  isCancelling: boolean;
  /** Metres and seconds. */
  distance?: number;
  duration?: number;
}

/** The drivers' offers, those that end first on top. */
export function QuoteSelectionView(props: QuoteSelectionViewProps) {
  const theme = useTheme();
  const { quotes, isLoading, isHeard, isGlobalConfirming, selection, distance = 0, duration = 0 } = props;
  const { bottom } = useSafeAreaInsets();
  // IDLE is the one state without a quoteId. Undefined matches no offer, so then no card counts as
  // chosen.
  const chosenId = selection.type === 'IDLE' ? undefined : selection.quoteId;
  const isConfirmed = selection.type === 'CONFIRMED';
  // The confirmed offer stays listed after its time is up, or its card would vanish while the
  // rider waits for the booking. The filter also makes a new array, so sorting leaves the one in
  // the props untouched.
  const open = quotes
    .filter(quote => isValidQuote(quote) || (isConfirmed && quote.id === chosenId))
    .sort((a, b) => endOfQuote(a) - endOfQuote(b));
  return (
    <View style={theme.style('flex-1')}>
      <View style={theme.style('px-5 pb-3 gap-1 border-b-2 border-fill')}>
        <OpeningText
          textKey="IncomingDriverOffers"
          type="title-2"
          numberOfLines={2}
          accessibilityRole="header"
          level={1}
        />
        <TimeAndDistanceMemo distance={distance} duration={duration} />
      </View>
      {open.length === 0 ? (
        <View style={theme.style('flex-1 items-center justify-center gap-3')}>
          {isHeard ? (
            <>
              {isLoading && <ActivityIndicator size="large" color={theme.text} />}
              <Text
                textKey={isLoading ? 'WaitingForDriverQuotes' : 'NoQuotesReceivedYet'}
                type="body"
                tone="muted"
              />
            </>
          ) : (
            <UnheardSearch />
          )}
        </View>
      ) : (
        <BottomSheetFlatList
          data={open}
          keyExtractor={quote => quote.id}
          showsVerticalScrollIndicator={false}
          contentContainerStyle={theme.style('px-5 py-4 gap-3')}
          renderItem={({ item: quote }) => {
            // With A confirmed, A's card shows loading and B's is dimmed. When a booking is under
            // way with an idle selection, chosenId is undefined and all cards are dimmed.
            const isThis = quote.id === chosenId;
            return (
              <QuoteCard
                quote={quote}
                onConfirm={props.onConfirm}
                onCancelAutoConfirm={props.onCancelAutoConfirm}
                isAutoConfirming={isThis && selection.type === 'AUTO_CONFIRMING'}
                isConfirmed={isThis && isConfirmed}
                isAnotherQuoteConfirmed={!isThis && (isConfirmed || isGlobalConfirming)}
                autoConfirmSecondsLeft={props.autoConfirmSecondsLeft}
              />
            );
          }}
        />
      )}
      <View style={[theme.style('px-5 pt-3'), { paddingBottom: bottom + 12 }]}>
        <AnswerButton
          type="secondary"
          textKey="CancelRide"
          testID="cancel-search"
          isLoading={props.isCancelling}
          disabled={isGlobalConfirming}
          onPress={props.onCancelSearch}
        />
      </View>
    </View>
  );
}
