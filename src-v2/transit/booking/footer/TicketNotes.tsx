/*
 * Puts a short list of facts about tickets behind a label that opens and closes it. TicketNotes
 * holds the open state and hands it to the label with a callback, so the label's hint and expanded
 * state can't drift from the list.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { TextKey } from '@/i18n/english';
import { useTranslate } from '@/i18n/translate';
import { footerTexts as texts } from './footer-texts';
import type { LegOnSale } from './leg-on-sale';

const ICON_SIZE = 14;

/**
 * The Set drops repeated keys and keeps the order of first appearance, so [a, b, a] gives two
 * bullets; without it, two siblings would share a React key. The result is an array with no
 * wrapper, which leaves the gap between bullets to the parent.
 */
export function Bullets({ keys }: { keys: readonly TextKey[] }) {
  const theme = useTheme();
  return [...new Set(keys)].map(key => (
    <View key={key} style={theme.style('flex-row gap-2')}>
      <Text aria-hidden textWithoutTranslation="•" type="body-4" tone="muted" />
      <Text textKey={key} type="body-4" tone="muted" style={theme.style('flex-1')} />
    </View>
  ));
}

/**
 * The visible text is the same in both states, so a screen reader learns from the hint and
 * aria-expanded what a tap will do.
 */
function TicketPaymentLabel({ isNotesOpen, onInfoPress }: { isNotesOpen: boolean; onInfoPress(): void }) {
  const theme = useTheme();
  const t = useTranslate();
  return (
    <Pressable
      testID="ticket-notes-info-button"
      eventName="ticket-notes-info-button"
      accessibilityRole="button"
      accessibilityHint={t(
        isNotesOpen ? texts.DoubleTapToHideTicketInformation : texts.DoubleTapToShowTicketInformation,
      )}
      aria-expanded={isNotesOpen}
      hitSlop={8}
      onPress={onInfoPress}
      style={theme.style('min-h-8 flex-row items-center gap-1.5')}
    >
      <Text textKey={texts.TicketPaymentInformation} type="body-5" tone="muted" />
      <LineIcon name="info" size={ICON_SIZE} color={theme.muted} />
    </Pressable>
  );
}

/** What a rider should know before paying, behind a label. */
export function TicketNotes({ legs }: { legs: readonly LegOnSale[] }) {
  const theme = useTheme();
  // Lost on unmount: notes opened inside the passenger sheet are closed again when that sheet is
  // next shown.
  const [isNotesOpen, setIsNotesOpen] = useState(false);
  return (
    <View style={theme.style('gap-1.5 px-1')}>
      <TicketPaymentLabel isNotesOpen={isNotesOpen} onInfoPress={() => setIsNotesOpen(!isNotesOpen)} />
      {isNotesOpen && (
        <Bullets
          keys={[
            texts.TicketNoteWhereToFind,
            texts.TicketNoteRefund,
            ...(legs.some(leg => leg.travelMode === 'Subway') ? [texts.TicketNoteTrain] : []),
          ]}
        />
      )}
    </View>
  );
}
