/*
 * Shows the boarding point and destination as two stacked inputs and turns what the rider does in
 * them into actions. It keeps no state: texts, filters and the active field come in as props, and
 * focus, typing and clearing go out through `onAction`. The boarding point shows its query while
 * active and the resolved source otherwise, so leaving the field brings the chosen name back.
 */
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { ModeIcon } from '../../modes/ModeIcon';
import { MODES } from '../../modes/modes';
import { spoken } from '../list/ResultRow';
import { ClearButton, DestinationField, SearchInput } from '../SearchField';
import { searchTexts } from '../search-texts';
import type { PlanRideSource } from './boarding-point';
import type { PlanRideProps } from './use-plan-ride-flow';

/**
 * The 'location' kind is handled first because it has no entry in `MODES`; after that the kind is
 * surely a public transport type.
 */
function SourceGlyph({ kind }: Pick<PlanRideSource, 'kind'>) {
  const theme = useTheme();
  if (kind === 'location') return <LineIcon name="locate" size={20} color={theme.info} />;
  return <ModeIcon type={kind} size={kind === 'train' ? 20 : 22} color={MODES[kind].color} />;
}

/** The start and the destination. The field to which the list belongs is the lighter one. */
export function PlanRideFields(props: PlanRideProps['fields']) {
  // `source` is the resolved boarding point, whereas `queries.source` is only the text being
  // typed. The source's title also serves as placeholder, so an empty active field still tells
  // where the journey starts.
  const { source, activeField, queries, filters, isInFront, sourceInputRef, destinationInputRef, onAction } =
    props;
  const theme = useTheme();
  const t = useTranslate();
  const isSourceActive = activeField === 'source';
  // While the rider types, the line under the input prompts for a choice. It is laid over the
  // input's bottom padding and ignores touches, so a tap on it still focuses the input.
  const sourceSubtitle = isSourceActive ? t(searchTexts.ChooseYourBoardingPoint) : source.subtitle;
  // Uses the source's own subtitle even while the prompt is shown, so screen readers hear the
  // current choice in either state.
  const sourceAccessibilityLabel = spoken(t(searchTexts.BoardingPointLabel), source.title, source.subtitle);
  // The inactive field shows the source's title, which is not typed text, so there is nothing to
  // clear then.
  const showClearSource = isSourceActive && !!queries.source;
  // Both states have a border, the inactive one in the colour of the panel behind it. Without it
  // the row would change size as the focus moves.
  const row = (isActive: boolean) =>
    theme.style(
      'flex-row items-center rounded-xl border',
      isActive ? 'bg-surface border-text' : 'border-page',
    );
  // One fixed width for both glyphs keeps the two inputs aligned, though the icons differ in size.
  const glyph = theme.style('w-11 items-center');

  return (
    <View style={theme.style('mx-4 p-1.5 gap-1 rounded-2xl bg-page')}>
      <View style={row(isSourceActive)}>
        <View style={glyph}>
          <SourceGlyph kind={source.kind} />
        </View>
        <View style={theme.style('flex-1 pr-2')}>
          <SearchInput
            ref={sourceInputRef}
            testID="plan_ride_source"
            accessibilityLabel={sourceAccessibilityLabel}
            value={isSourceActive ? queries.source : source.title}
            placeholder={source.title}
            onFocus={() => onAction({ type: 'focus', field: 'source' })}
            onChangeText={text => onAction({ type: 'type', field: 'source', text })}
            style={theme.style('h-14 pb-4.5')}
          />
          <View pointerEvents="none" style={theme.style('absolute left-0 right-0 bottom-2')}>
            <Text textWithoutTranslation={sourceSubtitle} type="body-6" tone="muted" numberOfLines={1} />
          </View>
        </View>
        {showClearSource && (
          <ClearButton
            testID="plan_ride_source_clear"
            labelKey={searchTexts.TransitClearBoardingPoint}
            onPress={() => onAction({ type: 'clear', field: 'source' })}
          />
        )}
      </View>
      <View style={row(!isSourceActive)}>
        <View style={glyph}>
          <LineIcon name="search" size={20} color={theme.text} />
        </View>
        <DestinationField
          ref={destinationInputRef}
          testID="plan_ride_destination"
          value={queries.destination}
          filters={filters}
          isInFront={isInFront}
          onFocus={() => onAction({ type: 'focus', field: 'destination' })}
          onChangeText={text => onAction({ type: 'type', field: 'destination', text })}
          onClear={() => onAction({ type: 'clear', field: 'destination' })}
        />
      </View>
    </View>
  );
}
