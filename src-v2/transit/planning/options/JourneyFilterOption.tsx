/*
 * Lets the rider sort the journeys and leave out modes, through a row of pills and two sheets. The
 * sort order and the excluded modes belong to the parent and come back to it through callbacks,
 * whereas the bus types live in the store. A sort order takes effect on the press, but the mode
 * sheet works on drafts until it is confirmed. Each excluded mode also gets a pill of its own that
 * brings the mode back.
 */
import { useRef, useState } from 'react';
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import type { JourneyFilterOptions } from '@/ride/search/record/search-record';
import { planningTexts } from '../../journey/planning-texts';
import { getTransitType, MODES } from '../../modes/modes';
import { BusTypeButtons } from '../../preferences/BusTypeButtons';
import { chooseBusTypes, selectBusTypes } from '../../preferences/bus-types';
import { type SwitchableMode, TransitOption, toggled } from '../../preferences/TransitOption';
import { FilterPillButton } from './FilterPillButton';
import { optionTexts as texts } from './option-texts';

/**
 * Sets the order of the switches in the sheet.
 */
const ALL_MODES: readonly SwitchableMode[] = ['Bus', 'Metro', 'Subway', 'Taxi'];

const sortTexts = {
  'Most Relevant': texts.MostRelevant,
  Quickest: texts.Quickest,
  'Least Walking': texts.LeastWalking,
  Cheapest: texts.Cheapest,
  'Fewest Transfers': texts.FewestTransfers,
};
/**
 * Object.keys keeps the order in which the texts are written above, so moving a line there moves
 * the choice in the sheet. It returns plain strings, hence the cast.
 */
const sortOrders = Object.keys(sortTexts) as JourneyFilterOptions[];

interface ModeFilter {
  /** The modes that the rider doesn't want to see. */
  excluded: readonly SwitchableMode[];
  /**
   * Takes the whole new list, which replaces the old one, and not just the mode that changed.
   */
  onExclude(modes: readonly SwitchableMode[]): void;
}

function MoreOptions({ excluded, onExclude }: ModeFilter) {
  const theme = useTheme();
  // A draft that starts from the excluded modes. useState reads them on mount only, and the
  // switches change nothing outside until Confirm.
  const [off, setOff] = useState(excluded);
  // The store gives just the first value here too. After that the buttons change this copy, so
  // closing the sheet without Confirm leaves the stored bus types as they were.
  const [busTypes, setBusTypes] = useState(useAppSelector(selectBusTypes));
  return (
    <SheetFrame titleKey={texts.ChooseMode} testID="more-options">
      <View style={theme.style('gap-2')}>
        {ALL_MODES.map(mode => (
          <TransitOption
            key={mode}
            mode={mode}
            isEnabled={!off.includes(mode)}
            onToggle={() => setOff(toggled(off, mode))}
            subOptions={
              mode === 'Bus' && <BusTypeButtons selectedBusRoutes={busTypes} onBusRoutePress={setBusTypes} />
            }
          />
        ))}
      </View>
      <Button
        textKey={planningTexts.Confirm}
        testID="more-options-confirm-button"
        onPress={() => {
          // Confirm is the one place where both drafts leave the sheet: the bus types go to the
          // store, the modes to the parent. It sends them even if nothing was changed.
          dispatch(chooseBusTypes(busTypes));
          onExclude(off);
        }}
      />
    </SheetFrame>
  );
}

function OtherFilters({
  sortedBy,
  onSort,
}: {
  /**
   * Marks the checked row. The orders are distinct keys, so one row at most is checked.
   */
  sortedBy: JourneyFilterOptions;
  onSort(by: JourneyFilterOptions): void;
}) {
  const theme = useTheme();
  return (
    <SheetFrame titleKey={texts.SortJourneysBy} testID="other-filters">
      <View accessibilityRole="radiogroup" style={theme.style('rounded-[20px] bg-surface')}>
        {sortOrders.map(order => (
          <Pressable
            key={order}
            testID={`journey-sort-${order}`}
            eventName="journey-sort"
            eventProps={{ order }}
            accessibilityRole="radio"
            aria-checked={order === sortedBy}
            onPress={() => onSort(order)}
            style={theme.style('min-h-13 flex-row items-center justify-between px-4')}
          >
            <Text textKey={sortTexts[order]} type={order === sortedBy ? 'callout-1' : 'body-2'} />
            {order === sortedBy && <LineIcon name="check" size={20} color={theme.primary} />}
          </Pressable>
        ))}
      </View>
    </SheetFrame>
  );
}

/** The filter bar: the order of the search's journeys, and the modes that they may use. */
export function JourneyFilterOption({
  excluded,
  onExclude,
  sortedBy = 'Most Relevant',
  onSort,
}: ModeFilter & { sortedBy?: JourneyFilterOptions; onSort(by: JourneyFilterOptions): void }) {
  const theme = useTheme();
  const t = useTranslate();
  const sortSheet = useRef<SheetHandle>(null);
  const modeSheet = useRef<SheetHandle>(null);

  // A choice closes the sheet by itself, as there is no confirm button in it.
  const sort = (by: JourneyFilterOptions) => {
    sortSheet.current?.dismiss();
    onSort(by);
  };
  // Just for the mode sheet. The pills call onExclude directly, because they have no sheet to
  // close.
  const exclude = (modes: readonly SwitchableMode[]) => {
    modeSheet.current?.dismiss();
    onExclude(modes);
  };
  return (
    <View style={theme.style('flex-row flex-wrap gap-2')}>
      <FilterPillButton
        readableName={sortedBy}
        name={t(sortTexts[sortedBy])}
        onPress={() => sortSheet.current?.present()}
      />
      <FilterPillButton
        readableName="Mode"
        name={t(texts.ChooseMode)}
        onPress={() => modeSheet.current?.present()}
      />
      {excluded.map(mode => {
        // The label is needed twice: untranslated it gives the pill a name that stays the same in
        // each language, translated it goes into the visible text.
        const { label } = MODES[getTransitType(mode)];
        // Lower case because the mode stands inside a longer text: a label that reads "Metro" is
        // filled in as "metro".
        const name = t(texts.WithoutMode, [t(label).toLowerCase()]);
        return (
          <FilterPillButton
            key={mode}
            isClose
            readableName={label}
            name={name}
            onPress={() => onExclude(toggled(excluded, mode))}
          />
        );
      })}
      <PopUpModal sheetRef={sortSheet} borderRadius={24}>
        <OtherFilters sortedBy={sortedBy} onSort={sort} />
      </PopUpModal>
      <PopUpModal sheetRef={modeSheet} isScrollable borderRadius={24}>
        <MoreOptions excluded={excluded} onExclude={exclude} />
      </PopUpModal>
    </View>
  );
}
