/*
 * Draws one rider's review as a bordered card: rating, reviewer and date on top, then the text and
 * a wrapping row of tags. The caller supplies names, dates and tags ready to show, and only the
 * rating is formatted here. An empty text or tag list leaves no gap in the card.
 */
import { View } from 'react-native';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { formatNumber } from '@/i18n/formats/numbers';

interface FeedbackTag {
  emoji: string;
  label: string;
}

interface DriverReviewCardProps {
  rating: number;
  reviewer: string;
  /**
   * Already formatted for display; empty when the caller couldn't read the date.
   */
  date: string;
  review: string;
  tags: readonly FeedbackTag[];
}

/**
 * The emoji is hidden from screen readers, so only the label is read out.
 */
function FeedbackPill({ emoji, label }: FeedbackTag) {
  const theme = useTheme();
  return (
    <View style={theme.style('flex-row items-center gap-1 px-2.5 py-1 rounded-full bg-fill')}>
      <Text textWithoutTranslation={emoji} aria-hidden style={{ fontSize: 10 }} />
      <Text textWithoutTranslation={label} type="body-6" />
    </View>
  );
}

/**
 * The card sits in a horizontally scrolling strip, which doesn't bound its width. Without the
 * maximum of 310 a long review could stretch the card instead of wrapping. Tags are keyed by their
 * label, so labels should be unique within one review.
 */
export function DriverReviewCard({ rating, reviewer, date, review, tags }: DriverReviewCardProps) {
  const theme = useTheme();
  return (
    <View style={[theme.style('p-4 gap-3 rounded-2xl border border-line'), { minWidth: 220, maxWidth: 310 }]}>
      <View style={theme.style('flex-row items-center gap-3')}>
        <View style={theme.style('w-10 h-10 rounded-full bg-successSoft items-center justify-center')}>
          <Text textWithoutTranslation={formatNumber(rating, 1)} type="body-700" tone="success" />
        </View>
        <View>
          <Text textWithoutTranslation={reviewer} type="subhead-3" />
          <Text textWithoutTranslation={date} type="body-4" tone="muted" />
        </View>
      </View>
      {!!review && <Text textWithoutTranslation={review} type="body-2" />}
      {tags.length > 0 && (
        <View style={theme.style('flex-row flex-wrap gap-2')}>
          {tags.map(tag => (
            <FeedbackPill key={tag.label} {...tag} />
          ))}
        </View>
      )}
    </View>
  );
}
