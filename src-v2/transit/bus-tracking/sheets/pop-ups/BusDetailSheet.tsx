/*
 * Opens a tall pop-up with the stops of a route, in two forms that share one sheet. The first
 * marks where the bus is: the tracking list reports the row of the current stop, and the
 * surrounding list scrolls there. The second reuses it for a route without a bus, builds a title
 * and overrides the positions in the content.
 */
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { type DetailContent, DetailTracking } from '../../../buses/strip/DetailTracking';
import { trackingTexts as texts } from '../../../buses/tracking-texts';
import { ListOpenedAtRow, TallSheet } from './TallListSheet';

interface BusDetailSheetProps {
  /**
   * Also picks the `testID`: a title gives `bus-route-view`, a missing or empty one
   * `bus-detail-sheet`.
   */
  title?: string;
  content: DetailContent;
  onDismiss(): void;
}

/** Every stop of the selected bus, opened where the bus is. */
export function BusDetailSheet({ title, content, onDismiss }: BusDetailSheetProps) {
  const t = useTranslate();
  const theme = useTheme();
  return (
    <TallSheet testID={title ? 'bus-route-view' : 'bus-detail-sheet'} share={0.97} onClose={onDismiss}>
      {!!title && <Text textWithoutTranslation={title} type="subhead-700" accessibilityRole="header" />}
      <ListOpenedAtRow>
        {reportRow => <DetailTracking {...content} mode="Bus" onCurrentStopLayout={reportRow} />}
      </ListOpenedAtRow>
      <Button
        testID="close-detail-tracking-button"
        textKey="Close"
        accessibilityHint={t(texts.BusCloseDetailsHint)}
        prefix={<LineIcon name="close" size={16} color={theme.onPrimary} />}
        onPress={onDismiss}
      />
    </TallSheet>
  );
}

/** The route from end to end with its times, and no bus on it. */
export function BusRouteView({
  routeName,
  content,
  onDismiss,
}: Omit<BusDetailSheetProps, 'title'> & { routeName: string }) {
  const { routeStops } = content;
  // While another route loads, its name and its stops are missing.
  const ends = [routeStops[0], routeStops.at(-1)].flatMap(stop => stop?.stopName ?? []).join(' → ');
  // Route "12" from "A" to "B" gives "12 · A → B". Missing parts are dropped together with their
  // separators.
  const title = [routeName, ends].filter(Boolean).join(' · ');
  // The two indexes come after the spread so that they replace the content's own. No stop has the
  // index -1, so neither position falls on a row.
  return (
    <BusDetailSheet
      title={title}
      content={{ ...content, currentLocationStopIndex: -1, approachingDestinationStopIndex: -1 }}
      onDismiss={onDismiss}
    />
  );
}
