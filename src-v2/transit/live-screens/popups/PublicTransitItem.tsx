/*
 * Draws one journey as a pressable card: its length and tag, its price, its time of arrival and a
 * row of its legs. The app config decides whether prices appear, and that one flag is passed down
 * through the summary to each leg, so the total and the legs' fares show or hide together. The
 * arrival is worked out against the server's clock and refreshed while the card is on screen.
 */
import { Fragment } from 'react';
import { View } from 'react-native';
import type { JourneyData, JourneyLeg } from '@/api/entities/transit/transit-options';
import { useAppSelector } from '@/app/store/hooks';
import { serverNow } from '@/app/time/each-second';
import { useEachSecond } from '@/app/time/use-each-second';
import { selectAppConfig } from '@/config/selectors';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { convertDistance } from '@/i18n/formats/distance';
import { formatInOwnCurrency } from '@/i18n/formats/money';
import { useTranslate } from '@/i18n/translate';
import { arrivalOfOption } from '../../journey/journey-schedule';
import { distanceText, formatTime } from '../../live/engine/props/live-words';
import { ModeTile } from '../../modes/ModeIcon';
import { getTransitType, MODES } from '../../modes/modes';
import { TransitCost } from '../../modes/TransitCost';
import { popupTexts as texts } from './popup-texts';

/**
 * The keys are the tags a caller may pass, since the tag prop takes its type from this object.
 * Each entry also holds the two colours that are spread into the label's style.
 */
const OPTION_TAGS = {
  EARLIEST: { textKey: texts.Earliest, color: '#5F37F2', backgroundColor: '#F1EEFF' },
  AFFORDABLE: { textKey: texts.Affordable, color: '#23653B', backgroundColor: '#E9F4EC' },
  HYBRID: { textKey: texts.Hybrid, color: '#1655DC', backgroundColor: '#E9EFF5' },
};

/**
 * Brings the distance to metres before it is put into words, whatever unit it came in. A missing
 * distance skips the conversion and goes to distanceText as it is.
 */
const lengthText = (distance: JourneyLeg['distance']) =>
  distanceText(distance && convertDistance(distance.value, distance.unit, 'Meter'));

/**
 * Shows a length for a walk and a fare for the other modes. The length appears even when costs are
 * hidden. A fare of 0 is passed on as undefined, so it isn't handed over as a price of zero.
 */
function TransitItem({ leg, showsCost }: { leg: JourneyLeg; showsCost: boolean }) {
  const theme = useTheme();
  const t = useTranslate();
  // The leg's own mode is mapped to a display type first; the label, the tile and the choice
  // between length and fare all hang on that type.
  const type = getTransitType(leg.journeyMode);
  return (
    <View style={theme.style('flex-row items-center gap-1')}>
      <View accessible role="img" accessibilityLabel={t(MODES[type].label)}>
        <ModeTile type={type} size={26} />
      </View>
      {type === 'walk' && (
        <Text textWithoutTranslation={lengthText(leg.distance)} type="body-7" tone="muted" />
      )}
      {type !== 'walk' && showsCost && (
        <TransitCost cost={leg.estimatedMinFare || undefined} type="body-7" tone="muted" />
      )}
    </View>
  );
}

/**
 * Puts a chevron before each leg except the first, so three legs get two chevrons. The row may
 * wrap when a journey has many legs.
 */
function TransitSummary({ legs, showsCost }: { legs: readonly JourneyLeg[]; showsCost: boolean }) {
  const theme = useTheme();
  return (
    <View style={theme.style('flex-row flex-wrap items-center gap-1')}>
      {legs.map((leg, place) => (
        <Fragment key={leg.journeyLegOrder}>
          {place > 0 && <LineIcon name="chevron-right" size={12} color={theme.faint} />}
          <TransitItem leg={leg} showsCost={showsCost} />
        </Fragment>
      ))}
    </View>
  );
}

interface PublicTransitItemProps {
  journey: JourneyData;
  /**
   * Left out when the journey stands out in no way; the card then has no label.
   */
  tag?: keyof typeof OPTION_TAGS;
  onPress(): void;
}

export function PublicTransitItem({ journey, tag, onPress }: PublicTransitItemProps) {
  const theme = useTheme();
  const t = useTranslate();
  // Recalculated as time passes, because the arrival depends on the present moment and a list left
  // open would otherwise show an old one. When there is no arrival, its line is left out.
  const arrival = useEachSecond(() => arrivalOfOption(journey, serverNow()));
  const showsCost = useAppSelector(selectAppConfig).flowConfig.showCostInMultimodal;
  // AFFORDABLE is dropped when prices are hidden, as the rider would have nothing to compare it
  // with; the other tags stay. Falling back to an empty object leaves textKey undefined, which
  // hides the label without a separate check.
  const { textKey, ...colors } = (tag && (showsCost || tag !== 'AFFORDABLE') && OPTION_TAGS[tag]) || {};
  return (
    <Pressable
      testID="public-transit-item"
      eventName="PUBLIC_TRANSIT_ITEM_ON_PRESS"
      accessibilityRole="button"
      onPress={onPress}
      style={theme.style('gap-2 p-3 rounded-2xl bg-page')}
    >
      <View style={theme.style('flex-row items-center gap-2')}>
        <Text
          textKey={texts.DistanceTripText}
          args={[lengthText(journey.distance), t(texts.Trip)]}
          type="callout-1"
        />
        {textKey && (
          <Text
            textKey={textKey}
            type="body-7"
            style={[theme.style('px-2 py-0.5 rounded-full overflow-hidden'), colors]}
          />
        )}
        {showsCost && (
          <Text
            textWithoutTranslation={formatInOwnCurrency(journey.totalMinFare)}
            type="callout-1"
            style={theme.style('flex-1 text-right')}
          />
        )}
      </View>
      {!!arrival && (
        <Text textKey={texts.ArrivalAt} args={[formatTime(arrival)]} type="body-4" tone="muted" />
      )}
      <TransitSummary legs={journey.journeyLegs} showsCost={showsCost} />
    </Pressable>
  );
}
