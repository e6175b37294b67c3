/*
 * Draws a single offer as a card: icon and title with an optional amount, an optional milestone
 * track, a button for the code, and terms that unfold below. The card holds only the open or
 * closed state of its terms; copying is left to onCopyCode, which receives the code. The
 * sub-elements take their test ids from the testID of the card, so that prop needs to be unique
 * among cards shown together.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { cardShadow } from '@/design/lists/card-shadow';
import { Image } from '@/design/pictures/Image';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { MilestoneTrack } from '../milestones/MilestoneTrack';
import type { OfferCardItem } from './offer-card-item';
import { offerTexts as texts } from './offer-texts';
import { TermsList } from './TermsList';

/**
 * The id is left out because the list uses it up for the React key and the testID; the remaining
 * item fields can be spread straight onto the card.
 */
interface OfferCardProps extends Omit<OfferCardItem, 'id'> {
  /**
   * Without it the card shows the rupee coin; toOfferCardItem sets no image, so cards from the
   * available offers use that default.
   */
  iconImage?: string;
  onCopyCode(code: string): void;
  /**
   * Read only when the card mounts, as it seeds useState; changing it later neither opens nor
   * closes a card already on screen.
   */
  initiallyExpanded?: boolean;
  testID: string;
}

/**
 * Two path outlines given to LineIcon in place of an icon name: a rounded square from 8 to 20
 * across and 9 to 21 down, and the open top-left corner of a second square behind it.
 */
const COPY = ['M9 9h10a1 1 0 011 1v10a1 1 0 01-1 1H9a1 1 0 01-1-1V10a1 1 0 011-1z', 'M4 15V5a1 1 0 011-1h10'];

/** One offer, with its code to copy and its terms on demand. */
export function OfferCard({
  title,
  code,
  tncItems,
  milestones,
  iconImage = 'zv_ic_rupee_coin',
  footnote,
  aside,
  onCopyCode,
  initiallyExpanded = false,
  testID,
}: OfferCardProps) {
  const t = useTranslate();
  const theme = useTheme();
  // The toggle that flips this is drawn only when there are terms, so a card without terms stays
  // in its initial state.
  const [isExpanded, setIsExpanded] = useState(initiallyExpanded);
  return (
    <View testID={testID} style={[theme.style('rounded-2xl bg-surface p-4 gap-3'), cardShadow]}>
      <View style={theme.style('flex-row items-center gap-3')}>
        <View style={theme.style('w-10 h-10 rounded-xl bg-accentSoft items-center justify-center')}>
          <Image image={iconImage} resizeMode="contain" style={{ width: 26, height: 26 }} />
        </View>
        <Text
          textWithoutTranslation={title}
          type="subhead-700"
          accessibilityRole="header"
          style={theme.style('flex-1')}
        />
        {aside && (
          <View style={theme.style('items-end')}>
            <Text textWithoutTranslation={aside.value} type="subhead-700" tone="success" />
            <Text textWithoutTranslation={aside.caption} type="body-4" tone="muted" />
          </View>
        )}
      </View>
      {milestones && (
        <MilestoneTrack
          {...milestones}
          showMessage
          highlightNext={false}
          size="compact"
          testID={`${testID}-milestones`}
        />
      )}
      <View style={theme.style('flex-row items-center gap-2')}>
        <Pressable
          testID={`${testID}-copy`}
          eventName="copy-offer-code"
          accessibilityRole="button"
          accessibilityLabel={t(texts.CopyCodeOf, [code])}
          onPress={() => onCopyCode(code)}
          style={[
            theme.style('flex-row items-center gap-2 h-11 px-3 rounded-xl bg-page border border-line'),
            { borderStyle: 'dashed' },
          ]}
        >
          <Text textKey={texts.OfferCode} type="body-4" tone="muted" />
          <Text textWithoutTranslation={code} type="body-800" numberOfLines={1} />
          <LineIcon name={COPY} size={16} color={theme.primary} />
        </Pressable>
        <View style={theme.style('flex-1')} />
        {tncItems.length > 0 && (
          <Pressable
            testID={`${testID}-toggle`}
            eventName="offer-terms-toggle"
            accessibilityRole="button"
            accessibilityLabel={t(texts.OfferTermsOf, [title])}
            aria-expanded={isExpanded}
            onPress={() => setIsExpanded(!isExpanded)}
            style={theme.style('w-11 h-11 items-center justify-center')}
          >
            <LineIcon name={isExpanded ? 'chevron-up' : 'chevron-down'} size={20} color={theme.muted} />
          </Pressable>
        )}
      </View>
      {footnote && <Text textWithoutTranslation={footnote} type="body-4" tone="muted" />}
      {isExpanded && <TermsList terms={tncItems} />}
    </View>
  );
}
