/*
 * Shows the steps of the current leg as cards joined by chevrons, in a row or in a column. Each
 * card has an icon, a line of text, a time and perhaps a link. While the steps load, placeholders
 * take their places in the same layout, so the sheet keeps its shape.
 */
import { Marquee } from '@animatereactnative/marquee';
import { Fragment } from 'react';
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Shimmer } from '@/design/loading/Shimmer';
import { Spinner } from '@/design/loading/Spinner';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type {
  CurrentLegSplitUpProps,
  LegSplitUpItem,
  LegSplitUpLink,
} from '../../live/engine/props/split-up';
import { screenTexts as texts } from '../../live/screen-texts';
import { getIconFromType } from '../../timetable/step-icons';

function Link({ textKey, onPress, isLoading }: LegSplitUpLink) {
  const theme = useTheme();
  // The spinner takes the place of the link, so it can't be pressed again while its action runs.
  if (isLoading) return <Spinner stroke={theme.info} />;
  return (
    <Pressable
      testID={`step-link-${textKey}`}
      eventName="check-in-button"
      accessibilityRole="button"
      hitSlop={12}
      onPress={() => onPress()}
      style={theme.style('py-1')}
    >
      <Text textKey={textKey} type="callout-2" tone="info" />
    </Pressable>
  );
}

function InfoCard({ type, durationInfo, description, isMarquee, hyperlink }: LegSplitUpItem) {
  const theme = useTheme();
  // The 'Tick' type marks a step as done. Such a card is muted, says so in green and never scrolls
  // its text, even if isMarquee is set.
  const isDone = type === 'Tick';
  const line = (
    <Text
      textWithoutTranslation={description}
      type="body-1"
      tone={isDone ? 'muted' : 'text'}
      numberOfLines={1}
    />
  );
  return (
    <View style={theme.style('flex-row items-center gap-3 px-3 py-2 rounded-2xl border border-line')}>
      {getIconFromType(type, 20, theme.muted)}
      <View style={theme.style('flex-1')}>
        {isMarquee && !isDone ? (
          <Marquee spacing={12} speed={0.35}>
            {line}
          </Marquee>
        ) : (
          line
        )}
        <Text
          textKey={isDone ? texts.Done : undefined}
          textWithoutTranslation={durationInfo}
          type="body-4"
          tone={isDone ? 'success' : 'muted'}
        />
      </View>
      {hyperlink && <Link {...hyperlink} />}
    </View>
  );
}

const InfoCardShimmer = () => <Shimmer width="100%" height={56} borderRadius={16} />;

/**
 * In a column the chevron lines up with the card icons. Their centre is at 12 of padding, 1 of
 * border and half of 20, which makes 23, and the chevron's is at 17 plus half of 12, also 23.
 */
function InfoConnectIcon({ isRow }: { isRow: boolean }) {
  const theme = useTheme();
  return (
    <View style={theme.style(isRow ? 'self-center' : 'ml-[17px]')}>
      <LineIcon name={isRow ? 'chevron-right' : 'chevron-down'} size={12} color={theme.faint} />
    </View>
  );
}

/** The steps from here to the vehicle. */
export function CurrentLegSplitUp({ orientation, legs, isLoading }: CurrentLegSplitUpProps) {
  const theme = useTheme();
  const isRow = orientation === 'horizontal';
  // Three undefined entries stand for three placeholders, as an item that is missing is drawn as a
  // shimmer below.
  const items = isLoading ? [undefined, undefined, undefined] : legs;
  // Cards are keyed by place, so a step that changes in place updates its card instead of mounting
  // a new one. The chevron is drawn before each card but the first: three cards have two.
  return (
    <View testID="leg-split-up" style={theme.style(isRow && 'flex-row gap-1.5')}>
      {[...items.entries()].map(([place, item]) => (
        <Fragment key={place}>
          {place > 0 && <InfoConnectIcon isRow={isRow} />}
          <View style={theme.style(isRow && 'flex-1')}>
            {item ? <InfoCard {...item} /> : <InfoCardShimmer />}
          </View>
        </Fragment>
      ))}
    </View>
  );
}
