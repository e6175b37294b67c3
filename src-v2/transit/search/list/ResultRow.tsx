/*
 * Draws one search result as a pressable row: a tile on the left, title and subtitle in the
 * middle, and distance with mode tiles on the right. The row holds no search state; it shows what
 * its props say and hands touches back to the caller. The list heading and the helper that joins
 * spoken labels live here too, so that different lists read alike on screen and to screen readers.
 */
import { View } from 'react-native';
import Animated from 'react-native-reanimated';
import { LineIcon } from '@/design/icons/LineIcon';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { Pressable } from '@/design/press/pressables';
import { usePressFeedback } from '@/design/press/use-press-feedback';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { ModeTile } from '../../modes/ModeIcon';
import type { PublicType, TransitType } from '../../modes/modes';

/** "location" is where the rider is. */
export type RowKind = PublicType | 'place' | 'location';

/**
 * Title, subtitle, note and distance are drawn as given, without translation, so callers pass text
 * that is already in the rider's language.
 */
interface ResultRowProps {
  kind: RowKind;
  title: string;
  /**
   * An empty string leaves the second line out.
   */
  subtitle: string;
  /** A bus number, which is written as on the bus. */
  isRoute?: boolean;
  /** A warning beside the title. */
  note?: string;
  /** How far it is, in metres or minutes. */
  distanceLabel?: string;
  /** The modes that lead there, shown under the distance. */
  reachedBy?: readonly TransitType[];
  /**
   * Puts a spinner where the tile was. It does not disable the row, so `onPress` can still be
   * called while it is set.
   */
  isBusy?: boolean;
  hasDivider?: boolean;
  /**
   * Callers build this with `spoken`, which trims the parts and drops missing or blank ones:
   * `spoken('Central', undefined, ' ')` gives "Central", with no stray comma.
   */
  accessibilityLabel: string;
  testID: string;
  /**
   * Called when the finger goes down, before `onPress`, so that a list can note which row was
   * touched.
   */
  onPressIn?(): void;
  onPress(): void;
}

function Tile({ kind, isBusy }: Pick<ResultRowProps, 'kind' | 'isBusy'>) {
  const theme = useTheme();
  // Public transport kinds have their own tile. The check for `isBusy` comes first, so a busy bus
  // row also falls through to the box below, which is the one that can hold a spinner.
  if (!isBusy && kind !== 'place' && kind !== 'location') return <ModeTile type={kind} />;
  const isHere = kind === 'location';
  return (
    <View
      style={theme.style(
        'w-10 h-10 rounded-xl items-center justify-center',
        isHere ? 'bg-infoSoft' : 'bg-fill',
      )}
    >
      {isBusy ? (
        <ActivityIndicator size="small" color={theme.text} />
      ) : (
        <LineIcon name={isHere ? 'locate' : 'pin'} size={20} color={isHere ? theme.info : theme.muted} />
      )}
    </View>
  );
}

function WayThere({ distanceLabel, reachedBy = [] }: Pick<ResultRowProps, 'distanceLabel' | 'reachedBy'>) {
  const theme = useTheme();
  // Without a distance nothing is drawn, not even the modes in `reachedBy`. An empty string counts
  // as no distance.
  if (!distanceLabel) return null;
  return (
    <View style={theme.style('items-end gap-1')}>
      <Text textWithoutTranslation={distanceLabel} type="sub-body-600" tone="muted" />
      {reachedBy.length > 0 && (
        <View style={theme.style('flex-row gap-1')}>
          {reachedBy.map(type => (
            <ModeTile key={type} type={type} size={22} />
          ))}
        </View>
      )}
    </View>
  );
}

/** One place, stop, station or bus route to choose. */
export function ResultRow(props: ResultRowProps) {
  const { kind, title, subtitle, isRoute, note, distanceLabel, reachedBy, isBusy, hasDivider } = props;
  const { accessibilityLabel, testID, onPressIn, onPress } = props;
  const theme = useTheme();
  const { pressHandlers, pressStyle } = usePressFeedback();
  return (
    <Pressable
      testID={testID}
      eventName="transit_search_result"
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel}
      onPressIn={() => {
        // The caller's handler and the press feedback share one event, so the handlers are called
        // by hand instead of being spread onto the Pressable; a spread would let one replace the
        // other.
        onPressIn?.();
        pressHandlers.onPressIn();
      }}
      onPressOut={pressHandlers.onPressOut}
      onPress={onPress}
    >
      <Animated.View style={[theme.style('flex-row items-center gap-3 px-4'), pressStyle]}>
        <Tile kind={kind} isBusy={isBusy} />
        <View
          style={theme.style(
            'flex-1 flex-row items-center gap-3 min-h-16 py-2',
            hasDivider && 'border-b border-fill',
          )}
        >
          <View style={theme.style('flex-1')}>
            <View style={theme.style('flex-row items-center gap-2')}>
              <Text
                textWithoutTranslation={title}
                type={isRoute ? 'callout-1' : 'subhead-3'}
                numberOfLines={1}
                style={theme.style('shrink', isRoute && 'px-2 rounded-md border border-text')}
              />
              {!!note && <Text textWithoutTranslation={note} type="sub-body-600" tone="warning" />}
            </View>
            {!!subtitle && <Text textWithoutTranslation={subtitle} type="body-subtext" numberOfLines={1} />}
          </View>
          <WayThere distanceLabel={distanceLabel} reachedBy={reachedBy} />
        </View>
      </Animated.View>
    </Pressable>
  );
}

/** What screen readers say of a row. */
export const spoken = (...parts: (string | undefined)[]) =>
  parts
    .map(part => part?.trim())
    .filter(Boolean)
    .join(', ');

/**
 * Takes text that is already translated. The header role lets screen reader users jump from group
 * to group.
 */
export function ListHeading({ text }: { text: string }) {
  const theme = useTheme();
  return (
    <Text
      textWithoutTranslation={text}
      type="body-5"
      tone="muted"
      accessibilityRole="header"
      style={theme.style('px-4 pt-4 pb-1')}
    />
  );
}
