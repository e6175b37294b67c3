/*
 * Lists similar routes as a sideways scrolling row of chips. One flag settles for the whole row
 * whether chips can be pressed: on the journey info screen they get no handler and turn into plain
 * labels. A press reports the route's code, though the chip shows its number.
 */
import { ScrollView, View } from 'react-native';
import { ScalePressable } from '@/design/press/ScalePressable';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { trackingTexts as texts } from '../../../buses/tracking-texts';

interface SimilarRoute {
  routeNumber: string;
  routeCode: string;
}

/** Without `onPress` it only tells the number. */
function SimilarRouteChip({
  routeNumber,
  routeCode,
  onPress,
}: SimilarRoute & { onPress?(routeCode: string): void }) {
  const t = useTranslate();
  const theme = useTheme();
  // Shared by both forms of the chip, so that a plain label and a pressable one have the same size
  // and shape.
  const look = theme.style('h-[37px] justify-center px-3.5 rounded-full bg-fill');
  const number = <Text textWithoutTranslation={routeNumber} type="callout-2" />;
  if (!onPress) return <View style={look}>{number}</View>;
  return (
    <ScalePressable
      testID={`similar-route-${routeNumber}`}
      eventName="similar-route"
      eventProps={{ routeNumber }}
      accessibilityLabel={t(texts.SimilarRouteBus, [routeNumber])}
      accessibilityHint={t(texts.DoubleTapToTrackBus, [routeNumber])}
      onPress={() => onPress(routeCode)}
      style={look}
    >
      {number}
    </ScalePressable>
  );
}

interface SimilarRoutesFooterProps {
  similarRoutes: readonly SimilarRoute[];
  fromJourneyInfoScreen: boolean;
  onSimilarRouteSelect(routeCode: string): void;
}

export function SimilarRoutesFooter({
  similarRoutes,
  fromJourneyInfoScreen,
  onSimilarRouteSelect,
}: SimilarRoutesFooterProps) {
  const theme = useTheme();
  // The key joins number and code, so two chips stay distinct even when they share one of them.
  return (
    <View style={theme.style('flex-row items-center gap-3')}>
      <Text textKey={texts.SimilarBusRoutes} type="body-5" tone="muted" />
      <ScrollView
        horizontal
        tabIndex={0}
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={theme.style('gap-2')}
      >
        {similarRoutes.map(route => (
          <SimilarRouteChip
            key={`${route.routeNumber}|${route.routeCode}`}
            {...route}
            onPress={fromJourneyInfoScreen ? undefined : onSimilarRouteSelect}
          />
        ))}
      </ScrollView>
    </View>
  );
}
