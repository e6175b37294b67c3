/*
 * Lays out the place search of a trip: a header, the inputs for the pickup and the stops, hints, a
 * notice and the places found. The places, the open slot and the typed text come in as props, and
 * what the rider does goes out through `onAction` as a tagged action. The one piece of state kept
 * here is the lower edge of the inputs, which the coach mark is placed by. Once something is
 * typed, the saved places and the maps link tip make room for the list.
 */
import { type ComponentType, useState } from 'react';
import { View } from 'react-native';
import type { LocationObject } from '@/app/session/places';
import { Header } from '@/design/header/Header';
import { LineIcon } from '@/design/icons/LineIcon';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { AnyTextKey } from '@/i18n/translate';
import { MapsLinkHintDrawer, MapsLinkTip } from '../maps-links/promotion/MapsLinkHints';
import type { MapsLinkPromotion } from '../maps-links/promotion/use-maps-link-promotion';
import type { LinkState, LocationSearchOptions } from '../predictions/use-location-predictions';
import type { NewIndex } from './inputs/change-stops';
import { InputGroup } from './inputs/InputGroup';
import { StopCoachMark } from './inputs/StopCoachMark';
import type { SearchSlot } from './inputs/use-search-inputs';
import { LocationList } from './results/LocationList';
import { SavedPlaceChips } from './results/SavedPlaceChips';
import { SearchContinueButton } from './SearchContinueButton';
import { StartWanted } from './start/StartWanted';

/**
 * `stopsChanged` carries only the mapping from old to new indexes, because the inputs have already
 * written the new stops to the store. What is left for the receiver is to move whatever belongs to
 * an input, such as its typed text.
 */
type SearchAction =
  | { type: 'back' | 'retry' }
  | { type: 'type'; text: string }
  | { type: 'choose'; place: LocationObject }
  | { type: 'stopsChanged'; newIndex: NewIndex };

interface SearchModalViewProps {
  titleKey: AnyTextKey;
  source: LocationObject | null;
  stops: readonly (LocationObject | null)[];
  slot: SearchSlot;
  /** Where the rider is, while that can be chosen. */
  current?: LocationObject | null;
  /**
   * Undefined means that the open input shows its place, and an empty string that the rider has
   * emptied it. Both count as no text for the chips and the tip, but only undefined tells the
   * continue button that nobody is typing.
   */
  text?: string;
  places: readonly LocationObject[];
  status: LocationSearchOptions;
  link?: LinkState;
  promotion: MapsLinkPromotion;
  coachMark: { isOpen: boolean; close(): void };
  resolving?: LocationObject;
  /** Why the chosen place doesn't lead on. */
  notice?: AnyTextKey;
  /** What the rider can set for the trip itself, beside the title. */
  TripSettings: ComponentType;
  /** What stands in the way of the trip, below its places. */
  TripNotes: ComponentType;
  onAction(action: SearchAction): void;
}

/**
 * With the pickup open, nothing typed and no places to offer, the list is left out. If the pickup
 * is empty as well and there is no notice, `StartWanted` is shown. An open stop gets the list in
 * any case, even with nothing in it.
 */
export function SearchModalView(props: SearchModalViewProps) {
  const theme = useTheme();
  const { source, stops, slot, current, text, places, status, link, promotion, resolving, notice, onAction } =
    props;
  // Stays 0 until the inputs have been laid out. Inputs that begin at 100 and are 120 high give
  // 220. Layout is reported relative to the parent, so `InputGroup` has to stay a direct child of
  // the root view, which the coach mark fills too; a wrapper between them would shift the mark.
  const [inputsEnd, setInputsEnd] = useState(0);
  const choose = (place: LocationObject) => onAction({ type: 'choose', place });
  return (
    <View style={theme.style('flex-1 bg-surface')}>
      <Header
        titleTextKey={props.titleKey}
        backButtonTestID="search-back"
        onBackPress={() => onAction({ type: 'back' })}
      >
        <props.TripSettings />
      </Header>
      <InputGroup
        source={source}
        stops={stops}
        slot={slot}
        text={text}
        onType={typed => onAction({ type: 'type', text: typed })}
        onStopsChange={newIndex => onAction({ type: 'stopsChanged', newIndex })}
        onLayout={({ nativeEvent: { layout } }) => setInputsEnd(layout.y + layout.height)}
      />
      {promotion.surface === 'drawer' && (
        <MapsLinkHintDrawer isOpen={promotion.isDrawerOpen} onDismiss={promotion.dismissDrawer} />
      )}
      {promotion.showTip && !text && <MapsLinkTip />}
      {notice && (
        <View accessibilityLiveRegion="polite" style={theme.style('flex-row items-center gap-2 mx-5 mt-3')}>
          <LineIcon name="alert" size={18} color={theme.danger} />
          <Text textKey={notice} type="body-1" tone="danger" style={theme.style('flex-1')} />
        </View>
      )}
      {slot === 'source' && !source && !text && !notice && <StartWanted />}
      <props.TripNotes />
      <View style={theme.style('h-3')} />
      {!text && <SavedPlaceChips current={current} resolving={resolving} onChoose={choose} />}
      <View style={theme.style('flex-1 pt-2')}>
        {/* Without any places, the list asks where to. */}
        {(slot !== 'source' || !!text || places.length > 0) && (
          <LocationList
            places={places}
            status={status}
            link={link}
            suggestsLink={promotion.suggestOnNotFound}
            searchTerm={text?.trim() ?? ''}
            slot={slot}
            resolving={resolving}
            onChoose={choose}
            onRetry={() => onAction({ type: 'retry' })}
          />
        )}
      </View>
      {/* An input that was emptied hides its place, so there is no going on with it. */}
      <SearchContinueButton isTyping={text !== undefined} />
      {props.coachMark.isOpen && <StopCoachMark top={inputsEnd} onClose={props.coachMark.close} />}
    </View>
  );
}
