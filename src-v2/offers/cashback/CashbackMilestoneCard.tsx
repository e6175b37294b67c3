/*
 * Draws the card that promises cashback over a series of rides: a heading, a track of completed
 * rides, an optional button and an illustration in the corner. It reads no offer itself; the
 * caller supplies the amounts, the counts and the button. The faint grid comes first and is
 * absolutely positioned, so the content is painted over it.
 */
import { View } from 'react-native';
import Svg, { Defs, Path, Pattern, Rect } from 'react-native-svg';
import { CURRENCY_SYMBOL } from '@/config/running-edition';
import { cardShadow } from '@/design/lists/card-shadow';
import { Image } from '@/design/pictures/Image';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { shortAmount } from '@/i18n/formats/money';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';
import { MilestoneTrack } from '../milestones/MilestoneTrack';
import { toMilestoneSteps } from '../milestones/milestones';
import { cashbackTexts as texts } from './cashback-texts';

/**
 * Side of one grid square, used for both the pattern tile and the line drawn in it; the two must
 * match or the grid would show gaps.
 */
const CELL = 24;

interface CashbackMilestoneCardProps {
  /** In the words of whoever made the offer. */
  title?: string;
  /**
   * At 0 or below, the heading built here drops all figures and uses the generic sentence.
   */
  cashbackPerRide: number;
  /**
   * Appears only in the built heading, so it goes unseen when the offer has its own title.
   */
  maxCashback: number;
  totalRides: number;
  completedRides: number;
  illustration: string;
  /**
   * When absent, the row that would hold the button keeps its minimum height of 64, which leaves
   * room for the illustration.
   */
  cta?: { textKey: AnyTextKey; onPress(): void };
  testID: string;
}

/**
 * Each tile draws just its top and left edges, from (24, 0) to (0, 0) to (0, 24); the neighbouring
 * tiles close the square, so no line is drawn twice. The stroke takes the page colour to stand out
 * faintly from the card's surface.
 */
function Grid() {
  const { page } = useTheme();
  return (
    <Svg width="100%" height="100%" style={{ position: 'absolute' }}>
      <Defs>
        <Pattern id="grid" width={CELL} height={CELL} patternUnits="userSpaceOnUse">
          <Path d={`M${CELL} 0H0V${CELL}`} stroke={page} strokeWidth={1} fill="none" />
        </Pattern>
      </Defs>
      <Rect width="100%" height="100%" fill="url(#grid)" />
    </Svg>
  );
}

/** Rides that have earned cashback, out of those that can. */
export function CashbackMilestoneCard(props: CashbackMilestoneCardProps) {
  // The empty default lets title be trimmed safely below; a title of spaces counts as none and the
  // built promise takes its place.
  const { title = '', cashbackPerRide, maxCashback, totalRides, completedRides, cta, testID } = props;
  const t = useTranslate();
  const theme = useTheme();
  const symbol = CURRENCY_SYMBOL.value;
  // The order of the arguments must match the numbered slots of the text. With 20 a ride over 5
  // rides and a maximum of 100, they are symbol, 20, symbol, 100, 5.
  const promise =
    cashbackPerRide > 0
      ? t(texts.CashbackOnEveryRideMilestoneTitle, [
          ...[symbol, shortAmount(cashbackPerRide), symbol, shortAmount(maxCashback), totalRides],
        ])
      : t(texts.CompleteYourRideToEarnCashbackGeneric);
  return (
    <View
      testID={testID}
      style={[theme.style('rounded-3xl bg-surface p-4 gap-4 overflow-hidden'), cardShadow]}
    >
      <Grid />
      <Text
        textWithoutTranslation={title.trim() || promise}
        type="subhead-700"
        numberOfLines={3}
        accessibilityRole="header"
      />
      <MilestoneTrack
        label={t(texts.RidesCompleted, [completedRides, totalRides])}
        steps={toMilestoneSteps(completedRides, totalRides)}
        showMessage={false}
        highlightNext
        size="regular"
        testID={`${testID}-milestones`}
      />
      <View style={[theme.style('flex-row items-end'), { minHeight: 64 }]}>
        {cta && (
          <Pressable
            testID={`${testID}-cta`}
            eventName="cashback-milestone-card-cta"
            accessibilityRole="button"
            onPress={cta.onPress}
            style={theme.style('h-11 px-5 rounded-full bg-primary items-center justify-center')}
          >
            <Text textKey={cta.textKey} type="callout" tone="onPrimary" />
          </Pressable>
        )}
      </View>
      <Image
        image={props.illustration}
        accessibilityLabel={t(texts.CashbackIllustration)}
        resizeMode="contain"
        style={[theme.style('absolute'), { end: -8, bottom: -12, width: 104, height: 112 }]}
      />
    </View>
  );
}
