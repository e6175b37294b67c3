/*
 * Small building blocks for the bus tracking sheets: notices, loading outlines, an offer to search
 * elsewhere, and a row for one stop. SheetNotice is the base, and both the failure branch of
 * BusesPending and NoBuses fill it with translated texts. The components keep no state of their
 * own. What they show follows from props, theme, translation and the network state, and presses go
 * straight to the handlers that the caller passes in.
 */
import { View } from 'react-native';
import { useNetworkInfo } from '@/app/http/connection/use-network-aware';
import { LineIcon } from '@/design/icons/LineIcon';
import type { LineIconName } from '@/design/icons/line-icons';
import { Shimmer } from '@/design/loading/Shimmer';
import { ScalePressable } from '@/design/press/ScalePressable';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { AnyTextKey } from '@/i18n/translate';
import { useTranslate } from '@/i18n/translate';
import type { ServiceabilityError } from '../../buses/serviceability/use-bus-tracking-serviceability';
import { buildSearchDestinationHint, buildSearchDestinationLabel } from '../../buses/strip/spoken-labels';
import { trackingTexts as texts } from '../../buses/tracking-texts';
import { Glyph } from '../../modes/Glyph';

/**
 * Texts arrive here already translated, because SheetNotice prints them as they are. A caller that
 * holds only a key has to run it through the translator first, as BusesPending and NoBuses do.
 */
interface NoticeProps {
  testID: string;
  icon: LineIconName;
  title: string;
  /**
   * Undefined and an empty string both leave the second line out, so that no blank row remains
   * under the title.
   */
  body?: string;
  /** The rider has to do something now. */
  isUrgent?: boolean;
}

/** A notice as wide as the sheet. */
export function SheetNotice({ testID, icon, title, body, isUrgent = false }: NoticeProps) {
  // Urgency changes sound as well as looks: an assertive region interrupts a screen reader, while
  // a polite one waits until it has finished speaking. The default is polite.
  const theme = useTheme();
  return (
    <View
      testID={testID}
      aria-live={isUrgent ? 'assertive' : 'polite'}
      style={theme.style(
        'flex-row items-center gap-3 p-3.5 rounded-2xl',
        isUrgent ? 'bg-warningSoft' : 'bg-page',
      )}
    >
      <View style={theme.style('w-10 h-10 rounded-full items-center justify-center bg-surface')}>
        <LineIcon name={icon} size={20} color={isUrgent ? theme.warning : undefined} />
      </View>
      <View style={theme.style('flex-1 gap-0.5')}>
        <Text textWithoutTranslation={title} type={isUrgent ? 'subhead-700' : 'subhead-3'} />
        {!!body && (
          <Text
            textWithoutTranslation={body}
            type={isUrgent ? 'body-1' : 'body-4'}
            tone={isUrgent ? undefined : 'muted'}
          />
        )}
      </View>
    </View>
  );
}

/** In place of the buses until an answer has come: their outline, or why there is none. */
export function BusesPending({ error }: { error?: ServiceabilityError }) {
  // An error wins over loading, so the shimmer shows only while there is neither an answer nor a
  // failure. The hooks run before the early return because React needs them in the same order on
  // each render.
  const theme = useTheme();
  const t = useTranslate();
  // Compared with false on purpose: a connection state that isn't known yet doesn't count as
  // offline.
  const isOffline = useNetworkInfo().isConnected === false;
  if (error) {
    // The offline wording needs both signs. A network error while the phone is connected gets the
    // general alert, and so does another kind of error while the phone is offline.
    const [icon, title] =
      error === 'network' && isOffline
        ? (['wifi', texts.BusesNotLoadedOffline] as const)
        : (['alert', texts.BusesNotLoaded] as const);
    return <SheetNotice testID="buses-failed" icon={icon} title={t(title)} body={t(texts.BusesComeBack)} />;
  }
  // Three cards in a row with one wide block below, at fixed heights, so the sheet has a shape
  // before the first answer.
  return (
    <View testID="buses-loading" style={theme.style('gap-3')}>
      <View style={theme.style('flex-row gap-3')}>
        {[0, 1, 2].map(card => (
          <Shimmer key={card} width={84} height={89} borderRadius={16} />
        ))}
      </View>
      <Shimmer width="100%" height={96} borderRadius={16} />
    </View>
  );
}

