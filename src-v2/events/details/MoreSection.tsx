/*
 * Shows up to two rows, one for a place's questions and one for its terms, and mounts a sheet for
 * each below them. A row and its sheet meet in a ref from the refs context: the sheet takes it as
 * `sheetRef`, and the row's press calls `present()` on it. With neither questions nor terms the
 * whole section is left out, sheets included.
 */
import { View } from 'react-native';
import type { TicketPlace } from '@/api/entities/transit/ticket-places';
import { Divider } from '@/design/lists/Divider';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useTranslate } from '@/i18n/translate';
import { Bullet } from '../Bullet';
import { eventsTexts as texts } from '../events-texts';
import { Section } from './EventSections';
import { LinkRow } from './LinkRow';

/** The terms' 400 points, and the title above them. */
const TERMS_SHEET_HEIGHT = 480;

/**
 * A term's text is also its React key, so the Set drops repeats that would give two bullets the
 * same key. For ['A', 'B', 'A'] it shows A and B, in the order of their first appearance.
 */
const TermsAndCondition = ({ terms }: { terms: readonly string[] }) => (
  <SheetFrame testID="event-terms" titleKey={texts.TermsandConditions}>
    {[...new Set(terms)].map(term => (
      <Bullet key={term} text={term} />
    ))}
  </SheetFrame>
);

/** The ways to a place's questions and terms, and their sheets. */
export function MoreSection({ event: { faqs = [], termsAndConditions = [] } }: { event: TicketPlace }) {
  const t = useTranslate();
  const { faqSheetRef, termsAndConditionSheetRef } = useRefsContext();
  // The defaults above stand in for undefined only, so a list that is null would throw here.
  const [hasFaqs, hasTerms] = [faqs.length > 0, termsAndConditions.length > 0];
  // This return stays below the hooks, since React needs the same hooks in the same order at each
  // render, also when the lists fill later.
  if (!hasFaqs && !hasTerms) return null;
  return (
    <Section titleKey={texts.More}>
      <View>
        {hasFaqs && (
          <LinkRow
            testID="faq-button"
            title={t(texts.FrequentlyaskedQuestion)}
            onPress={() => faqSheetRef.current?.present()}
          />
        )}
        {hasFaqs && hasTerms && <Divider />}
        {hasTerms && (
          <LinkRow
            testID="terms-and-conditions-button"
            title={t(texts.TermsandCondition)}
            onPress={() => termsAndConditionSheetRef.current?.present()}
          />
        )}
        <PopUpModal sheetRef={faqSheetRef} isScrollable showHandle>
          <SheetFrame testID="event-faqs" titleKey={texts.FrequentlyaskedQuestion}>
            {faqs.map(({ question, answer }) => (
              <View key={question} style={tailwind.style('gap-1')}>
                <Text textWithoutTranslation={question} type="callout-1" />
                <Text textWithoutTranslation={answer} type="body-3" tone="muted" />
              </View>
            ))}
          </SheetFrame>
        </PopUpModal>
        <PopUpModal
          sheetRef={termsAndConditionSheetRef}
          isScrollable
          showHandle
          maxDynamicContentSize={TERMS_SHEET_HEIGHT}
        >
          <TermsAndCondition terms={termsAndConditions} />
        </PopUpModal>
      </View>
    </Section>
  );
}
