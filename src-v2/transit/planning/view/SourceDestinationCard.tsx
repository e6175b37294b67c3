/*
 * Draws a trip's source and destination in a rounded card, with a column for fare and duration
 * beside them. The card hands its props unchanged to that column, which decides by itself what to
 * show. With an onPress the content is wrapped in a pressable, otherwise in a plain view with the
 * same look and test ID. A heading with the configured public transit text stands above when the
 * journey has more than one mode.
 */
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { floatingShadow } from '@/design/tokens/shadows';
import { formatTimeFromSeconds } from '@/i18n/formats/times';
import { useTranslate } from '@/i18n/translate';
import { planningTexts as texts } from '../../journey/planning-texts';
import { ShimmerEffect, TransitCost } from '../../modes/TransitCost';

export interface SourceDestinationCardProps {
  source?: string;
  destination?: string;
  /** The journey's travel modes. An empty list is one that hasn't come yet. */
  journeyTypes?: readonly string[];
  showFare?: boolean;
  fare?: number;
  fetchingLegsFare?: boolean;
  /** In minutes. */
  time?: number;
  isMultiModal?: boolean;
  /** Without it, the card only tells. */
  onPress?(): void;
}

/** What the edition calls its public transport. An app that is all about transit needs no such heading. */
export function VelkaTransitHeader() {
  const { appType, textConfig } = useAppSelector(selectAppConfig);
  if (appType === 'multimodal') return null;
  // The screen is called by what it sells, so this is no heading for screen readers.
  return <Text textWithoutTranslation={textConfig.publicTransitText} type="callout" />;
}

/**
 * The note about auto is for multimodal trips and the duration for the others, so the two never
 * stand together. The formatter takes seconds, so a time of 25 is passed on as 1500, and a time of
 * 0 or none leaves the line out.
 */
function FareColumn({
  showFare,
  fare,
  fetchingLegsFare,
  journeyTypes,
  time,
  isMultiModal,
}: SourceDestinationCardProps) {
  const theme = useTheme();
  const { includeAutoFareInTransitFare } = useAppSelector(selectAppConfig).uiConfig;
  // A missing or zero fare, a running fetch or an empty mode list puts the shimmer in place of the
  // cost. A list that was left out doesn't: a fare of 20 with journeyTypes undefined is shown,
  // while the same fare with [] shimmers.
  const isFareKnown = !!fare && fare > 0 && !fetchingLegsFare && journeyTypes?.length !== 0;
  return (
    <View style={theme.style('items-end')}>
      {showFare && (isFareKnown ? <TransitCost cost={fare} /> : <ShimmerEffect width={36} height={18} />)}
      {isMultiModal && !includeAutoFareInTransitFare && !fetchingLegsFare && (
        <Text textKey={texts.ExcludingAuto} type="body-4" tone="muted" />
      )}
      {!isMultiModal && !!time && (
        <Text textWithoutTranslation={formatTimeFromSeconds(time * 60, true)} type="body-4" tone="muted" />
      )}
    </View>
  );
}

/** A trip's two places, with its fare and duration where they are wanted. */
export function SourceDestinationCard(card: SourceDestinationCardProps) {
  const theme = useTheme();
  const t = useTranslate();
  // The default serves only the count for the heading. FareColumn gets the card as it came, so
  // there a missing list stays undefined and keeps its own meaning, apart from an empty one.
  const { source, destination, journeyTypes = [], onPress } = card;
  const place = (name: string | undefined, dot: string) => (
    <View style={theme.style('flex-row items-center gap-2')}>
      <View style={theme.style('w-2 h-2', dot)} />
      <Text textWithoutTranslation={name} type="body-5" numberOfLines={1} style={theme.style('flex-1')} />
    </View>
  );
  // Shared by both branches, so that the card looks the same whether or not it can be pressed.
  const look = [
    theme.style('grow min-h-11 flex-row items-center gap-1 px-4 rounded-full bg-surface'),
    floatingShadow,
  ];
  const content = (
    <>
      <View style={theme.style('flex-1')}>
        {place(source, 'rounded-full bg-success')}
        {place(destination, 'rounded-sm bg-danger')}
      </View>
      <FareColumn {...card} />
    </>
  );
  return (
    <View style={theme.style('flex-1 gap-2')}>
      {journeyTypes.length > 1 && <VelkaTransitHeader />}
      {onPress ? (
        <Pressable
          testID="source-destination-card"
          eventName="source-destination-card"
          accessibilityRole="button"
          accessibilityHint={t(texts.ChangeJourneyPlaces)}
          onPress={onPress}
          style={look}
        >
          {content}
        </Pressable>
      ) : (
        <View testID="source-destination-card" style={look}>
          {content}
        </View>
      )}
    </View>
  );
}