/** With `isSeatBooked`, the rider waits for one trip, and another bus won't do. */
export function NoBuses({ isSeatBooked = false }) {
  const t = useTranslate();
  return (
    <SheetNotice
      testID="no-buses"
      icon="bus"
      title={t(texts.NoBusesAvailableRightNow)}
      body={t(isSeatBooked ? texts.BookedTripNotReported : texts.PleaseCheckBackInAFewMinutes)}
    />
  );
}

/** Offers to look for another way when no bus is coming. */
export function SearchDestination({
  destinationName,
  onSearchDestinationPress,
}: {
  /**
   * May be missing. The label builder receives it as it is and has to cope with undefined.
   */
  destinationName?: string;
  onSearchDestinationPress(): void;
}) {
  const theme = useTheme();
  // The picture and its text are hidden from screen readers, and so is the text inside the button.
  // The button's own label and hint speak for the whole block, so nothing is read out twice.
  return (
    <View testID="bus-search-destination" style={theme.style('items-center gap-3 pt-2')}>
      <View aria-hidden style={theme.style('items-center gap-2')}>
        <View style={theme.style('w-14 h-14 rounded-full items-center justify-center bg-accent')}>
          <LineIcon name="bus" size={26} color={theme.onAccent} />
        </View>
        <Text
          textKey={texts.BusCurrentlyUnavailableEnterDestination}
          type="body-2"
          tone="muted"
          style={theme.style('max-w-80 text-center')}
        />
      </View>
      <ScalePressable
        testID="search-destination-unavailable"
        accessibilityLabel={buildSearchDestinationLabel(destinationName)}
        accessibilityHint={buildSearchDestinationHint()}
        onPress={onSearchDestinationPress}
        containerStyle={theme.style('self-stretch')}
        style={theme.style('h-13 flex-row items-center gap-2.5 px-4 rounded-2xl border border-line bg-page')}
      >
        <LineIcon name="search" size={18} color={theme.muted} />
        <Text aria-hidden textKey={texts.SearchDestination} type="subhead-3" />
      </ScalePressable>
    </View>
  );
}

interface StopLineProps {
  testID: string;
  titleKey: AnyTextKey;
  name: string;
  /**
   * Without this handler the row is disabled and loses its chevron, which leaves a plain display
   * of the stop.
   */
  onPress?(): void;
  /**
   * Without this handler there is no walking button, and the row takes the full width.
   */
  onDirectionsPress?(): void;
}

/** One of the rider's stops. A press changes it. */
export function StopLine({ testID, titleKey, name, onPress, onDirectionsPress }: StopLineProps) {
  const theme = useTheme();
  const t = useTranslate();
  // The walking button stands beside the pressable row and not inside it, so asking for directions
  // can't also open the choice of stop.
  return (
    <View style={theme.style('flex-row items-center gap-2')}>
      <ScalePressable
        testID={testID}
        disabled={!onPress}
        onPress={onPress}
        containerStyle={theme.style('flex-1')}
        style={theme.style('h-11 flex-row items-center gap-1.5 px-3 rounded-xl bg-page')}
      >
        <Text textKey={titleKey} type="body-4" tone="muted" />
        <Text
          textWithoutTranslation={name}
          type="callout-2"
          numberOfLines={1}
          style={theme.style('flex-1')}
        />
        {onPress && <LineIcon name="chevron-down" size={16} color={theme.muted} />}
      </ScalePressable>
      {onDirectionsPress && (
        <ScalePressable
          testID="bus-walk-to-stop"
          accessibilityLabel={t(texts.BusWalkToStop)}
          onPress={onDirectionsPress}
          style={theme.style('w-11 h-11 items-center justify-center rounded-xl bg-infoSoft')}
        >
          <Glyph name="walk" size={22} color={theme.info} />
        </ScalePressable>
      )}
    </View>
  );
}
