import type { ReactNode } from 'react';
import { useWindowDimensions, View } from 'react-native';
import Animated, { FadeInUp, FadeOut } from 'react-native-reanimated';
import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import { IconButton } from '@/design/button/IconButton';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { DefinedTextKey } from '@/i18n/define-texts';
import { useTranslate } from '@/i18n/translate';
import { StartWanted } from '@/places/search/start/StartWanted';
import { useKeyboardState } from '@/platform/keyboard/keyboard-controller';
import type { StationSection } from '../../bus-boarding/station-sections';
import { readable } from '../../live/engine/legs/leg-descriptions';
import {
  DestinationPickerWithSections,
  GenericStopsPicker,
  type StationPickerProps,
} from './DestinationPickerWithSections';
import { stopPickerTexts as texts } from './picker-texts';

const SMALL_PHONE_HEIGHT = 700;

export type StopField = 'SOURCE' | 'DESTINATION';

/** What an end of the ride is called. */
interface EndNames {
  testID: string;
  labelKey: DefinedTextKey;
  placeholderKey: DefinedTextKey;
  /** For screen readers. */
  spoken(label: string, shown: string, isChosen: boolean): string;
}

const spoken: EndNames['spoken'] = (label, shown, isChosen) =>
  `${isChosen ? 'Selected ' : ''}${label}: ${shown}`;

const stopNames: Record<StopField, EndNames> = {
  SOURCE: {
    testID: 'selected-source',
    labelKey: texts.BoardAt,
    placeholderKey: texts.ChooseStop,
    spoken,
  },
  DESTINATION: {
    testID: 'selected-destination',
    labelKey: texts.GetOffAt,
    placeholderKey: texts.ChooseStop,
    spoken,
  },
};

interface SelectedStopProps {
  field: StopField;
  names: EndNames;
  stop: TransportStation | undefined;
  isActive: boolean;
  onPress(): void;
}

/** One end of the ride. A press opens its list. */
function SelectedStop({ field, names, stop, isActive, onPress }: SelectedStopProps) {
  const theme = useTheme();
  const t = useTranslate();
  const name = readable(stop?.name) ?? stop?.code;
  return (
    <Pressable
      testID={names.testID}
      eventName={names.testID}
      accessibilityRole="button"
      accessibilityLabel={names.spoken(t(names.labelKey), name ?? t(names.placeholderKey), !!name)}
      aria-expanded={isActive}
      onPress={onPress}
      style={theme.style('h-14 flex-row items-center gap-3 px-4')}
    >
      <View
        style={theme.style(
          'w-3 h-3 border-2',
          field === 'SOURCE' ? 'rounded-full border-success' : 'rounded-sm border-danger',
        )}
      />
      <View style={theme.style('flex-1')}>
        <Text textKey={names.labelKey} type="body-6" tone={isActive ? 'info' : 'muted'} />
        <Animated.View key={name} entering={FadeInUp} exiting={FadeOut.duration(200)}>
          <Text
            textWithoutTranslation={name ?? t(names.placeholderKey)}
            type="subhead-1"
            tone={name ? 'text' : 'muted'}
            numberOfLines={1}
          />
        </Animated.View>
      </View>
      {stop && (
        <View style={theme.style('w-8 h-8 items-center justify-center rounded-full bg-fill')}>
          <LineIcon name="edit" size={14} color={theme.muted} />
        </View>
      )}
    </Pressable>
  );
}

interface StopPairProps {
  source: TransportStation | undefined;
  destination: TransportStation | undefined;
  /** Where the rider can board, in the order of travel. */
  sourceStops: readonly TransportStation[];
  destinationSections: readonly StationSection[];
  selectedSectionKey?: string;
  /** The list that the rider has opened. Without one, the list for the first missing stop is shown. */
  opened: StopField | undefined;
  onOpen(field: StopField | undefined): void;
  onSelectSource(stop: TransportStation): void;
  onSelectDestination(stop: TransportStation, section: StationSection): void;
  /** From where to where the route runs. */
  direction?: ReactNode;
  names?: Record<StopField, EndNames>;
  /** Swaps the two stops. */
  onSwap?(): void;
  /** Turns round the pairs of directions in the list of destinations. */
  listDirection?: StationPickerProps['direction'];
  /** Above the list of destinations. */
  shortcuts?: ReactNode;
  /** In place of a list, once both ends are chosen. */
  children?: ReactNode;
}

/** Two stops of a route, and the list from which the next of them is chosen. */
export function StopPair({
  source,
  destination,
  opened,
  onOpen,
  direction,
  names = stopNames,
  onSwap,
  shortcuts,
  children,
  ...lists
}: StopPairProps) {
  const theme = useTheme();
  const { height } = useWindowDimensions();
  const isTyping = useKeyboardState(keyboard => keyboard.isVisible);
  const missing = source ? (destination ? undefined : 'DESTINATION') : 'SOURCE';
  const active = opened ?? missing;
  // On a small phone the keyboard leaves room for the search alone.
  const isRoomy = !isTyping || !active || height >= SMALL_PHONE_HEIGHT;
  const toggle = (field: StopField) => () => onOpen(active === field && !missing ? undefined : field);
  const end = (field: StopField, stop: TransportStation | undefined) => (
    <SelectedStop
      field={field}
      names={names[field]}
      stop={stop}
      isActive={active === field}
      onPress={toggle(field)}
    />
  );
  return (
    <View style={theme.style('flex-1 gap-3 px-4')}>
      {isRoomy && direction}
      {isRoomy && (
        <View style={theme.style('rounded-2xl border border-line bg-surface')}>
          {end('SOURCE', source)}
          <View style={theme.style('h-px ml-10 bg-line')} />
          {end('DESTINATION', destination)}
          {onSwap && (
            <View style={theme.style('absolute right-14 top-0 bottom-0 justify-center')}>
              <IconButton icon="swap" labelKey={texts.SwapStations} id="swap-stations" onPress={onSwap} />
            </View>
          )}
        </View>
      )}
      {active === 'SOURCE' && !source && <StartWanted />}
      {active === 'SOURCE' && (
        <GenericStopsPicker
          key="source"
          end="source"
          // The stop nearest to the rider may be found meanwhile, and mustn't take the list away.
          onType={() => onOpen('SOURCE')}
          stops={lists.sourceStops}
          initialSelectedItem={source}
          onSelectStop={stop => {
            onOpen(undefined);
            lists.onSelectSource(stop);
          }}
        />
      )}
      {active === 'DESTINATION' && isRoomy && shortcuts}
      {active === 'DESTINATION' && (
        <DestinationPickerWithSections
          key="destination"
          direction={lists.listDirection}
          stationSections={lists.destinationSections}
          sourceStation={source}
          selectedStation={destination}
          selectedSectionKey={lists.selectedSectionKey}
          onSelectStation={(stop, section) => {
            onOpen(undefined);
            lists.onSelectDestination(stop, section);
          }}
        />
      )}
      {!active && children}
    </View>
  );
}
