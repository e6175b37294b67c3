/*
 * Lays out the search for a journey: title bar, the two fields, filter chips and one list of
 * grouped rows. `usePlanRideFlow` supplies the state, and everything the rider does goes back to
 * it as an action through `onAction`. Presses take a detour through `useAimedRow`, which is told
 * of the touch first and then names the row to act on.
 */
import { FlatList, View } from 'react-native';
import { useAimedRow } from '@/design/press/use-aimed-row';
import { Screen } from '@/design/screen/Screen';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { FilterChips } from '../FilterChips';
import { ListHeading, ResultRow } from '../list/ResultRow';
import { MissingResults, NothingListed } from '../list/SearchOutcome';
import { CloseSearchButton } from '../SearchField';
import { searchTexts } from '../search-texts';
import { PlanRideFields } from './PlanRideFields';
import type { PlanRideRow } from './plan-ride-rows';
import { type PlanRideProps, usePlanRideFlow } from './use-plan-ride-flow';

interface RowProps {
  row: PlanRideRow;
  index: number;
  /**
   * True for the last row and for a row followed by a heading. With headings on rows 0 and 3 of
   * five, rows 2 and 4 end a group and have no divider.
   */
  endsGroup: boolean;
  isBusy: boolean;
  onPressIn(): void;
  onPress(): void;
}

function PlanRideResultRow({ row, index, endsGroup, ...pressable }: RowProps) {
  const t = useTranslate();
  // `id` and `target` are taken out because `ResultRow` has no such props. The heading is drawn
  // above the row; the remaining facts pass straight through.
  const { id: _, target: __, headingKey, ...facts } = row;
  return (
    <>
      {headingKey && <ListHeading text={t(headingKey)} />}
      <ResultRow {...facts} testID={`plan_ride_result_${index}`} hasDivider={!endsGroup} {...pressable} />
    </>
  );
}

function PlanRideSearch({ fields, query, rows, status, busyId }: PlanRideProps) {
  const theme = useTheme();
  const { filters, activeField, onAction } = fields;
  // Identifies what the list answers: the active field, the query and the filters, as in
  // "source,mall,Bus No.". A change in any of them makes it a new question for `useAimedRow`.
  const question = [activeField, query, ...filters].join();
  const aimed = useAimedRow({ rows, idOf: row => row.id, question });
  // Shared by the close button and the screen's own back handling, so both leave in the same way.
  const onBack = () => onAction({ type: 'back' });
  function pressRow(index: number) {
    // Acts on the row that the hook names, which need not be the one now at `index`. If it names
    // none, the press does nothing.
    const row = aimed.pressed(index);
    if (row) onAction({ type: 'pressRow', row });
  }
  // The empty `w-11` box at the end offsets the back button, so that the title stays in the
  // middle.
  const header = (
    <View style={theme.style('flex-row items-center px-2 pb-2')}>
      <CloseSearchButton testID="plan_ride_back" eventName="drusk_plan_ride_back_press" onPress={onBack} />
      <Text
        textKey={searchTexts.PlanYourRideTitle}
        type="subhead-700"
        accessibilityRole="header"
        style={theme.style('flex-1 text-center')}
      />
      <View style={theme.style('w-11')} />
    </View>
  );

  // The screen itself must not scroll, as the FlatList does; nesting it in a vertical scroll view
  // would break its windowing. A failure shows above the rows if there are any, else in place of
  // the list.
  return (
    <Screen testID="plan_ride" header={header} onBack={onBack} scrolls={false} isPadded={false}>
      <PlanRideFields {...fields} />
      <FilterChips
        testIdPrefix="plan_ride_filter_"
        filters={filters}
        onToggle={filter => onAction({ type: 'toggleFilter', filter })}
      />
      <FlatList
        data={rows}
        keyExtractor={row => row.id}
        renderItem={({ item: row, index }) => (
          <PlanRideResultRow
            row={row}
            index={index}
            endsGroup={index === rows.length - 1 || !!rows[index + 1]?.headingKey}
            isBusy={row.id === busyId}
            onPressIn={() => aimed.touch(index)}
            onPress={() => pressRow(index)}
          />
        )}
        ListHeaderComponent={rows.length > 0 ? <MissingResults status={status} /> : undefined}
        ListEmptyComponent={<NothingListed query={query} status={status} />}
        initialNumToRender={12}
        keyboardShouldPersistTaps="always"
        keyboardDismissMode="on-drag"
        contentContainerStyle={theme.style('pb-4')}
      />
    </Screen>
  );
}

/** The rider picks a boarding point and a destination for a journey by public transport. */
export function PlanRideScreen() {
  return <PlanRideSearch {...usePlanRideFlow()} />;
}
