/*
 * Shows the revised fare and distance next to the earlier ones, or a shimmer while they are being
 * fetched. The parent passes the result of the fare request as it stands, and its absence means
 * waiting. Both states are announced to screen readers through aria-live.
 */
import { View } from 'react-native';
import { Shimmer } from '@/design/loading/Shimmer';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { AnyTextKey } from '@/i18n/translate';
import { fareText } from '../../search/cards/fare-text';
import { changeTexts as texts } from '../../shared/changes/change-texts';
import type { RevisedFare } from './revised-fare';

/**
 * One labelled value with the earlier one below it. Without a value nothing is drawn, and the
 * other figure gets the whole row.
 */
function Figure({ labelKey, value, before }: { labelKey: AnyTextKey; value?: string; before?: string }) {
  const theme = useTheme();
  if (!value) return null;
  return (
    <View accessible style={theme.style('flex-1')}>
      <Text textKey={labelKey} type="body-4" tone="muted" />
      <Text textWithoutTranslation={value} type="title-2" />
      {before && <Text textKey={texts.ValueBefore} args={[before]} type="body-4" tone="muted" />}
    </View>
  );
}

/** The fare and the distance with the new destination, beside what they were. */
export function RevisedFareCard({ revised, currency }: { revised?: RevisedFare; currency: string }) {
  const theme = useTheme();
  // Shared by both states, so the card keeps its height when the fare arrives.
  const card = theme.style('h-24 px-4 rounded-2xl bg-page');
  if (!revised) {
    return (
      <View aria-live="polite" style={[card, theme.style('justify-center gap-2')]}>
        <Text textKey={texts.GettingRevisedFare} type="body-4" tone="muted" />
        <Shimmer width="60%" height={28} />
      </View>
    );
  }
  // The new fare is a pair of ends, while the old one is a single number given as both ends: 120
  // to 150 after 100 calls fareText with 120 and 150, then with 100 and 100. The old fare is
  // compared with undefined, so that 0 still counts as a fare.
  const { fare, oldFare, distance, oldDistance } = revised;
  return (
    <View testID="revised-fare" aria-live="polite" style={[card, theme.style('flex-row items-center gap-4')]}>
      <Figure
        labelKey={texts.RevisedFare}
        value={fare && fareText(...fare, currency)}
        before={oldFare === undefined ? undefined : fareText(oldFare, oldFare, currency)}
      />
      <Figure labelKey={texts.RevisedDistance} value={distance} before={oldDistance} />
    </View>
  );
}
